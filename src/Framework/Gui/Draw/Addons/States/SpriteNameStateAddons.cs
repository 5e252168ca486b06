using UIState = Gloamcraft.Framework.NComponent.UIState;

namespace Gloamcraft.Framework;

/// <summary>Sets a sprite for each state.</summary>
public abstract class AbstractSpriteNameStateAddon : AbstractStateAddon<UISprite>
{
    [Authored] private string normalSpriteName = "";
    [Authored] private string overSpriteName = "";
    [Authored] private string downSpriteName = "";
    [Authored] private string disabledSpriteName = "";
    [Authored] private string draggedSpriteName = "";
    [Authored] private string draggedOverSpriteName = "";
    [Authored] private bool upgradedAbstractSpriteNameStateAddonWithDraggedStates;

    public string NormalSpriteName { get => normalSpriteName; set => SetValue(ref normalSpriteName, value, UIState.Normal); }
    public string OverSpriteName { get => overSpriteName; set => SetValue(ref overSpriteName, value, UIState.Over); }
    public string DownSpriteName { get => downSpriteName; set => SetValue(ref downSpriteName, value, UIState.Down); }
    public string DisabledSpriteName
    {
        get => disabledSpriteName;
        set => SetValue(ref disabledSpriteName, value, UIState.Disabled);
    }
    public string DraggedSpriteName { get => draggedSpriteName; set => SetValue(ref draggedSpriteName, value, UIState.Dragged); }
    public string DraggedOverSpriteName
    {
        get => draggedOverSpriteName;
        set => SetValue(ref draggedOverSpriteName, value, UIState.DraggedOver);
    }

    /// <summary>Six sprite names, in the order of the states.</summary>
    public IReadOnlyList<string> Sprites
    {
        set
        {
            NormalSpriteName = value[0];
            OverSpriteName = value[1];
            DownSpriteName = value[2];
            DisabledSpriteName = value[3];
            DraggedSpriteName = value[4];
            DraggedOverSpriteName = value[5];
        }
    }

    public UIAtlas? Atlas
    {
        get => Target?.Atlas;
        set
        {
            if (Target is not { } sprite || ReferenceEquals(sprite.Atlas, value))
                return;
            sprite.SetAtlas(value);
            sprite.MarkAsChanged(true);
        }
    }

    /// <summary>Uses the current sprite for all states.</summary>
    public void InitializeDefaultSpriteNames()
    {
        if (Target is not { SpriteName: { } name })
            return;
        normalSpriteName = name;
        overSpriteName = name;
        downSpriteName = name;
        disabledSpriteName = name;
        draggedSpriteName = name;
        draggedOverSpriteName = name;
    }

    public override void UpdateState(UIState state)
    {
        if (Target is { } sprite)
        {
            sprite.SpriteName = Pick(
                state, normalSpriteName, overSpriteName, downSpriteName, disabledSpriteName, draggedSpriteName,
                draggedOverSpriteName);
        }
    }

    protected bool HasNames =>
        normalSpriteName.Length + downSpriteName.Length + overSpriteName.Length + disabledSpriteName.Length > 0;

    protected override void OnAwake()
    {
        base.OnAwake();
        if (upgradedAbstractSpriteNameStateAddonWithDraggedStates)
            return;
        upgradedAbstractSpriteNameStateAddonWithDraggedStates = true;
        if (string.IsNullOrWhiteSpace(draggedSpriteName))
            draggedSpriteName = normalSpriteName;
        if (string.IsNullOrWhiteSpace(draggedOverSpriteName))
            draggedOverSpriteName = normalSpriteName;
    }
}

/// <summary>Changes the sprite of a group's background, or the component's own sprite.</summary>
public class SpriteNameStateAddon : AbstractSpriteNameStateAddon
{
    private NLazy<UISprite?> sprite;

    public override UISprite? Target
    {
        get
        {
            if (!sprite.IsAssigned && MyComponentExists)
                sprite = MyComponent is NGroup { Background: { } background } ? background.Sprite : MyComponent.Sprite;
            return sprite.Value.OrNull();
        }
        set => throw new InvalidOperationException("Cannot set sprite explicitly on GroupBackgroundSpriteStateAddon");
    }

    protected override void EngineStart()
    {
        // This must run before the base method applies a state, because that would clear the sprite's name.
        if (NApplication.IsPlaying && !HasNames)
            InitializeDefaultSpriteNames();
        base.EngineStart();
    }
}

public class CustomSpriteNameStateAddon : AbstractSpriteNameStateAddon
{
    [Authored] private UISprite? sprite;

    public override UISprite? Target
    {
        get => sprite.OrNull();
        set
        {
            if (ReferenceEquals(sprite, value))
                return;
            sprite = value;
            InitializeDefaultSpriteNames();
            ShowCurrentState();
        }
    }
}
