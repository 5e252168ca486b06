/*
 * Measures which frequencies a stereo sound contains at evenly spaced times. The constructor runs
 * PowersAt for the times in parallel; PowersAt mixes both sides, fades the ends of its window and
 * passes it to Transform, a recursive fast Fourier transform. Moments holds the results, and
 * IndexOf finds the place of a frequency in them.
 */
using System.Linq;
using System.Numerics;
using Gloamcraft.Platform;

namespace Gloamcraft.Game;

/// <summary>The frequencies of a sound at different times.</summary>
internal sealed class Spectrum
{
    /// <summary>
    /// Must be a power of two, because Transform halves it down to 1.
    /// </summary>
    private const int Window = 4096;
    private const float HighestBass = 120;

    private readonly int sampleRate;

    /// <param name="moments">The number of measurements, which are distributed evenly over the sound.</param>
    public Spectrum(SoundData sound, int moments)
    {
        sampleRate = sound.SampleRate;
        var samples = sound.Samples;
        // AsOrdered keeps the measurements in time order, and long keeps the product from
        // overflowing.
        Moments = [.. Enumerable.Range(0, moments).AsParallel().AsOrdered()
            .Select(i => PowersAt(samples, (int)((long)i * sound.FrameCount / moments)))];
    }

    /// <summary>The power of each frequency for each measurement.</summary>
    public float[][] Moments { get; }

    /// <summary>The share of the total energy in frequencies that are too low for small loudspeakers.</summary>
    public float BassShare
    {
        get
        {
            var bass = Moments.Sum(powers => powers.Take(IndexOf(HighestBass)).Sum());
            return bass / MathF.Max(Moments.Sum(powers => powers.Sum()), 1e-9f);
        }
    }

    /// <summary>
    /// At 48,000 samples a second a step is about 11.7 Hz, so 120 Hz gives 10.24, cut to 10.
    /// </summary>
    public int IndexOf(float frequency) => Math.Clamp((int)(frequency * Window / sampleRate), 0, Window / 2 - 1);

    private static float[] PowersAt(float[] samples, int frame)
    {
        var values = new Complex[Window];
        for (var i = 0; i < Window; i++)
        {
            var at = (frame + i) * 2;
            // Past the end of the sound the values stay zero.
            if (at < samples.Length)
                values[i] = (samples[at] + samples[at + 1]) / 2 * (0.5 - 0.5 * Math.Cos(Math.Tau * i / Window));
        }

        // For real input the upper half mirrors the lower, so it is dropped.
        return [.. Transform(values).Take(Window / 2).Select(value => (float)(value * Complex.Conjugate(value)).Real)];
    }

    private static Complex[] Transform(Complex[] values)
    {
        if (values.Length == 1)
            return values;
        var half = values.Length / 2;
        var even = Transform([.. values.Where((_, i) => i % 2 == 0)]);
        var odd = Transform([.. values.Where((_, i) => i % 2 == 1)]);
        var result = new Complex[values.Length];
        for (var i = 0; i < half; i++)
        {
            // The factor for i + half is the negative of this one, so one product serves two
            // results.
            var turned = Complex.FromPolarCoordinates(1, -Math.Tau * i / values.Length) * odd[i];
            result[i] = even[i] + turned;
            result[i + half] = even[i] - turned;
        }

        return result;
    }
}
