namespace Gloamcraft.Battle;

/// <summary>
/// The assumptions that the code makes about the game's records. A record that breaks one loads without an error but causes
/// faults in battles: units do not move, phases never end, or cards have no effect.
/// </summary>
public static partial class MechanicsRules
{
    /// <summary>
    /// Calls <paramref name="report"/> for each broken rule, with the record or the part of it that breaks the rule.
    /// </summary>
    public static void Check(object value, Action<object, string> report)
    {
        switch (value)
        {
            case GeneralBattleSettings record:
                Check(record, report);
                break;
            case BattleMechanicsSettings record:
                Check(record, report);
                break;
            case CreepMechanicsSettings record:
                Check(record, report);
                break;
            case SpellSettings record:
                Check(record, report);
                break;
            case SpellUpgradeSettings record:
                Check(record, report);
                break;
            case SpellProgressMechanicsSettings record:
                Check(record, report);
                break;
            case WizardMechanicsSettings record:
                Check(record, report);
                break;
            case PracticeSettings record:
                Check(record, report);
                break;
            case LevelSettings record:
                Check(record, report);
                break;
            case ArenaSettings record:
                Check(record, report);
                break;
            case ChestSettings record:
                Check(record, report);
                break;
            case ShopSettings record:
                Check(record, report);
                break;
            case LiveEventSettings record:
                Check(record, report);
                break;
            case NewsSettings record:
                Check(record, report);
                break;
            case MatchMakingSettings record:
                Check(record, report);
                break;
        }
    }

    /// <summary>
    /// Finds a record below the root of the mechanics. A missing record is not reported here, because that is up to each
    /// rule.
    /// </summary>
    private static T? Find<T>(string path)
        where T : BaseMechanicsSettings =>
        SettingsAssetBundleUtilities.Source?.Invoke(ResourceSettingsProvider.Root + path) as T;

    private static SpellSettings? FindCard(SpellType type) => Find<SpellSettings>($"Spells/{type}SpellSettings");

    private static void Rises<T>(List<T> items, Func<T, long> value, string what, Action<object, string> report)
        where T : class
    {
        for (var i = 1; i < items.Count; i++)
        {
            if (value(items[i]) <= value(items[i - 1]))
                report(items[i], $"{what} must rise: {value(items[i])} follows {value(items[i - 1])}");
        }
    }

    /// <summary>The highest level that a player can reach, or 0 if no record defines it.</summary>
    private static int HighestLevel => Find<LevelSettings>(SettingsProvider.LevelSettingsPath)?.MaxEnabledLevel ?? 0;
}
