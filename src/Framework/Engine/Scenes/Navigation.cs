namespace Gloamcraft.Framework;

/// <summary>Where the player is, and the events of going elsewhere.</summary>
public class Navigation : GenericSingletonEventDispatcher<Navigation>
{
    /// <summary>Raised after a scene change, with <see cref="SceneLoadEventArgs"/>.</summary>
    public static readonly EventType SceneLoaded = EventManager.CreateEventType();

    /// <summary>Asks open tab windows to switch, with <see cref="ChangeTabArgs"/>.</summary>
    public static readonly EventType ChangeTab = EventManager.CreateEventType();

    /// <summary>The scene that the game last finished loading.</summary>
    public SceneInfo? CurrentScene { get; set; }

    /// <summary>Battles are rendered at a size and speed of their own.</summary>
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
