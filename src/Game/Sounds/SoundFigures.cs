using Gloamcraft.Platform;

namespace Gloamcraft.Game;

/// <summary>What pictures of a sound show, in figures.</summary>
internal static class SoundFigures
{
    public static string Describe(float[] samples, Spectrum spectrum) => FormattableString.Invariant(
        $"bass {spectrum.BassShare:0%}, likeness of both sides {Likeness(samples):0.00}");

    private static float Likeness(float[] samples)
    {
        double both = 0, left = 0, right = 0;
        for (var i = 0; i + 1 < samples.Length; i += 2)
        {
            both += samples[i] * samples[i + 1];
            left += samples[i] * samples[i];
            right += samples[i + 1] * samples[i + 1];
        }

        return (float)(both / Math.Max(Math.Sqrt(left * right), 1e-9));
    }
}
