/*
 * Offers static lookups for cards and units, and translates targets relative to a caster into
 * absolute owners. Records and upgrade tables come from SettingsProvider.DefaultProvider and can
 * be null, so callers must check them. ToOwnerMask depends only on its arguments and on the bit
 * layout of CreepOwnersMask.
 */
namespace Gloamcraft.Battle;

/// <summary>The names and text keys of cards.</summary>
public static partial class SpellTypeLookup
{
    [Shell]
    public static string ToStringLookup(SpellType type) => type.ToString();

    [Shell]
    public static string TitleKey(SpellType type) => "";

    [Shell]
    public static string DescriptionKey(SpellType type) => "";
}

public static partial class UnitTypeLookup
{
    [Shell]
    public static string ToStringLookup(UnitType type) => type.ToString();

    /// <summary>The unit's record, or none.</summary>
    public static CreepMechanicsSettings? Settings(UnitType type) => SettingsProvider.DefaultProvider.GetUnitSetting(type);
}

public static partial class SpellTypeUtil
{
    /// <summary>The record at the base level.</summary>
    public static SpellSettings? SpellSettings(SpellType type) => SpellSettings(type, LevelInfo.NoUpgrades);

    public static SpellSettings? SpellSettings(SpellType type, LevelInfo level) =>
        SettingsProvider.DefaultProvider.SpellSettingFor(type, level);

    /// <summary>
    /// Null only if the provider has no upgrade settings; a card without a record still gets the
    /// common table.
    /// </summary>
    public static SpellUpgradeTable? UpgradeTable(SpellType type) =>
        SettingsProvider.DefaultProvider.SpellUpgradeSettings?.GetUpgradeTable(type);
}

public static partial class SettingsTargetsUtil
{
    /// <summary>Any caster but the left player counts as the right side.</summary>
    public static CreepOwnersMask ToOwnerMask(SettingsTargets targets, CreepOwner caster)
    {
        // Serves as a shift distance. For a caster on the right, left bits move up by one and
        // right bits move down by one, which swaps the sides. This needs each right flag to be
        // exactly twice its left flag, so keep these pairs adjacent when changing the enum.
        var own = caster == CreepOwner.LeftPlayer ? 0 : 1;
        var mask = CreepOwnersMask.Empty;
        Add(SettingsTargets.YourOwn, (int)CreepOwnersMask.LeftPlayer << own);
        // For a caster on the right, RightPlayer >> 1 gives LeftPlayer, the enemy's side; for the
        // left player the shift is 0 and the bit stays RightPlayer.
        Add(SettingsTargets.Enemy, (int)CreepOwnersMask.RightPlayer >> own);
        // Neutral creeps belong to no side, so this bit is not shifted.
        Add(SettingsTargets.Neutral, (int)CreepOwnersMask.NonPlayingCharater);
        Add(SettingsTargets.YourOwnWizard, (int)CreepOwnersMask.LeftWizard << own);
        Add(SettingsTargets.EnemyWizard, (int)CreepOwnersMask.RightWizard >> own);
        Add(SettingsTargets.YourOwnBuildings, (int)CreepOwnersMask.LeftBuildings << own);
        Add(SettingsTargets.EnemyBuildings, (int)CreepOwnersMask.RightBuildings >> own);
        // Stays Empty if none of the seven flags above is set.
        return mask;

        // Captures targets and mask, so each call adds its bit to the same result.
        void Add(SettingsTargets target, int bit)
        {
            if ((targets & target) != 0) mask |= (CreepOwnersMask)bit;
        }
    }
}
