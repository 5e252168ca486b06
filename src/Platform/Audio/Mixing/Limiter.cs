namespace Gloamcraft.Platform;

/// <summary>
/// Holds loud moments under full scale. It hears them a moment before they are due and turns the volume down in time, so that
/// nothing is cut off. What is not too loud passes unchanged.
/// </summary>
internal sealed class Limiter
{
    private const int Frames = 64;
    private const float Ceiling = 0.9f;

    /// <summary>Of what is missing to the full volume, that much comes back with each block.</summary>
    private const float Recovery = 0.02f;

    private float[] playing = new float[Frames * 2];
    private float[] next = new float[Frames * 2];
    private float[] coming = new float[Frames * 2];
    private float nextPeak, comingPeak;
    private float gain = 1, gainStep;
    private int at;

    /// <summary>Stereo samples in, those of two blocks before out.</summary>
    public void Apply(Span<float> buffer)
    {
        for (var i = 0; i < buffer.Length; i += 2)
        {
            var (left, right) = (buffer[i], buffer[i + 1]);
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

    /// <summary>At its end the volume must suit this block and the one after it, for that is where the next one begins.</summary>
    private void TakeNextBlock()
    {
        (playing, next, coming) = (next, coming, playing);
        var loudest = MathF.Max(nextPeak, comingPeak);
        var end = MathF.Min(gain + (1 - gain) * Recovery, loudest > Ceiling ? Ceiling / loudest : 1);
        gainStep = (end - gain) / Frames;
        (nextPeak, comingPeak) = (comingPeak, 0);
        at = 0;
    }
}
