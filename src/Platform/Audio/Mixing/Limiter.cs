namespace Gloamcraft.Platform;

/// <summary>
/// Limits the level of the output. It delays the sound slightly, so that the volume is already lower when a loud sample is
/// played. Sound below the limit isn't changed.
/// </summary>
internal sealed class Limiter
{
    private const int Frames = 64;
    private const float Ceiling = 0.9f;

    /// <summary>The fraction of the volume reduction that is removed with each block.</summary>
    private const float Recovery = 0.02f;

    private float[] playing = new float[Frames * 2];
    private float[] next = new float[Frames * 2];
    private float[] coming = new float[Frames * 2];
    private float nextPeak, comingPeak;
    private float gain = 1, gainStep;
    private int at;

    /// <summary>Replaces the stereo samples by those of two blocks earlier.</summary>
    public void Apply(Span<float> buffer)
    {
        for (var i = 0; i < buffer.Length; i += 2)
        {
            var left = buffer[i];
            var right = buffer[i + 1];
            buffer[i] = playing[at] * gain;
            buffer[i + 1] = playing[at + 1] * gain;
            coming[at] = left;
            coming[at + 1] = right;
            comingPeak = MathF.Max(comingPeak, MathF.Max(MathF.Abs(left), MathF.Abs(right)));
            gain += gainStep;
            at += 2;
            if (at == coming.Length)
                TakeNextBlock();
        }
    }

    /// <summary>
    /// Calculates the volume at the end of the block. It must be low enough for this block and the next one, which begins with
    /// it.
    /// </summary>
    private void TakeNextBlock()
    {
        (playing, next, coming) = (next, coming, playing);
        var loudest = MathF.Max(nextPeak, comingPeak);
        var end = MathF.Min(gain + (1 - gain) * Recovery, loudest > Ceiling ? Ceiling / loudest : 1);
        gainStep = (end - gain) / Frames;
        nextPeak = comingPeak;
        comingPeak = 0;
        at = 0;
    }
}
