namespace Gloamcraft.Battle;

public static class UnitTypeLookup
{
    public static string ToStringLookup(this UnitType type) => EnumUtil.NameOf(type);

    /// <summary>The unit's record, or none.</summary>
    public static CreepMechanicsSettings? Settings(this UnitType type) => SettingsProvider.DefaultProvider.GetUnitSetting(type);
}
