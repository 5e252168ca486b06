/*
 * Turns elapsed time into a progress value for subclasses. EngineUpdate adds the frame time to
 * currentTime, and ForceUpdate subtracts the start offset, wraps or clamps the time, scales it to
 * 0 to 1, applies yoyo and easing and calls ApplyProgress. Subclasses implement ApplyProgress,
 * usually with Blend, and can prepare themselves in OnStart. Stopped halts only the clock in
 * EngineUpdate, so ForceUpdate still works after setting CurrentTime by hand.
 */
namespace Gloamcraft.Framework;

/// <summary>Animates a property of its own object, either once or in a loop.</summary>
public abstract class AnimateOverTimeBase : Component
{
    [Authored] private float duration = 5f;
    [Authored] private float startOffset;
    [Authored] private bool destroyOnEnd;
    [Authored] private bool isYoyo;
    [Authored] private OverflowHandle overflow = OverflowHandle.Repeat;
    [Authored] private EasingFunction easingFunction = EasingFunction.Linear;
    [Authored] private bool stopped;
    private float currentTime;

    public enum OverflowHandle
    {
        Repeat = 0,
        Clamp = 1,
    }

    public enum EasingFunction
    {
        Linear = 0,
        LinearInOut = 1,
        QuadraticEaseOut = 2,
    }

    public float Duration
    {
        get => duration;
        set => duration = value;
    }

    public bool DestroyOnEnd
    {
        get => destroyOnEnd;
        set => destroyOnEnd = value;
    }

    public bool Stopped
    {
        get => stopped;
        set => stopped = value;
    }

    public float CurrentTime
    {
        get => currentTime;
        set => currentTime = value;
    }

    public void Restart() => currentTime = 0f;

    /// <summary>Applies the current time immediately.</summary>
    public void ForceUpdate()
    {
        // The offset acts as a delay. With an offset of 2, nothing is applied until currentTime
        // reaches 2.
        var time = currentTime - startOffset;
        if (time < 0f)
            return;
        // At a time of 12 and a duration of 5, Repeat gives 2 and so 0.4 below, while Clamp gives
        // 5 and so 1.
        var x = overflow switch
        {
            OverflowHandle.Repeat => MathUtil.PositiveMod(time, duration),
            OverflowHandle.Clamp => MathUtil.Clamp(time, 0f, duration),
            _ => 0f,
        };
        x /= duration;
        // Runs there and back within one duration: 0.25 and 0.75 both become 0.5, and 1 becomes 0.
        // With Clamp the animation therefore rests at its start value.
        if (isYoyo)
            x = x > 0.5f ? 2f - 2f * x : 2f * x;
        ApplyProgress(Ease(easingFunction, x));
    }

    protected override void EngineStart()
    {
        currentTime = 0f;
        OnStart();
    }

    protected override void EngineUpdate()
    {
        if (stopped)
            return;
        currentTime += Clock.FrameTime;
        // A yoyo animation is never destroyed here, whatever destroyOnEnd says.
        if (destroyOnEnd && !isYoyo && currentTime > duration + startOffset)
            SceneObject.Destroy();
        else
            ForceUpdate();
    }

    protected virtual void OnStart()
    {
    }

    protected abstract void ApplyProgress(float progress);

    /// <summary>Interpolates between two values and clamps the result to them.</summary>
    protected static float Blend(float from, float to, float progress) => from + (to - from) * Math.Clamp(progress, 0f, 1f);

    protected static Vector3 Blend(Vector3 from, Vector3 to, float progress) => from + (to - from) * Math.Clamp(progress, 0f, 1f);

    private static float Ease(EasingFunction type, float x) => type switch
    {
        EasingFunction.Linear => EasingFunctions.Linear(x),
        EasingFunction.LinearInOut => EasingFunctions.LinearInOut(x),
        EasingFunction.QuadraticEaseOut => EasingFunctions.EaseOutQuadratic(x),
        _ => throw new ArgumentOutOfRangeException(nameof(type)),
    };
}
