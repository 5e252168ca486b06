namespace Gloamcraft.Framework;

/// <summary>Knows the current scene and raises events when the player goes to another scene or tab.</summary>
public class Navigation : GenericSingletonEventDispatcher<Navigation>
{
    /// <summary>Raised after a scene change, with <see cref="SceneLoadEventArgs"/>.</summary>
    public static readonly EventType SceneLoaded = EventManager.CreateEventType();

    /// <summary>Asks open tab windows to switch, with <see cref="ChangeTabArgs"/>.</summary>
    public static readonly EventType ChangeTab = EventManager.CreateEventType();

    /// <summary>The scene that was loaded last.</summary>
    public SceneInfo? CurrentScene { get; set; }

    /// <summary>Battles have their own render resolution and frame rate.</summary>
    public virtual bool IsOnBattleScene => false;

    public SceneNavigationInstruction? LastNavigationInstruction { get; set; }

    public bool IsNavigationInstructionSet => LastNavigationInstruction != null;

    public class SceneLoadEventArgs(IEventDispatcher? target, SceneInfo? scene, bool bubbles, bool cancelable)
        : EventArgs(target, bubbles, cancelable)
    {
        public SceneInfo? Scene { get; set; } = scene;
    }

    public class ChangeTabArgs(
        IEventDispatcher? target, int tabId, Dictionary<string, object>? additionData, bool bubbles, bool cancelable)
        : EventArgs(target, bubbles, cancelable)
    {
        public int TabId { get; set; } = tabId;

        public Dictionary<string, object> AdditionData { get; set; } = additionData ?? [];
    }
}
