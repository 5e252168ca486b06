namespace Gloamcraft.Framework;

/// <summary>The momentum of a drag along one axis, in the unit of that axis.</summary>
public class MomentumCalculator(float dampFactor, float timeoutThresholdTime)
{
    public const float PseudoInfinityInTermsOfAnimationDuration = 30f;

    private DateTime lastTimeMomentumAdded = NTime.UtcNow;

    public float CurrentMomentum { get; private set; }

    /// <summary>How much the momentum decreases per second.</summary>
    public float DampFactor { get; set; } = dampFactor;

    /// <summary>The momentum is lost after this many seconds without movement. 0 disables the timeout.</summary>
    public float TimeoutThresholdTime { get; set; } = timeoutThresholdTime;

    /// <summary>How long the momentum will last, in seconds.</summary>
    public float Duration => IsNegligible(DampFactor)
        ? PseudoInfinityInTermsOfAnimationDuration
        : MathF.Sqrt(MathF.Abs(CurrentMomentum / DampFactor));

    public void AddMomentum(float delta)
    {
        if (!IsNegligible(delta))
            lastTimeMomentumAdded = NTime.UtcNow;
        else if (TimeoutThresholdTime != 0f && (NTime.UtcNow - lastTimeMomentumAdded).TotalSeconds > TimeoutThresholdTime)
            CurrentMomentum = 0f;
        if (delta == 0f)
            return;
        if (Sign(delta) != Sign(CurrentMomentum))
            CurrentMomentum = 0f;
        CurrentMomentum += delta;
    }

    /// <summary>Reduces the momentum, but not below zero. It is called once per frame of the drag.</summary>
    public void DampMomentum()
    {
        if (IsNegligible(CurrentMomentum))
            return;
        var sign = Sign(CurrentMomentum);
        var damped = CurrentMomentum - sign * DampFactor * Clock.FrameTime;
        CurrentMomentum = Sign(damped) == sign ? damped : 0f;
    }

    public void ClearMomentum() => CurrentMomentum = 0f;

    private static bool IsNegligible(float value) => MathUtil.Approximately(value, 0f);

    private static float Sign(float value) => value < 0f ? -1f : 1f;
}
