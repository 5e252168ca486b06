namespace Gloamcraft.Framework;

/// <summary>
/// Changes values over time with an easing function. Animations are updated once per frame and use the game's time. A total
/// duration of 0 means that the animation runs until it is stopped. Without a setter, an easing function or a duration, the
/// animation completes immediately and null is returned.
/// </summary>
public static partial class NAnimator
{
    /// <summary>The longest time in seconds by which one frame advances an animation.</summary>
    private const float LongestStep = 0.1f;

    private static readonly LinkedList<NAnimationImpl> ListOfActiveAnimations = new();

    static NAnimator()
    {
        NEngineEvents.Update += Update;
        // The program may be started again in the same process, and must not inherit old animations.
        NEngineEvents.ApplicationQuitDelegate.Subscribe(int.MaxValue, ListOfActiveAnimations.Clear);
    }

    public static NAnimation? AddAnimation(
        Action<float>? setter, Func<float, float>? easingFunction, float startValue, float endValue, float iterationDuration,
        float duration = 0f, float timeToStart = 0f, AnimationType type = AnimationType.Once, Action? callback = null,
        Action? onStart = null)
    {
        if (setter == null || easingFunction == null || duration < 0f || MathUtil.LessOrApproximatelyEqual(iterationDuration, 0f))
        {
            setter?.Invoke(endValue);
            onStart?.Invoke();
            callback?.Invoke();
            return null;
        }
        var animation = new NAnimationImpl(
            setter, easingFunction, startValue, endValue, iterationDuration, duration, Clock.GameTime + timeToStart, type,
            callback, onStart);
        animation.SkipThePast(Clock.GameTime);
        ListOfActiveAnimations.AddLast(animation);
        animation.existsInNAnimatorsList = true;
        return animation;
    }

    public static NAnimation? AddAnimation(
        Action<Vector3>? setter, Func<float, float>? easingFunction, Vector3 startValue, Vector3 endValue,
        float iterationDuration, float duration = 0f, float timeToStart = 0f, AnimationType type = AnimationType.Once,
        Action? callback = null, Action? onStart = null) =>
        AddAnimation(
            setter == null ? null : e => setter(startValue + (endValue - startValue) * e),
            easingFunction, 0f, 1f, iterationDuration, duration, timeToStart, type, callback, onStart);

    /// <summary>Turns the direction at a constant rate and interpolates the length.</summary>
    public static NAnimation? AddRotationAnimation(
        Action<Vector3>? setter, Func<float, float>? easingFunction, Vector3 startDirection, Vector3 endDirection,
        float iterationDuration, float duration = 0f, float timeToStart = 0f, AnimationType type = AnimationType.Once,
        Action? callback = null, Action? onStart = null) =>
        AddAnimation(
            setter == null ? null : e => setter(Slerp(startDirection, endDirection, Math.Clamp(e, 0f, 1f))),
            easingFunction, 0f, 1f, iterationDuration, duration, timeToStart, type, callback, onStart);

    public static NAnimation? AddAnimation(
        Action<Color>? setter, Func<float, float>? easingFunction, Color startValue, Color endValue, float iterationDuration,
        float duration = 0f, float timeToStart = 0f, AnimationType type = AnimationType.Once, Action? callback = null,
        Action? onStart = null) =>
        AddAnimation(
            setter == null ? null : e => setter(Blend(startValue, endValue, e)),
            easingFunction, 0f, 1f, iterationDuration, duration, timeToStart, type, callback, onStart);

    /// <summary>
    /// Gives each whole number the same share of the time. At the very end the setter gets the end value plus one.
    /// </summary>
    public static NAnimation? AddAnimationInt(
        Action<int>? setter, Func<float, float>? easingFunction, int startValue, int endValue, float iterationDuration,
        float duration = 0f, float timeToStart = 0f, AnimationType type = AnimationType.Once, Action? callback = null,
        Action? onStart = null) =>
        AddAnimation(
            setter == null ? null : e => setter(startValue + (int)MathF.Floor((endValue - startValue + 1) * e)),
            easingFunction, 0f, 1f, iterationDuration, duration, timeToStart, type, callback, onStart);

    /// <summary>Returns true when the variable contained an animation.</summary>
    public static bool StopAndClearAnimation(ref NAnimation? animation, bool skipCallback)
    {
        if (animation == null)
            return false;
        animation.Stop(skipCallback);
        animation = null;
        return true;
    }

    /// <summary>
    /// Reports an exception of a callback. Access to an object that was destroyed meanwhile is expected and not reported.
    /// </summary>
    internal static void Report(string source, Exception error)
    {
        if (error is not DestroyedObjectException)
            NLog.FatalError($"Exception caught in animation {source}.\n{error}", error);
    }

    public static Color Blend(Color from, Color to, float e) => new(
        from.r + (to.r - from.r) * e, from.g + (to.g - from.g) * e, from.b + (to.b - from.b) * e, from.a + (to.a - from.a) * e);

    private static void Update()
    {
        var delta = Math.Min(Clock.FrameTime, LongestStep);
        if (delta <= 0f)
            return;
        var now = Clock.GameTime;
        for (var node = ListOfActiveAnimations.First; node != null;)
        {
            var next = node.Next;
            var animation = node.Value;
            if (animation.startTime <= now && animation.Animate(now, delta) is var state and not StopState.DontStop)
            {
                if (state == StopState.StopAndExecuteCallback)
                    animation.RunCallback();
                ListOfActiveAnimations.Remove(node);
                animation.existsInNAnimatorsList = false;
            }
            node = next;
        }
    }

    private static Vector3 Slerp(Vector3 from, Vector3 to, float t)
    {
        var length = from.Length + (to.Length - from.Length) * t;
        Vector3 a = from.Normalized, b = to.Normalized;
        var cos = Math.Clamp(Vector3.Dot(a, b), -1f, 1f);
        var angle = MathF.Acos(cos) * t;
        var side = b - a * cos;
        // Opposite directions don't define a plane of rotation, so any plane is used.
        if (side.SquaredLength < 1e-8f)
        {
            side = cos > 0f
                ? default
                : Vector3.Cross(a, MathF.Abs(a.y) < 0.9f ? new Vector3(0f, 1f, 0f) : new Vector3(1f, 0f, 0f));
        }

        return (a * MathF.Cos(angle) + side.Normalized * MathF.Sin(angle)) * length;
    }
}
