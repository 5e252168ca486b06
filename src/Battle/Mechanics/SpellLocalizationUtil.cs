/*
 * Turns numbers and target sides into text for cards. The number methods differ only in precision
 * and share the format provider BattleTexts.Numbers, while AffectsStrings looks up a translated
 * text by key.
 */
namespace Gloamcraft.Battle;

/// <summary>Formats numbers and sides for card texts.</summary>
public static class SpellLocalizationUtil
{
    /// <summary>
    /// Keeps at most one decimal and drops a trailing zero, so 2.5 keeps its decimal and 3.0
    /// becomes "3".
    /// </summary>
    public static string ToDurationString(NFloat seconds) => ((float)seconds).ToString("0.#", BattleTexts.Numbers);

    /// <summary>
    /// The result has no percent sign: 0.25 gives "25".
    /// </summary>
    public static string ToPercentString(NFloat fraction) => ((float)(fraction * 100)).ToString("N0", BattleTexts.Numbers);

    public static string ToWholeString(NFloat amount) => MathNFloat.RoundToInt(amount).ToString("N0", BattleTexts.Numbers);

    /// <summary>Keeps up to four decimals.</summary>
    public static string ToAmountString(NFloat amount) => ((float)amount).ToString("#,##0.####", BattleTexts.Numbers);

    /// <summary>The names of the sides that a card affects.</summary>
    public static string AffectsStrings(SpellSettings settings)
    {
        // AffectedTargets counts only if Targets has no flag at all; the two are not merged.
        var targets = settings.Targets != 0 ? settings.Targets : settings.AffectedTargets;
        // The mask removes flags such as Neutral before matching, so a card with neither side
        // gives an empty text.
        return (targets & (SettingsTargets.YourOwn | SettingsTargets.Enemy)) switch
        {
            SettingsTargets.YourOwn | SettingsTargets.Enemy => BattleTexts.Get("card_info_popup_affected_all"),
            SettingsTargets.Enemy => BattleTexts.Get("card_info_popup_affected_Enemy"),
            SettingsTargets.YourOwn => BattleTexts.Get("card_info_popup_affected_YourOwn"),
            _ => "",
        };
    }
}
