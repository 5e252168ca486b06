namespace Gloamcraft.Platform;

/// <summary>A string: a burst of noise that goes round a delay line and loses its edge on every turn.</summary>
internal static class PluckedString
{
    private const float Sustain = 0.997f;

    public static float[] Render(int frames, float pitch)
    {
        var line = new float[Math.Max(2, (int)(SoundRenderer.SampleRate / MathF.Max(pitch, 20)))];
        var random = new Noise(line.Length);
        for (var i = 0; i < line.Length; i++)
            line[i] = random.Next();

        var voice = new float[frames];
        var at = 0;
        for (var i = 0; i < frames; i++)
        {
            var next = (at + 1) % line.Length;
            voice[i] = line[at];
            line[at] = (line[at] + line[next]) / 2 * Sustain;
            at = next;
        }

        return voice;
    }
}
