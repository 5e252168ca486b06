/*
 * Folds the game mechanics settings into one cached number. CalculateCode passes each non-null
 * record from SettingsToSerialize through a fresh hash writer, and Code returns the stored result,
 * computing it on first use. BattleLogicSerialization recalculates it in its constructor and
 * appends it to its dump.
 */
namespace Gloamcraft.Battle;

/// <summary>A hash of the game mechanics in use. It shows in a dump whether both peers had the same game data.</summary>
public sealed class BattleSettingsHashCode
{
    private static readonly UnitType[] Units =
        [UnitType.Melee, UnitType.Ranged, UnitType.Druid, UnitType.SkeletonSwordsman, UnitType.Abomination];

    public static readonly BattleSettingsHashCode Instance = new();

    private bool isInitialized;
    private int hashCode;

    public int Code
    {
        get
        {
            if (!isInitialized)
                CalculateCode();
            return hashCode;
        }
    }

    /// <summary>
    /// Computes the code again even if there is one. Settings that change later do not show in Code
    /// until this runs again.
    /// </summary>
    public void CalculateCode()
    {
        isInitialized = true;
        var writer = new HashCodeStreamWriterZl();
        foreach (var record in SettingsToSerialize())
        {
            if (record != null)
                writer.Write(record);
        }

        hashCode = writer.CurrentHash;
    }

    public static IEnumerable<SerializableSettings?> SettingsToSerialize()
    {
        var provider = SettingsProvider.DefaultProvider;
        foreach (var type in Enum.GetValues<SpellType>())
        {
            // Spells that are not available to the user are left out, so a difference in them does
            // not change the code.
            if (type != 0 && SpellTypeUtil.SpellSettings(type) is { AvailableToUser: true } spell)
                yield return spell;
        }

        foreach (var unit in Units)
            yield return provider.GetUnitSetting(unit);
        yield return provider.GeneralBattleSettings;
        yield return provider.WizardMechanicsSettings;
        yield return provider.LoadBattleSettings<BattleMechanicsSettings>("DefaultBattleSettings");
    }
}
