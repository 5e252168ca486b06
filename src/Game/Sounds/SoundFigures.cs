/*
 * Sums up a sound in one line, from helpers for loudness, spectrum and loudspeaker loss and from
 * Likeness, which correlates the alternating left and right samples.
 */
using System.Linq;
using Gloamcraft.Platform;

namespace Gloamcraft.Game;

/// <summary>Describes in numbers what the pictures of a sound show.</summary>
internal static class SoundFigures
{
    /// <summary>The approximate length of a phrase.</summary>
    private const double PartSeconds = 8;

    public static string Describe(SoundData sound, Spectrum spectrum)
    {
        var samples = sound.Samples;
        var course = Loudness.Over(samples, sound.SampleRate, PartSeconds);
        return FormattableString.Invariant($"parts {course.Min():0.0} to {course.Max():0.0}, bass {spectrum.BassShare:0%}, ")
            + FormattableString.Invariant($"likeness of both sides {Likeness(samples):0.00}, ")
            + FormattableString.Invariant($"{SmallLoudspeaker.LossOf(sound):0.0} LU softer through a small loudspeaker");
    }

    /// <summary>
    /// Gives 1 for equal sides, about 0 for unrelated ones and -1 for opposite ones, whatever their
    /// volume.
    /// </summary>
    private static float Likeness(float[] samples)
    {
        double both = 0, left = 0, right = 0;
        for (var i = 0; i + 1 < samples.Length; i += 2)
        {
            both += samples[i] * samples[i + 1];
            left += samples[i] * samples[i];
            right += samples[i + 1] * samples[i + 1];
        }

        // Silence gives 0 / 1e-9, which is 0 and not NaN.
        return (float)(both / Math.Max(Math.Sqrt(left * right), 1e-9));
    }
}
