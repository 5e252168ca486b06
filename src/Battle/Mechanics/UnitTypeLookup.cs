using System.Collections.Concurrent;

namespace Gloamcraft.Battle;

public static class UnitTypeLookup
{
    private static readonly ConcurrentDictionary<UnitType, string> strings = new();

    public static string ToStringLookup(this UnitType type) => strings.GetOrAdd(type, static t => t.ToString());

    /// <summary>The unit's record, or none.</summary>
    public static CreepMechanicsSettings? Settings(this UnitType type) => SettingsProvider.DefaultProvider.GetUnitSetting(type);
}
