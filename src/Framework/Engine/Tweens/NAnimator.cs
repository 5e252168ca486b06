namespace Gloamcraft.Framework;

/// <summary>
/// Moves values over time through an easing function, in the frame's update and on the game's own clock. A total duration of 0
/// means until stopped; without a setter, an easing or a length a tween completes inside the call and gives no handle.
/// </summary>
public static partial class NAnimator
{
    /// <summary>The most that one frame moves a tween, in seconds.</summary>
    private const float LongestStep = 0.1f;

    private static readonly LinkedList<NAnimationImpl> ListOfActiveAnimations = new();

    static NAnimator()
    {
        NEngineEvents.Update += Update;
        // No tween outlives the program into the next one of the same process.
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

    /// <summary>The direction turns at a constant rate, the length changes evenly.</summary>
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

    /// <summary>Each whole number gets an equal share of the way; the very end gives one more than the end value.</summary>
    public static NAnimation? AddAnimationInt(
        Action<int>? setter, Func<float, float>? easingFunction, int startValue, int endValue, float iterationDuration,
        float duration = 0f, float timeToStart = 0f, AnimationType type = AnimationType.Once, Action? callback = null,
        Action? onStart = null) =>
        AddAnimation(
            setter == null ? null : e => setter(startValue + (int)MathF.Floor((endValue - startValue + 1) * e)),
            easingFunction, 0f, 1f, iterationDuration, duration, timeToStart, type, callback, onStart);

    /// <summary>True when the variable held a tween.</summary>
    public static bool StopAndClearAnimation(ref NAnimation? animation, bool skipCallback)
    {
        if (animation == null)
            return false;
        animation.Stop(skipCallback);
        animation = null;
        return true;
    }

    /// <summary>A tween may touch what was destroyed meanwhile; that is no fault. Everything else is reported.</summary>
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
        // Opposite directions name no plane to turn in: any will do.
        if (side.SquaredLength < 1e-8f)
        {
            side = cos > 0f
                ? default
                : Vector3.Cross(a, MathF.Abs(a.y) < 0.9f ? new Vector3(0f, 1f, 0f) : new Vector3(1f, 0f, 0f));
        }

        return (a * MathF.Cos(angle) + side.Normalized * MathF.Sin(angle)) * length;
    }
}
