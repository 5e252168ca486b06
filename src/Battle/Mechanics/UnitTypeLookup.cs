namespace Gloamcraft.Battle;

public static class UnitTypeLookup
{
    public static string ToStringLookup(this UnitType type) => EnumUtil.NameOf(type);

    /// <summary>The settings of the unit, or null.</summary>
    public static CreepMechanicsSettings? Settings(this UnitType type) => SettingsProvider.DefaultProvider.GetUnitSetting(type);
}
