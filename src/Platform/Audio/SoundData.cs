namespace Gloamcraft.Platform;

/// <summary>A sound in memory: stereo samples, left and right in turn.</summary>
public sealed class SoundData
{
    public SoundData(float[] samples, int sampleRate)
    {
        Samples = samples;
        SampleRate = sampleRate;
    }

    public float[] Samples { get; }

    public int SampleRate { get; }

    public int FrameCount => Samples.Length / 2;

    public float Seconds => FrameCount / (float)SampleRate;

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
