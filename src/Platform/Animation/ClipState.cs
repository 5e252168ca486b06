namespace Gloamcraft.Platform;

/// <summary>The time, speed and weight of a clip in a player.</summary>
public sealed class ClipState(Clip clip)
{
    private float fadeStep;

    public Clip Clip { get; } = clip;

    public float Speed { get; set; } = 1;

    /// <summary>In seconds. It isn't reset when a looping clip restarts.</summary>
    public float Time { get; set; }

    /// <summary>1 means the end of the first round.</summary>
    public float NormalizedTime
    {
        get => Time / Clip.Length;
        set => Time = value * Clip.Length;
    }

    public bool Loops { get; set; } = clip.Loops;

    public float Weight { get; private set; }

    public bool IsPlaying { get; private set; }

    /// <summary>The time within the clip.</summary>
    internal float Place => Loops ? Time - MathF.Floor(Time / Clip.Length) * Clip.Length : Math.Clamp(Time, 0, Clip.Length);

    internal void Begin(float fade)
    {
        if (!IsPlaying || !Loops)
            Time = Speed < 0 ? Clip.Length : 0;
        IsPlaying = true;
        FadeTo(1, fade);
    }

    internal void End(float fade)
    {
        if (fade <= 0)
            Stop();
        else
            FadeTo(0, fade);
    }

    internal void Stop()
    {
        IsPlaying = false;
        Weight = 0;
    }

    /// <summary>Advances the time. Returns false when the clip has ended.</summary>
    internal bool Advance(float seconds)
    {
        Time += seconds * Speed;
        Weight = Math.Clamp(Weight + fadeStep * seconds, 0, 1);
        if (fadeStep < 0 && Weight <= 0)
            return false;
        return Loops || (Speed < 0 ? Time > 0 : Time < Clip.Length);
    }

    private void FadeTo(float weight, float seconds)
    {
        if (seconds <= 0)
            Weight = weight;
        fadeStep = seconds <= 0 ? 0 : (weight - Weight) / seconds;
    }
}
