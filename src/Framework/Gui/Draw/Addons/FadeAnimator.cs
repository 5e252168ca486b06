using System.Runtime.CompilerServices;

namespace Gloamcraft.Framework;

/// <summary>
/// Fades components in and out. A fade replaces one in the opposite direction. A second fade in the same direction is ignored.
/// </summary>
public static class FadeAnimator
{
    /// <summary>The table doesn't keep its keys alive, so data of a destroyed component is removed with it.</summary>
    private static readonly ConditionalWeakTable<NComponent, AnimationData> AllAnimationsData = [];

    /// <summary>
    /// Fades the component in. Returns false when no fade was started, because one is already running or the component is
    /// visible. In the second case the callback has already run.
    /// </summary>
    public static bool FadeIn(NComponent? component, float duration, float delay = 0f, Action? callback = null) =>
        Fade(component, true, duration, delay, callback);

    public static bool FadeOut(NComponent? component, float duration, float delay = 0f, Action? callback = null) =>
        Fade(component, false, duration, delay, callback);

    public static bool Fade(NComponent? component, bool fadeIn, float duration, float delay = 0f, Action? callback = null) =>
        Start(component, fadeIn, duration, delay, callback, null);

    /// <summary>Starts the fade at the next update.</summary>
    public static void FadeInDelayed(NComponent? component, float duration, float delay = 0f, Action? callback = null) =>
        MainThreadInvoker.InvokeOnNextUpdate(() => FadeIn(component, duration, delay, callback));

    public static void FadeOutDelayed(NComponent? component, float duration, float delay = 0f, Action? callback = null) =>
        MainThreadInvoker.InvokeOnNextUpdate(() => FadeOut(component, duration, delay, callback));

    /// <summary>Stops the fade without calling its callback.</summary>
    public static void StopFading(NComponent? component)
    {
        if (component is null || !AllAnimationsData.TryGetValue(component, out var data))
            return;
        AllAnimationsData.Remove(component);
        if (data.IsPlaying)
            data.Animation!.Stop(skipCallback: true);
    }

    public static bool IsFading(NComponent? component) => Find(component) is { IsPlaying: true };

    public static bool IsFadingIn(NComponent? component) => Find(component) is { IsPlaying: true, IsFadeIn: true };

    public static bool IsFadingOut(NComponent? component) => Find(component) is { IsPlaying: true, IsFadeIn: false };

    public static Func<float, float> EasingFunctionToUse(bool forFadeIn) =>
        forFadeIn ? EasingFunctions.EaseOutSine : EasingFunctions.EaseInSine;

    /// <summary>
    /// Fades the component out, changes a value and fades it in again. Returns false when the component already has the value or
    /// will get it from a running fade.
    /// </summary>
    public static bool FadeAndSet<T>(
        NComponent? component, T value, Func<T> getter, Action<T> setter, float fadeOutDuration, float fadeInDuration,
        Action? callback = null)
    {
        if (!component.Alive())
            return false;
        var isFading = IsFading(component);
        if (isFading && Find(component)!.Scheduled is StrongBox<T> scheduled && AreEqual(scheduled.Value, value))
            return false;
        var isThere = AreEqual(getter(), value);
        if (isThere && (!isFading || MathUtil.Approximately(component.Alpha, 1f)))
        {
            StopFading(component);
            return false;
        }
        StopFading(component);
        var wanted = new StrongBox<T>(value);
        if (isThere)
            Start(component, true, fadeInDuration, 0f, callback, wanted);
        else
            Start(component, false, fadeOutDuration, 0f, SetAndFadeIn, wanted);
        return true;

        void SetAndFadeIn()
        {
            if (!component.Alive())
                return;
            setter(value);
            Start(component, true, fadeInDuration, 0f, callback, wanted);
        }
    }

    private static AnimationData? Find(NComponent? component) =>
        component is not null && AllAnimationsData.TryGetValue(component, out var data) ? data : null;

    private static bool AreEqual<T>(T? a, T? b) => EqualityComparer<T>.Default.Equals(a, b);

    private static bool Start(
        NComponent? component, bool fadeIn, float duration, float delay, Action? callback, object? scheduled)
    {
        if (!component.Alive() || Find(component) is { IsPlaying: true } running && running.IsFadeIn == fadeIn)
            return false;
        StopFading(component);
        var target = fadeIn ? 1f : 0f;
        var way = MathF.Abs(component.Alpha - target);
        if (MathUtil.Approximately(way, 0f))
        {
            callback.CallIfNotNull();
            return false;
        }
        var data = new AnimationData(fadeIn, scheduled);
        AllAnimationsData.Add(component, data);
        data.Animation = component.AddAnimation(
            alpha => component.Alpha = alpha, EasingFunctionToUse(fadeIn), component.Alpha, target, way * duration,
            timeToStart: delay,
            callback: () =>
            {
                AllAnimationsData.Remove(component);
                callback.CallIfNotNull();
            });
        return true;
    }

    private sealed class AnimationData(bool isFadeIn, object? scheduled)
    {
        public bool IsFadeIn { get; } = isFadeIn;

        /// <summary>The value that the component gets before it fades in. It is only valid during this fade.</summary>
        public object? Scheduled { get; } = scheduled;
        public NAnimation? Animation { get; set; }
        public bool IsPlaying => Animation is { IsPlaying: true };
    }
}
