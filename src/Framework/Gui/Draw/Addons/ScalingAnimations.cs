using System.Runtime.CompilerServices;

namespace Gloamcraft.Framework;

/// <summary>Scales components around a point that stays in place; one animation for each.</summary>
public static class ScalingAnimations
{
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

    public static NAnimation? Pulse(
        NComponent? component, float startValue, float endValue, float iterationDuration, float duration,
        Action? callback = null) =>
        Animate(
            component, DefaultPivot(component), EasingFunctions.EaseInOutSine, startValue, endValue,
            iterationDuration, duration, 0f,
            AnimationType.PingPong, callback);

    /// <summary>The component's middle, from its top-left corner.</summary>
    public static Vector3 DefaultPivot(NComponent? component) =>
        component.Alive() ? new Vector3(component.Width, component.Height) * 0.5f : default;

    /// <summary>Without its callback.</summary>
    public static void StopScaling(NComponent? component)
    {
        if (component is null || !AllAnimations.TryGetValue(component, out var running))
            return;
        AllAnimations.Remove(component);
        if (running.Animation is { IsPlaying: true })
            running.Animation.Stop(skipCallback: true);
    }

    /// <summary>None when the component grows to that scale already.</summary>
    public static NAnimation? Animate(
        NComponent? component, Vector3 pivot, Func<float, float> easing, float startScale, float endScale,
        float iterationDuration, float duration, float delay, AnimationType type, Action? callback)
    {
        if (!component.Alive())
            return null;
        if (AllAnimations.TryGetValue(component, out var running) && running.Animation is { IsPlaying: true }
            && Scalar.Approximately(running.EndScale, endScale))
        {
            return null;
        }
        StopScaling(component);
        // What has no size yet has all its points in one place.
        var (pivotX, pivotY) = (pivot.x / MathF.Max(component.Width, 1f), pivot.y / MathF.Max(component.Height, 1f));
        Scale(startScale);
        var data = new ScalingAnimation(endScale);
        AllAnimations.Add(component, data);
        return data.Animation = component.AddAnimation(Scale, easing, startScale, endScale, iterationDuration, duration,
            delay, type, () =>
        {
            AllAnimations.Remove(component);
            callback.CallIfNotNull();
        });

        // A layout may place the component meanwhile.
        void Scale(float progress) => component.ScaleFromCenter(progress, pivotX, pivotY);
    }

    private sealed class ScalingAnimation(float endScale)
    {
        public float EndScale { get; } = endScale;
        public NAnimation? Animation { get; set; }
    }
}
