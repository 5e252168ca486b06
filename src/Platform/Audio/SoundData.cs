namespace Gloamcraft.Platform;

/// <summary>A sound in memory. Its stereo samples alternate between left and right.</summary>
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
        FrameCount = frameCount;
        SampleRate = sampleRate;
    }

    /// <summary>Returns a copy.</summary>
    public float[] Samples => Array.ConvertAll(Halves, static sample => (float)sample);

    /// <summary>
    /// The samples in half precision. Sounds need more memory than anything else in the game, and the difference can't be heard.
    /// </summary>
    internal Half[] Halves { get; }

    public int SampleRate { get; }

    public int FrameCount { get; }

    public float Seconds => FrameCount / (float)SampleRate;

    /// <summary>Returns a sound that only has a duration and no samples. It can't be mixed.</summary>
    internal static SoundData Silence(float seconds) =>
        new(Math.Max(1, (int)(seconds * SoundRenderer.SampleRate)), SoundRenderer.SampleRate);

    /// <summary>The loudest sample in decibels relative to full scale.</summary>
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
