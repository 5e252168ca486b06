using System.Collections;

namespace Gloamcraft.Framework;

/// <summary>Animates a value from 0 to 1. It advances once per frame, beginning with the frame in which it was created.</summary>
public abstract class AnimationRoutineBase : IEnumerator
{
    private float currentTime = -Clock.FrameTime;

    /// <summary>In seconds.</summary>
    public float Duration { get; set; } = 1f;

    public Func<float, float> EasingFunction { get; set; } = EasingFunctions.Linear;

    /// <summary>Whether the animation continues while the game's time is stopped.</summary>
    public bool IgnoreTimeScale { get; set; }

    public virtual object? Current => null;

    public virtual bool MoveNext()
    {
        currentTime += IgnoreTimeScale ? Clock.UnscaledFrameTime : Clock.FrameTime;
        // An animation without a duration ends at once.
        var t = Duration > 0f ? Math.Min(currentTime / Duration, 1f) : 1f;
        OnTick(EasingFunction(t));
        return !MathUtil.Approximately(t, 1f);
    }

    public virtual void Reset() => throw new NotImplementedException();

    protected abstract void OnTick(float progress);
}

public class AnimationRoutine : AnimationRoutineBase
{
    public AnimationRoutine()
    {
    }

    public AnimationRoutine(Action<float> updateCallback, Func<float, float> easingFunction, float duration)
        : this(updateCallback, duration) => EasingFunction = easingFunction;

    public AnimationRoutine(Action<float> updateCallback, float duration)
    {
        UpdateCallback = updateCallback;
        Duration = duration;
    }

    /// <summary>Follows the curve, starting at time 0.</summary>
    public AnimationRoutine(Action<float> updateCallback, AnimationCurve curve)
        : this(updateCallback, curve.Duration()) => EasingFunction = t => curve.Evaluate(Duration * t);

    public Action<float>? UpdateCallback { get; set; }

    protected override void OnTick(float progress) => UpdateCallback?.Invoke(progress);
}

public class AnimateAlphaRoutine : AnimationRoutineBase
{
    public float StartValue { get; set; }

    public float EndValue { get; set; }

    public NComponent Component { get; set; }

    protected override void OnTick(float progress) =>
        Component.Alpha = StartValue + (EndValue - StartValue) * Math.Clamp(progress, 0f, 1f);
}

public class FadeInRoutine : AnimateAlphaRoutine
{
    public FadeInRoutine(NComponent component, float duration)
    {
        Component = component;
        Duration = duration;
        StartValue = component.Alpha;
        EndValue = 1f;
    }
}

public class FadeOutRoutine : AnimateAlphaRoutine
{
    public FadeOutRoutine(NComponent component, float duration)
    {
        Component = component;
        Duration = duration;
        StartValue = component.Alpha;
        EndValue = 0f;
    }
}
