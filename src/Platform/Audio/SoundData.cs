namespace Gloamcraft.Platform;

/// <summary>A sound in memory: stereo samples, left and right in turn.</summary>
public sealed class SoundData
{
    public SoundData(ReadOnlySpan<float> samples, int sampleRate)
    {
        Halves = new Half[samples.Length];
        for (var i = 0; i < samples.Length; i++)
            Halves[i] = (Half)samples[i];
        SampleRate = sampleRate;
        FrameCount = Halves.Length / 2;
    }

    private SoundData(int frameCount, int sampleRate)
    {
        Halves = [];
        (FrameCount, SampleRate) = (frameCount, sampleRate);
    }

    /// <summary>A copy.</summary>
    public float[] Samples => Array.ConvertAll(Halves, static sample => (float)sample);

    /// <summary>Sounds are the largest thing that the game keeps, and half the bits are enough for the ear.</summary>
    internal Half[] Halves { get; }

    public int SampleRate { get; }

    public int FrameCount { get; }

    public float Seconds => FrameCount / (float)SampleRate;

    /// <summary>Time without samples, which can be passed but not mixed.</summary>
    internal static SoundData Silence(float seconds) =>
        new(Math.Max(1, (int)(seconds * SoundRenderer.SampleRate)), SoundRenderer.SampleRate);

    /// <summary>The loudest sample, in decibels below full scale.</summary>
    public float PeakDecibels
    {
        get
        {
            var peak = 0f;
            foreach (var sample in Samples)
                peak = MathF.Max(peak, MathF.Abs(sample));
            return 20 * MathF.Log10(MathF.Max(peak, 1e-6f));
        }
    }
}
