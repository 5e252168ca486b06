/*
 * Starts animations through NAnimator and remembers them, so that the component can stop them
 * together. The shorter variants fill in a range, an easing function or a type and end in one of
 * the AddAnimation overloads, which check whether the component is released and pass the new
 * animation to Track. AddAnimationDelayed makes that check only when the next update comes, so
 * nothing starts if the component was destroyed in the meantime.
 */
namespace Gloamcraft.Framework;

public abstract partial class SceneBehaviourProxy
{
    private List<NAnimation>? animations;

    public bool HasActiveAnimations
    {
        get
        {
            // Finished animations stay in the list until something removes them, so they must be
            // dropped before counting.
            animations?.RemoveAll(static known => !known.IsPlaying);
            return animations is { Count: > 0 };
        }
    }

    /// <summary>
    /// Returns null both for a destroyed component and for an animation that was completed at once,
    /// so null doesn't mean that the callback was skipped.
    /// </summary>
    public NAnimation? AddAnimation(
        Action<float>? setter, Func<float, float>? easingFunction, float startValue, float endValue, float iterationDuration,
        float duration = 0f, float timeToStart = 0f, AnimationType type = AnimationType.Once, Action? callback = null,
        Action? onStart = null) =>
        released ? null : Track(NAnimator.AddAnimation(
            setter, easingFunction, startValue, endValue, iterationDuration, duration, timeToStart, type, callback, onStart));

    public NAnimation? AddAnimation(
        Action<Vector3>? setter, Func<float, float>? easingFunction, Vector3 startValue, Vector3 endValue,
        float iterationDuration, float duration = 0f, float timeToStart = 0f, AnimationType type = AnimationType.Once,
        Action? callback = null, Action? onStart = null) =>
        released ? null : Track(NAnimator.AddAnimation(
            setter, easingFunction, startValue, endValue, iterationDuration, duration, timeToStart, type, callback, onStart));

    /// <summary>
    /// Has a name of its own because its parameter types equal those of the Vector3 overload above.
    /// </summary>
    public NAnimation? AddRotationAnimation(
        Action<Vector3>? setter, Func<float, float>? easingFunction, Vector3 startDirection, Vector3 endDirection,
        float iterationDuration, float duration = 0f, float timeToStart = 0f, AnimationType type = AnimationType.Once,
        Action? callback = null, Action? onStart = null) =>
        released ? null : Track(NAnimator.AddRotationAnimation(
            setter, easingFunction, startDirection, endDirection, iterationDuration, duration, timeToStart, type,
            callback, onStart));

    public NAnimation? AddAnimation(
        Action<Color>? setter, Func<float, float>? easingFunction, Color startValue, Color endValue, float iterationDuration,
        float duration = 0f, float timeToStart = 0f, AnimationType type = AnimationType.Once, Action? callback = null,
        Action? onStart = null) =>
        released ? null : Track(NAnimator.AddAnimation(
            setter, easingFunction, startValue, endValue, iterationDuration, duration, timeToStart, type, callback, onStart));

    /// <summary>
    /// Here timeToStart comes before duration, whereas AddAnimation takes them the other way round.
    /// Both are floats, so the compiler won't notice when they are swapped; named arguments avoid
    /// this.
    /// </summary>
    public NAnimation? AddAnimation01(
        Action<float>? setter, Func<float, float>? easingFunction, float iterationDuration, float timeToStart = 0f,
        float duration = 0f, AnimationType type = AnimationType.Once, Action? callback = null, Action? onStart = null) =>
        AddAnimation(setter, easingFunction, 0f, 1f, iterationDuration, duration, timeToStart, type, callback, onStart);

    /// <summary>
    /// Differs from the overload above only by the missing easing function, and uses a linear one.
    /// </summary>
    public NAnimation? AddAnimation01(
        Action<float>? setter, float iterationDuration, float timeToStart = 0f, float duration = 0f,
        AnimationType type = AnimationType.Once, Action? callback = null, Action? onStart = null) =>
        AddAnimation01(setter, EasingFunctions.Linear, iterationDuration, timeToStart, duration, type, callback, onStart);

    /// <summary>Animates from 0 to 1 and back to 0.</summary>
    public NAnimation? AddAnimation010(
        Action<float>? setter, float iterationDuration, Action? callback = null, Action? onStart = null, float timeToStart = 0f,
        float duration = 0f, AnimationType type = AnimationType.Once) =>
        AddAnimation01(setter, EasingFunctions.Liner010, iterationDuration, timeToStart, duration, type, callback, onStart);

    /// <summary>
    /// Repeats the linear run from 0 to 1. The optional duration is passed on separately from
    /// iterationDuration, which is the length of a single run.
    /// </summary>
    public NAnimation? Loop01(
        Action<float>? setter, float iterationDuration, float timeToStart = 0f, float duration = 0f, Action? callback = null,
        Action? onStart = null) =>
        AddAnimation01(setter, iterationDuration, timeToStart, duration, AnimationType.Loop, callback, onStart);

    /// <summary>Follows the curve once, starting at the time of its first key.</summary>
    public NAnimation? AddAnimation(
        Action<float>? setter, AnimationCurve animationCurve, Action? callback = null, Action? onStart = null)
    {
        // The curve takes the place of the easing function, with 0 to 1 as the range, so its own
        // values become the animated ones. With a start of 2 and a length of 3, timeToStart is 2,
        // and halfway through the curve is read at 2 + 3 * 0.5 = 3.5.
        float start = animationCurve.StartTime(), length = animationCurve.Duration();
        return AddAnimation01(
            setter, t => animationCurve.Evaluate(start + length * t), length, start, length, AnimationType.Once,
            callback, onStart);
    }

    /// <summary>Follows the curve in a loop, starting at time 0.</summary>
    public NAnimation? AddAnimationLoop(
        Action<float>? setter, AnimationCurve animationCurve, Action? callback = null, Action? onStart = null)
    {
        // Unlike the single run, this adds no start time and no delay: with a length of 3, the
        // middle of a round reads the curve at 1.5.
        var length = animationCurve.Duration();
        return AddAnimation01(
            setter, t => animationCurve.Evaluate(length * t), length, type: AnimationType.Loop, callback: callback,
            onStart: onStart);
    }

    /// <summary>Starts the animation at the next update.</summary>
    public void AddAnimationDelayed(
        Action<float>? setter, Func<float, float>? easingFunction, float startValue, float endValue, float iterationDuration,
        float duration = 0f, float timeToStart = 0f, AnimationType type = AnimationType.Once, Action? callback = null,
        Action? onStart = null) =>
        MainThreadInvoker.InvokeOnNextUpdate(() => AddAnimation(
            setter, easingFunction, startValue, endValue, iterationDuration, duration, timeToStart, type, callback, onStart));

    /// <summary>
    /// The flag is handed to the animations and decides whether their end callbacks are left out.
    /// EngineDestroy passes SkipAllAnimationsCallbackOnDestroy here.
    /// </summary>
    public void StopAllAnimations(bool skipCallback)
    {
        if (animations is not { } started)
            return;
        // Detached before the loop, because an end callback may add an animation. That one goes
        // into a new list, so the enumeration isn't disturbed and the new animation isn't stopped
        // by this call.
        animations = null;
        foreach (var animation in started)
            animation.Stop(skipCallback);
    }

    private NAnimation? Track(NAnimation? animation)
    {
        // There is no animation when it was completed at once.
        if (animation == null)
            return null;
        animations ??= [];
        // Clears out finished animations whenever one is added, so the list doesn't keep growing
        // in a component that lives long.
        animations.RemoveAll(static known => !known.IsPlaying);
        animations.Add(animation);
        return animation;
    }
}
