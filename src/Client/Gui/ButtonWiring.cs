namespace Gloamcraft.Client;

public static class ButtonWiring
{
    /// <summary>
    /// Handles clicks for as long as the owner exists. The button plays the sound with the suffix "_PRESS" when it is
    /// pressed, and the one with "_RELEASE" before the action runs.
    /// </summary>
    public static void OnButton(this SceneBehaviourProxy owner, NComponent button, string sound, Action onClick) =>
        owner.OnButton(button, () => sound, onClick);

    /// <summary>
    /// For a button whose function changes. While <paramref name="sound"/> returns null, the button has no function and
    /// clicks are ignored. An update can cause this while the button is being pressed.
    /// </summary>
    public static void OnButton(this SceneBehaviourProxy owner, NComponent button, Func<string?> sound, Action onClick)
    {
        owner.SafeSubscribe(button, MouseEvents.OnPress, args =>
        {
            if (args is PressArgs { IsDown: true } && sound() is { } name)
                AudioSystem.PostEvent(name + "_PRESS");
        });
        owner.SafeSubscribe(button, MouseEvents.OnClick, () =>
        {
            if (sound() is not { } name)
                return;
            AudioSystem.PostEvent(name + "_RELEASE");
            onClick();
        });
    }

    /// <summary>Fades a component with a smooth start and end. The animation stops if the owner is destroyed.</summary>
    public static NAnimation? Fade(
        this SceneBehaviourProxy owner, NComponent component, float from, float to, float seconds, Action? onDone = null) =>
        owner.AddAnimation(
            alpha => component.OrNull()?.Alpha = alpha, EasingFunctions.EaseInOutSine, from, to, seconds, callback: onDone);
}
