namespace Gloamcraft.Platform;

/// <summary>
/// Simulates the loudspeakers of a laptop, which hardly play frequencies below 250 Hz. A sound that consists of such frequencies
/// can't be heard there.
/// </summary>
public static class SmallLoudspeaker
{
    private const float LowestFrequency = 250;

    /// <summary>The resonances of two filters that together form a Butterworth filter of fourth order.</summary>
    private static readonly float[] Resonances = [0.541f, 1.307f];

    /// <summary>Returns how much quieter the sound becomes, in LU.</summary>
    public static double LossOf(SoundData sound) =>
        Loudness.Of(sound.Samples, sound.SampleRate) - Loudness.Of(Play(sound), sound.SampleRate);

    private static float[] Play(SoundData sound)
    {
        var samples = sound.Samples;
        foreach (var resonance in Resonances)
        {
            for (var side = 0; side < 2; side++)
            {
                var filter = new StateFilter();
                filter.Tune(LowestFrequency, resonance);
                for (var i = side; i < samples.Length; i += 2)
                    samples[i] = filter.Next(samples[i], SoundFilter.High);
            }
        }

        return samples;
    }
}
