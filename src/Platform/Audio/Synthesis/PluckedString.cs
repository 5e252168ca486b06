using System.Linq;

namespace Gloamcraft.Platform;

/// <summary>
/// Simulates a plucked string. A burst of noise circulates in a delay line and loses high frequencies in each round.
/// </summary>
internal static class PluckedString
{
    private const float Sustain = 0.997f;

    /// <summary>The delay in samples by which the low-pass filter shortens the loop.</summary>
    private const float FilterDelay = 0.5f;

    public static float[] Render(int frames, float pitch)
    {
        var delay = MathF.Max(2, SoundRenderer.SampleRate / MathF.Max(pitch, 20) + FilterDelay);
        var line = Burst((int)delay);
        // An all-pass filter adds the fractional part of the delay, because the line has a whole number of samples.
        var fraction = delay - line.Length;
        var coefficient = (1 - fraction) / (1 + fraction);

        var voice = new float[frames];
        var index = 0;
        float lastFiltered = 0, lastTuned = 0;
        for (var i = 0; i < frames; i++)
        {
            var next = (index + 1) % line.Length;
            voice[i] = line[index];
            var filtered = (line[index] + line[next]) / 2 * Sustain;
            lastTuned = coefficient * (filtered - lastTuned) + lastFiltered;
            lastFiltered = filtered;
            line[index] = lastTuned;
            index = next;
        }

        return voice;
    }

    /// <summary>Returns noise with an average of 0. Any offset would stay in the loop as long as the string sounds.</summary>
    private static float[] Burst(int length)
    {
        var random = new Noise(length);
        var burst = new float[length];
        for (var i = 0; i < length; i++)
            burst[i] = random.Next();
        var middle = burst.Average();
        for (var i = 0; i < length; i++)
            burst[i] -= middle;
        return burst;
    }
}
