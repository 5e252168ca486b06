using System.Linq;
using System.Runtime.CompilerServices;
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>The statistics of a card at one level, with the increase by the next upgrade.</summary>
public sealed class SpellUpgradeDiff
{
    /// <summary>
    /// The key is the record of the card at that level. The entry is therefore removed when newer records replace it.
    /// </summary>
    private static readonly ConditionalWeakTable<SpellSettings, SpellUpgradeDiff> Cache = [];

    /// <summary>The cache is cleared when the language changes, because some values are texts.</summary>
    private static IVocabulary? languageOfCache;

    private SpellUpgradeDiff(SpellSettings? settings, LevelInfo level)
    {
        try
        {
            settings?.BuildDiffDescriptions(SpellTypeUtil.SpellSettings(settings.SpellType, level.Next), UpgradDiffs);
        }
        catch (Exception e)
        {
            NLog.FatalError($"The stats of {settings!.SpellType} at level {level} are incomplete", e);
        }
    }

    public List<LevelUpDiff> UpgradDiffs { get; } = [];

    /// <summary>One line per statistic.</summary>
    public string UpgradeDIffString => field ??= BuildDiffString(UpgradDiffs);

    public static SpellUpgradeDiff Get(SpellType type, LevelInfo level)
    {
        if (languageOfCache != NLocalization.Instance.CurrentLanguage)
        {
            Cache.Clear();
            languageOfCache = NLocalization.Instance.CurrentLanguage;
        }
        return SpellTypeUtil.SpellSettings(type, level) is { } settings
            ? Cache.GetValue(settings, record => new SpellUpgradeDiff(record, level))
            : new SpellUpgradeDiff(null, level);
    }

    public static string BuildDiffString(IEnumerable<LevelUpDiff>? diffs) => string.Concat((diffs ?? []).Select(diff =>
        $"{NLocalization.Get(diff.LocalizationKey)}: {diff.OldValue}{(diff.DiffValue == "" ? "" : $" ({diff.DiffValue})")}\n"));
}
