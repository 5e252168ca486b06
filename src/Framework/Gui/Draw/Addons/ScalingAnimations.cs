/*
 * Scales components through one shared path: BounceIn, SlideIn and Pulse only choose an easing, a
 * pivot and a type, and Animate does the work. Animate rejects a repeated request, stops the
 * running animation, applies the start scale and then registers the new one in a table keyed by
 * component. That table is the only shared state, and an entry leaves it either through
 * StopScaling or when the animation calls back at its end.
 */
using System.Runtime.CompilerServices;

namespace Gloamcraft.Framework;

/// <summary>Scales components around a fixed point. Each component has at most one animation.</summary>
public static class ScalingAnimations
{
    /// <summary>
    /// Holds its keys weakly, so an entry doesn't keep a component alive even though its animation
    /// refers back to that component.
    /// </summary>
    private static readonly ConditionalWeakTable<NComponent, ScalingAnimation> AllAnimations = [];

    public static NAnimation? BounceIn(
        NComponent? component, float startValue, float endValue, float duration, Action? callback = null) =>
        Animate(
            component, DefaultPivot(component), EasingFunctions.EaseOutElastic, startValue, endValue, duration, duration, 0f,
            AnimationType.Once, callback);

    public static NAnimation? SlideIn(
        NComponent? component, Vector3 pivot, float startValue, float endValue, float duration, float delay = 0f,
        Action? callback = null) =>
        Animate(
            component, pivot, EasingFunctions.EaseInOutSine, startValue, endValue, duration, duration, delay,
            AnimationType.Once, callback);

    /// <summary>
    /// Passes the iteration time and the whole duration separately, whereas BounceIn and SlideIn
    /// pass one value for both.
    /// </summary>
    public static NAnimation? Pulse(
        NComponent? component, float startValue, float endValue, float iterationDuration, float duration,
        Action? callback = null) =>
        Animate(
            component, DefaultPivot(component), EasingFunctions.EaseInOutSine, startValue, endValue,
            iterationDuration, duration, 0f,
            AnimationType.PingPong, callback);

    /// <summary>Returns the centre of the component, relative to its top left corner.</summary>
    public static Vector3 DefaultPivot(NComponent? component) =>
        component.Alive() ? new Vector3(component.Width, component.Height) * 0.5f : default;

    /// <summary>Stops the animation without calling its callback.</summary>
    public static void StopScaling(NComponent? component)
    {
        if (component is null || !AllAnimations.TryGetValue(component, out var running))
            return;
        // The entry is removed here because the stop skips the callback that would otherwise
        // remove it.
        AllAnimations.Remove(component);
        if (running.Animation is { IsPlaying: true })
            running.Animation.Stop(skipCallback: true);
    }

    /// <summary>Returns null when an animation to the same scale is already running.</summary>
    public static NAnimation? Animate(
        NComponent? component, Vector3 pivot, Func<float, float> easing, float startScale, float endScale,
        float iterationDuration, float duration, float delay, AnimationType type, Action? callback)
    {
        if (!component.Alive())
            return null;
        // Only the end scale is compared. A request with another start, easing or callback is
        // dropped as well, and its callback is never called.
        if (AllAnimations.TryGetValue(component, out var running) && running.Animation is { IsPlaying: true }
            && Scalar.Approximately(running.EndScale, endScale))
        {
            return null;
        }
        // Must come before the Add below, which throws if the component still has an entry.
        StopScaling(component);
        // The size may still be zero.
        var pivotX = pivot.x / MathF.Max(component.Width, 1f);
        // The pivot is stored as a fraction of the size. For example, a pivot of 50 in a height of
        // 200 becomes 0.25 and stays at that fraction if the component is resized.
        var pivotY = pivot.y / MathF.Max(component.Height, 1f);
        // Applied at once, so the component already has its start scale while a delay runs.
        Scale(startScale);
        var data = new ScalingAnimation(endScale);
        AllAnimations.Add(component, data);
        return data.Animation = component.AddAnimation(Scale, easing, startScale, endScale, iterationDuration, duration,
            delay, type, () =>
        {
            // Removed before the callback runs, so that the callback can start a new animation for
            // the same component without its entry being deleted afterwards.
            AllAnimations.Remove(component);
            callback.CallIfNotNull();
        });

        // Uses the component's pivot, because a layout may move the component during the animation.
        void Scale(float progress) => component.ScaleFromCenter(progress, pivotX, pivotY);
    }

    private sealed class ScalingAnimation(float endScale)
    {
        public float EndScale { get; } = endScale;
        public NAnimation? Animation { get; set; }
    }
}
