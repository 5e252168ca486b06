using System.Linq;
using System.Runtime.CompilerServices;
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>A card's stats at one level, each with what the next step adds.</summary>
public sealed class SpellUpgradeDiff
{
    /// <summary>A card has one record for each level, so what was worked out from it goes when newer records come.</summary>
    private static readonly ConditionalWeakTable<SpellSettings, SpellUpgradeDiff> Cache = [];

    /// <summary>Some stats are words.</summary>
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

    /// <summary>One line for each stat.</summary>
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
