namespace Gloamcraft.Platform;

/// <summary>
/// Finds clicks, which are caused by cut sounds. They are single steps that are much larger than those around them.
/// </summary>
public static class Clicks
{
    private const float Audible = 0.03f;
    private const float Outstanding = 4;
    private const int Neighbours = 24;

    /// <summary>Returns the frames with a click.</summary>
    public static IReadOnlyList<int> In(ReadOnlySpan<float> samples)
    {
        var found = new List<int>();
        for (var i = 2; i < samples.Length; i++)
        {
            var step = Step(samples, i);
            if (step < Audible || (found.Count > 0 && i / 2 - found[^1] < Neighbours))
                continue;
            var around = 0f;
            for (var n = 1; n <= Neighbours; n++)
                around = MathF.Max(around, MathF.Max(Step(samples, i - n * 2), Step(samples, i + n * 2)));
            if (step > around * Outstanding)
                found.Add(i / 2);
        }

        return found;
    }

    /// <summary>Returns the difference from the previous sample of the same channel.</summary>
    private static float Step(ReadOnlySpan<float> samples, int i) =>
        i < 2 || i >= samples.Length ? 0 : MathF.Abs(samples[i] - samples[i - 2]);
}
