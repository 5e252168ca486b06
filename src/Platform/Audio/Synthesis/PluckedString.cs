using System.Linq;

namespace Gloamcraft.Platform;

/// <summary>
/// Simulates a plucked string. A burst of noise circulates in a delay line and loses high frequencies in each round.
/// </summary>
internal static class PluckedString
{
    private const float Sustain = 0.997f;

    /// <summary>The delay in samples by which the low-pass filter shortens the loop.</summary>
    private const float LeadOfDulling = 0.5f;

    public static float[] Render(int frames, float pitch)
    {
        var delay = MathF.Max(2, SoundRenderer.SampleRate / MathF.Max(pitch, 20) + LeadOfDulling);
        var line = Burst((int)delay);
        // An all-pass filter adds the fractional part of the delay, because the line has a whole number of samples.
        var fraction = delay - line.Length;
        var lag = (1 - fraction) / (1 + fraction);

        var voice = new float[frames];
        var at = 0;
        float lastDulled = 0, lastTuned = 0;
        for (var i = 0; i < frames; i++)
        {
            var next = (at + 1) % line.Length;
            voice[i] = line[at];
            var dulled = (line[at] + line[next]) / 2 * Sustain;
            lastTuned = lag * (dulled - lastTuned) + lastDulled;
            lastDulled = dulled;
            line[at] = lastTuned;
            at = next;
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
