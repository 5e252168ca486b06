/*
 * Turns a statistic's values before and after an upgrade into display texts. The factory methods
 * choose the unit and rounding, and the private constructor adds the localization key. Numbers are
 * formatted at creation, so an existing row keeps its number format when the language changes.
 */
namespace Gloamcraft.Battle;

/// <summary>One row of a card's statistics: the current value and the change at the next level.</summary>
public sealed class LevelUpDiff
{
    public LevelUpDiffKey Key;
    public string LocalizationKey;

    /// <summary>The stat before the upgrade.</summary>
    public string OldValue;

    /// <summary>The change, or an empty text if there is none.</summary>
    public string DiffValue;

    private LevelUpDiff(LevelUpDiffKey key, string oldValue, string diffValue)
    {
        Key = key;
        LocalizationKey = key.ToLocalizationKey();
        OldValue = oldValue;
        DiffValue = diffValue;
    }

    public static LevelUpDiff Int(LevelUpDiffKey key, NFloat before, NFloat after) =>
        Whole(key, before, after, MathNFloat.RoundToInt(before), MathNFloat.RoundToInt(after), "");

    public static LevelUpDiff Percents(LevelUpDiffKey key, NFloat before, NFloat after) =>
        Whole(key, before, after, ToPercent(before), ToPercent(after), "%");

    /// <summary>
    /// Compares the unrounded values, so a change too small for two decimals still gives a text,
    /// "+0.00s".
    /// </summary>
    public static LevelUpDiff Seconds(LevelUpDiffKey key, NFloat before, NFloat after) =>
        new(key, Decimals(before) + "s", before == after ? "" : Signed(after - before) + "s");

    public static LevelUpDiff Float(LevelUpDiffKey key, NFloat before, NFloat after) =>
        new(key, Decimals(before), Signed(after - before));

    public static LevelUpDiff DescriptionStat(LevelUpDiffKey key, string text) => new(key, text, "");

    /// <summary>
    /// The change is the difference of the rounded numbers, so it matches the two displayed values:
    /// 1.4 to 1.6 shows 1 and "+1". A decrease gets its minus sign from the number format.
    /// </summary>
    private static LevelUpDiff Whole(LevelUpDiffKey key, NFloat before, NFloat after, int from, int to, string unit) =>
        new(key, Text(from) + unit, before == after ? "" : (to < from ? "" : "+") + Text(to - from) + unit);

    /// <summary>
    /// Halves round to the even number: a share of 0.125 becomes 12.5 and then 12.
    /// </summary>
    private static int ToPercent(NFloat share) => (int)MathF.Round((float)share * 100, MidpointRounding.ToEven);

    private static string Signed(NFloat change) => (change < NFloat.Zero ? "" : "+") + Decimals(change);

    private static string Decimals(NFloat value) => ((float)value).ToString("0.00", BattleTexts.Numbers);

    private static string Text(int value) => value.ToString("N0", BattleTexts.Numbers);
}
