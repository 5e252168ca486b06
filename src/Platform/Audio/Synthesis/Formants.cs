/*
 * Runs a mono wave in place through three parallel band-pass filters, tuned to one vowel's row,
 * and replaces each sample with their weighted sum.
 */
namespace Gloamcraft.Platform;

/// <summary>Changes a wave so that it sounds like a sung vowel. It uses three resonance filters.</summary>
internal static class Formants
{
    private static readonly float[][] Frequencies =
    [
        [730, 1090, 2440],
        [530, 1840, 2480],
        [270, 2290, 3010],
        [570, 840, 2410],
        [300, 870, 2240],
    ];

    public static void Apply(float[] voice, Vowel vowel)
    {
        // Vowel.None is 0 and has no row, so callers must skip it; A is 1 and takes row 0.
        var frequencies = Frequencies[(int)vowel - 1];
        var filters = new StateFilter[frequencies.Length];
        for (var f = 0; f < filters.Length; f++)
            filters[f].Tune(frequencies[f], 9);
        for (var i = 0; i < voice.Length; i++)
        {
            var sum = 0f;
            for (var f = 0; f < filters.Length; f++)
                sum += filters[f].Next(voice[i], SoundFilter.Band) / (1 + f);
            voice[i] = sum;
        }
    }
}
