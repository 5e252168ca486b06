/*
 * Subscribes to three mouse events of its component at start and passes the matching sound name to
 * the shared GUI audio settings. The handlers read the fields when an event arrives, so a sound
 * changed later needs no new subscription.
 */
namespace Gloamcraft.Framework;

/// <summary>Plays sounds when its component is clicked, pressed or hovered over.</summary>
public sealed class SoundAddon : Addon<NComponent>
{
    [Authored] private string clickSound = "";
    [Authored] private string pressSound = "";
    [Authored] private string hoverSound = "";

    public string? ClickSound
    {
        get => clickSound;
        set => clickSound = value ?? "";
    }

    public string? PressSound
    {
        get => pressSound;
        set => pressSound = value ?? "";
    }

    public string? HoverSound
    {
        get => hoverSound;
        set => hoverSound = value ?? "";
    }

    protected override void EngineStart()
    {
        base.EngineStart();
        SafeSubscribe(MyComponent, MouseEvents.OnClick, () => Play(clickSound));
        // A release is mapped to an empty name, which Play ignores, so only the press is heard.
        SafeSubscribe(MyComponent, MouseEvents.OnPress, args => Play(args is PressArgs { IsDown: true } ? pressSound : ""));
        SafeSubscribe(MyComponent, MouseEvents.OnHover, args => Play(args is HoverArgs { IsOver: true } ? hoverSound : ""));
    }

    private static void Play(string sound)
    {
        if (!string.IsNullOrWhiteSpace(sound))
            GuiAudioSettings.Instance.PlaySound(sound);
    }
}
