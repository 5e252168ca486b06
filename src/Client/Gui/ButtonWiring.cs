namespace Gloamcraft.Client;

public static class ButtonWiring
{
    /// <summary>
    /// For as long as the owner lives. The button posts the sound's "_PRESS" going down, and its "_RELEASE" before it acts.
    /// </summary>
    public static void OnButton(this SceneBehaviourProxy owner, NComponent button, string sound, Action onClick) =>
        owner.OnButton(button, () => sound, onClick);

    /// <summary>
    /// For a button whose meaning changes. While it has none, and so no sound, it does nothing: news may take a button away
    /// from under the pointer.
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

    /// <summary>With a gentle start and end, for as long as the owner lives.</summary>
    public static NAnimation? Fade(
        this SceneBehaviourProxy owner, NComponent component, float from, float to, float seconds, Action? onDone = null) =>
        owner.AddAnimation(
            alpha => component.OrNull()?.Alpha = alpha, EasingFunctions.EaseInOutSine, from, to, seconds, callback: onDone);
}
