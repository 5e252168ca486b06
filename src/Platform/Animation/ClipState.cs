namespace Gloamcraft.Platform;

/// <summary>A clip that a player knows: where it stands, how fast it runs, how much it counts.</summary>
public sealed class ClipState(Clip clip)
{
    private float fadeStep;

    public Clip Clip { get; } = clip;

    public float Speed { get; set; } = 1;

    /// <summary>In seconds. It keeps on counting through the rounds of a loop.</summary>
    public float Time { get; set; }

    /// <summary>1 is the end of the first round.</summary>
    public float NormalizedTime
    {
        get => Time / Clip.Length;
        set => Time = value * Clip.Length;
    }

    public bool Loops { get; set; } = clip.Loops;

    public float Weight { get; private set; }

    public bool IsPlaying { get; private set; }

    /// <summary>Inside the clip.</summary>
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

    /// <summary>Time passes. False when the clip has ended.</summary>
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
