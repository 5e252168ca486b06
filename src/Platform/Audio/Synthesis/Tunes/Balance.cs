namespace Gloamcraft.Platform;

/// <summary>
/// Compares the loudness of each part of a tune with that of the whole tune, to find parts that can't be heard.
/// </summary>
public sealed class Balance(Score score)
{
    private readonly double whole = LoudnessOf(score, score.Parts);

    /// <summary>Returns the difference in LU. Only the time in which the part plays is measured.</summary>
    public double Of(TunePart part) => LoudnessOf(score, score.Parts.FindAll(entry => entry.Part == part)) - whole;

    private static double LoudnessOf(Score score, List<(TunePart Part, List<TuneNote> Notes)> parts)
    {
        var mix = new float[(int)(score.Seconds * SoundRenderer.SampleRate) * 2];
        new TuneRenderer(mix, score).Play(parts);
        return Loudness.Of(mix, SoundRenderer.SampleRate);
    }
}
