/*
 * Animates a component's alpha to 1 or 0. Both public methods only choose the target and the
 * easing, then pass through Fade, which checks the component and queues the animation on it.
 */
namespace Gloamcraft.Client;

/// <summary>Fades components in and out. A fade replaces one of the other direction, and refuses a second of its own.</summary>
public static partial class FadeAnimator
{
    [Shell]
    public static bool FadeIn(NComponent? component, float duration, float delay = 0f, Action? callback = null) =>
        Fade(component, 1f, EasingFunctions.EaseOutSine, duration, delay, callback);

    [Shell]
    public static bool FadeOut(NComponent? component, float duration, float delay = 0f, Action? callback = null) =>
        Fade(component, 0f, EasingFunctions.EaseInSine, duration, delay, callback);

    private static bool Fade(
        NComponent? component, float target, Func<float, float> easing, float duration, float delay, Action? callback)
    {
        if (!component.Alive())
            return false;
        // Already at the target: the callback still runs, at once and without the delay, yet the
        // result is false because no animation was added.
        if (MathUtil.Approximately(component.Alpha, target))
        {
            callback.CallIfNotNull();
            return false;
        }
        // The duration is for a full fade, so a partial one is shorter: from alpha 0.25 to 1 with
        // duration 2 it takes 1.5.
        float length = MathF.Abs(component.Alpha - target) * duration;
        component.AddAnimation(value => component.Alpha = value, easing, component.Alpha, target, length, 0f, delay, callback: callback);
        return true;
    }
}
