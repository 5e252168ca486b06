namespace Gloamcraft.Client;

public static class ButtonWiring
{
    /// <summary>
    /// For as long as the owner lives. The button posts the sound's "_PRESS" going down, and its "_RELEASE" before it acts.
    /// </summary>
    public static void OnButton(this SceneBehaviourProxy owner, NComponent button, string sound, Action onClick)
    {
        owner.SafeSubscribe(button, MouseEvents.OnPress, AudioUtil.OnPress(sound + "_PRESS"));
        owner.SafeSubscribe(button, MouseEvents.OnClick, () =>
        {
            AudioSystem.PostEvent(sound + "_RELEASE");
            onClick();
        });
    }

    /// <summary>With a gentle start and end, for as long as the owner lives.</summary>
    public static NAnimation? Fade(
        this SceneBehaviourProxy owner, NComponent component, float from, float to, float seconds, Action? onDone = null) =>
        owner.AddAnimation(
            alpha => component.OrNull()?.Alpha = alpha, EasingFunctions.EaseInOutSine, from, to, seconds, callback: onDone);
}
