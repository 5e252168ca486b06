namespace Gloamcraft.Battle;

/// <summary>Information about card types.</summary>
public static class SpellTypeUtil
{
    private static readonly HashSet<int> ExistingTypes = new(Array.ConvertAll(Enum.GetValues<SpellType>(), t => (int)t));

    /// <summary>The record at the base level.</summary>
    public static SpellSettings? SpellSettings(SpellType type) => SpellSettings(type, LevelInfo.NoUpgrades);

    public static SpellSettings? SpellSettings(SpellType type, LevelInfo level) =>
        SettingsProvider.DefaultProvider.SpellSettingFor(type, level);

    public static SpellUpgradeTable? UpgradeTable(SpellType type) =>
        SettingsProvider.DefaultProvider.SpellUpgradeSettings?.GetUpgradeTable(type);

    public static int ToInt(SpellType type) => (int)type;

    public static SpellDefinition SpellDefinition(SpellType type) => SpellDefinition(type, 0, 0);

    public static SpellDefinition SpellDefinition(SpellType type, int level, int subLevel) => new(type, level, subLevel);

    public static SpellDefinition GetBaseSpellDefinition(SpellType type) => ImmutableSpellDefinition.Get(type);

    /// <summary>Always true, because every wizard may use every card.</summary>
    public static bool CanBeUsedBy(SpellType type, WizardType wizard) => true;

    public static bool ExistsInEnum(int type) => ExistingTypes.Contains(type);

    public static string ToClassName(SpellType type) => GetClassName(type.ToStringLookup());

    /// <summary>
    /// The base name of the card's class: "Divine_01_Judgment" gives "Judgment", and "Spell_Rage" gives "Rage".
    /// </summary>
    public static string GetClassName(string memberName)
    {
        if (memberName.StartsWith("SpawnUnit_", StringComparison.Ordinal))
            return "SpawnUnit";
        var parts = memberName.Split('_', 3);
        return parts[^1].Replace("_", "");
    }
}
