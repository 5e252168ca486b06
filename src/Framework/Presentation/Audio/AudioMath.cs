/*
 * Offers exact formulas and faster table versions of the same conversions. The tables are filled
 * from the formulas or by repeated multiplication when the class is initialized, and LookUp
 * interpolates between neighbouring entries. Table lengths, steps and boundaries depend on each
 * other, so they must be changed together.
 */
namespace Gloamcraft.Framework;

/// <summary>Converts between decibels, linear gain and semitones. The methods that begin with Get use lookup tables.</summary>
public static class AudioMath
{
    public const float DecibelStep = 0.0005f;
    public const float PercentageStep = 0.0005f;
    public const int DecibelsLowerBoundary = -50;
    public const int DecibelsUpperBoundary = 0;
    public const int LowerNumberOfSemitones = -36;
    public const int UpperNumberOfSemitones = 36;
    public const float SemitoneShiftModifier = 1.0594631f;

    /// <summary>
    /// The gain of one step down, 10^(-0.0005 / 20). It must change with DecibelStep.
    /// </summary>
    private const float DecibelStepGain = 0.9999424f;

    private static readonly float[] DecibelPercentages = BuildDecibelPercentages();
    private static readonly float[] SemitonePercentages = BuildSemitonePercentages();
    private static readonly float[] PercentageDecibels = BuildPercentageDecibels();

    public static float DecibelToPercentage(float decibels) => MathF.Pow(10, decibels / 20);

    public static float PercentageToDecibels(float percentage) => 20 * MathF.Log10(percentage);

    public static float SemitonesToPercentage(float semitones) => MathF.Pow(SemitoneShiftModifier, semitones);

    public static float GetPercentageFromDecibels(float decibels)
    {
        // The lower boundary itself counts as silence, although the formula gives about 0.0032 at
        // -50 dB.
        if (decibels <= DecibelsLowerBoundary)
            return 0;
        if (decibels >= DecibelsUpperBoundary)
            return 1;
        // For -6 dB the index is 6 / 0.0005 = 12000, where the gain is about 0.5.
        return LookUp(DecibelPercentages, -decibels / DecibelStep);
    }

    public static float GetDecibelsFromPercentage(float percentage)
    {
        if (percentage < 0)
            return DecibelsLowerBoundary;
        if (percentage > 1)
            return DecibelsUpperBoundary;
        var decibels = LookUp(PercentageDecibels, percentage / PercentageStep);
        // Entry 0 is minus infinity, the logarithm of 0. Interpolating from it gives NaN, so both
        // cases end here as -50.
        return float.IsFinite(decibels) ? decibels : DecibelsLowerBoundary;
    }

    /// <summary>
    /// Subtracting -36 moves the range to indexes 0 to 72: 12 semitones read entry 48, a gain of
    /// about 2.
    /// </summary>
    public static float GetPercentageFromSemitones(float semitones) =>
        LookUp(
            SemitonePercentages, Math.Clamp(semitones, LowerNumberOfSemitones, UpperNumberOfSemitones) - LowerNumberOfSemitones);

    private static float LookUp(float[] table, float index)
    {
        var low = (int)MathF.Floor(index);
        var high = Math.Min((int)MathF.Ceiling(index), table.Length - 1);
        // A whole index or the last entry needs no interpolation. Index 2.25 gives entry 2 plus a
        // quarter of the difference to entry 3.
        return low >= high ? table[high] : table[low] + (table[high] - table[low]) * (index - low);
    }

    private static float[] BuildDecibelPercentages()
    {
        var table = new float[100001];
        table[0] = 1;
        for (var i = 1; i < table.Length; i++)
            table[i] = table[i - 1] * DecibelStepGain;
        return table;
    }

    private static float[] BuildSemitonePercentages()
    {
        var table = new float[UpperNumberOfSemitones - LowerNumberOfSemitones + 1];
        for (var i = 0; i < table.Length; i++)
            table[i] = SemitonesToPercentage(i + LowerNumberOfSemitones);
        return table;
    }

    private static float[] BuildPercentageDecibels()
    {
        var table = new float[2001];
        for (var i = 0; i < table.Length; i++)
            table[i] = PercentageToDecibels(i * PercentageStep);
        return table;
    }
}
