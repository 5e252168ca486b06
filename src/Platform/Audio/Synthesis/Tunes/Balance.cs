namespace Gloamcraft.Platform;

/// <summary>How loud each part of a tune is beside all together: a melody far below its drums is not heard.</summary>
public sealed class Balance(Score score)
{
    private readonly double whole = LoudnessOf(score, score.Parts);

    /// <summary>In LU, while the part plays.</summary>
    public double Of(TunePart part) => LoudnessOf(score, score.Parts.FindAll(entry => entry.Part == part)) - whole;

    private static double LoudnessOf(Score score, List<(TunePart Part, List<TuneNote> Notes)> parts)
    {
        var mix = new float[(int)(score.Seconds * SoundRenderer.SampleRate) * 2];
        new TuneRenderer(mix, score).Play(parts);
        return Loudness.Of(mix, SoundRenderer.SampleRate);
    }
}
