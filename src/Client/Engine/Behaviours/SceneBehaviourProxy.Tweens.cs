/*
 * Lets a scene component start tweens and timers that it can stop together. A tween feeds a setter
 * with values between a start and an end, while a timer runs an action once or repeatedly. The
 * lists of both are fields shared with the rest of the class, and EngineDestroy stops the tweens
 * before the timers, so a timer started by a tween's end callback is still ended.
 */
namespace Gloamcraft.Client;

public abstract partial class SceneBehaviourProxy
{
    /// <summary>
    /// The result may be null, so callers can't rely on a handle. The duration comes before
    /// timeToStart here.
    /// </summary>
    [Shell]
    public NAnimation? AddAnimation(
        Action<float> setter, Func<float, float> easingFunction, float startValue, float endValue, float iterationDuration,
        float duration = 0f, float timeToStart = 0f, AnimationType type = AnimationType.Once, Action? callback = null, Action? onStart = null) => null;

    [Shell]
    public NAnimation? AddAnimation(
        Action<Vector3> setter, Func<float, float> easingFunction, Vector3 startValue, Vector3 endValue, float iterationDuration,
        float duration = 0f, float timeToStart = 0f, AnimationType type = AnimationType.Once, Action? callback = null, Action? onStart = null) => null;

    [Shell]
    public NAnimation? AddRotationAnimation(
        Action<Vector3> setter, Func<float, float> easingFunction, Vector3 startDirection, Vector3 endDirection, float iterationDuration,
        float duration = 0f, float timeToStart = 0f, AnimationType type = AnimationType.Once, Action? callback = null, Action? onStart = null) => null;

    [Shell]
    public NAnimation? AddAnimation(
        Action<Color> setter, Func<float, float> easingFunction, Color startValue, Color endValue, float iterationDuration,
        float duration = 0f, float timeToStart = 0f, AnimationType type = AnimationType.Once, Action? callback = null, Action? onStart = null) => null;

    /// <summary>
    /// Here timeToStart comes before the duration, the reverse of AddAnimation. Both are floats, so
    /// swapped positional arguments compile without an error; name them.
    /// </summary>
    [Shell]
    public NAnimation? AddAnimation01(
        Action<float> setter, Func<float, float> easingFunction, float iterationDuration, float timeToStart = 0f, float duration = 0f,
        AnimationType type = AnimationType.Once, Action? callback = null, Action? onStart = null) => null;

    [Shell]
    public NAnimation? AddAnimation01(
        Action<float> setter, float iterationDuration, float timeToStart = 0f, float duration = 0f,
        AnimationType type = AnimationType.Once, Action? callback = null, Action? onStart = null) => null;

    /// <summary>Rises to 1 and falls back to 0.</summary>
    [Shell]
    public NAnimation? AddAnimation010(
        Action<float> setter, float iterationDuration, Action? callback = null, Action? onStart = null, float timeToStart = 0f,
        float duration = 0f, AnimationType type = AnimationType.Once) => null;

    [Shell]
    public NAnimation? Loop01(
        Action<float> setter, float iterationDuration, float timeToStart = 0f, float duration = 0f, Action? callback = null, Action? onStart = null) => null;

    /// <summary>
    /// Takes no seconds, because the keys of the curve carry their own times.
    /// </summary>
    [Shell]
    public NAnimation? AddAnimation(Action<float> setter, AnimationCurve animationCurve, Action? callback = null, Action? onStart = null) => null;

    [Shell]
    public NAnimation? AddAnimationLoop(Action<float> setter, AnimationCurve animationCurve, Action? callback = null, Action? onStart = null) => null;

    /// <summary>Starts the tween at the next update.</summary>
    [Shell]
    public void AddAnimationDelayed(
        Action<float> setter, Func<float, float> easingFunction, float startValue, float endValue, float iterationDuration,
        float duration = 0f, float timeToStart = 0f, AnimationType type = AnimationType.Once, Action? callback = null, Action? onStart = null)
    {
    }

    /// <summary>
    /// The timer is also kept in the list, so it ends with the component even if the caller drops
    /// the result.
    /// </summary>
    [Shell] public ITimerInfo InvokeAfterSeconds(double seconds, Action action) => Keep(NTimer.Start(seconds, action));

    [Shell] public ITimerInfo Repeat(double seconds, Action action) => Keep(NTimer.Repeat(seconds, action));

    public void StopAllAnimations(bool skipCallback)
    {
        if (animations is not { } started)
            return;
        // Cleared before the loop, because an end callback may start something new. That then goes
        // to a fresh list instead of changing the one being enumerated, and it is not stopped by
        // this call.
        animations = null;
        foreach (var animation in started)
            animation.Stop(skipCallback);
    }

    public void StopAllTimers()
    {
        if (timers is not { } started)
            return;
        // As with the tweens: Keep creates a new list for a timer that is started during the loop.
        timers = null;
        foreach (var timer in started)
            timer.Terminate();
    }

    /// <summary>
    /// Already false while StopAllAnimations works through its list, unless a tween is added
    /// meanwhile.
    /// </summary>
    [Shell] public bool HasActiveAnimations => animations is { Count: > 0 };

    private ITimerInfo Keep(ITimerInfo timer)
    {
        (timers ??= []).Add(timer);
        return timer;
    }
}
