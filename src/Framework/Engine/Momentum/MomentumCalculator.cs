namespace Gloamcraft.Framework;

/// <summary>What a drag gathers along one axis, in the axis's own unit.</summary>
public class MomentumCalculator(float dampFactor, float timeoutThresholdTime)
{
    public const float PseudoInfinityInTermsOfAnimationDuration = 30f;

    private DateTime lastTimeMomentumAdded = NTime.UtcNow;

    public float CurrentMomentum { get; private set; }

    /// <summary>What is lost in a second.</summary>
    public float DampFactor { get; set; } = dampFactor;

    /// <summary>Seconds without movement after which all is lost; 0 for never.</summary>
    public float TimeoutThresholdTime { get; set; } = timeoutThresholdTime;

    /// <summary>How long the momentum lasts, in seconds.</summary>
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

    /// <summary>Once for each frame of the drag; never beyond zero.</summary>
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
