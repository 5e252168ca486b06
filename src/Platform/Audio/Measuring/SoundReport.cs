/*
 * Measures interleaved stereo samples and formats the results as one line of text, independent of
 * the system's language.
 */
using System.Globalization;
using System.Linq;

namespace Gloamcraft.Platform;

/// <summary>Measurements of a sound.</summary>
/// <param name="Loudness">In LUFS.</param>
/// <param name="Peak">In decibels relative to full scale.</param>
/// <param name="Clicks">The times of clicks in seconds.</param>
public sealed record SoundReport(double Seconds, double Loudness, double Peak, IReadOnlyList<double> Clicks)
{
    public static SoundReport Of(ReadOnlySpan<float> samples, int sampleRate)
    {
        var peak = 0f;
        foreach (var sample in samples)
            peak = MathF.Max(peak, MathF.Abs(sample));
        // Two samples make a frame, so 96000 samples at 48000 Hz last 1 s. The prefix Platform is
        // needed because the record's properties hide the classes of the same name. A peak of 0.5
        // gives about -6 dB, and silence gives negative infinity.
        return new SoundReport(samples.Length / 2.0 / sampleRate, Platform.Loudness.Of(samples, sampleRate),
            20 * Math.Log10(peak), [.. Platform.Clicks.In(samples).Select(frame => frame / (double)sampleRate)]);
    }

    public override string ToString()
    {
        var text = FormattableString.Invariant($"{Seconds:0.00} s, {Loudness:0.0} LUFS, peak {Peak:0.0} dB");
        // At most ten times are listed, while the count below covers all clicks.
        var first = Clicks.Take(10).Select(static at => at.ToString("0.00", CultureInfo.InvariantCulture));
        return Clicks.Count == 0 ? text : $"{text}, {Clicks.Count} clicks, the first at {string.Join(", ", first)} s";
    }
}
