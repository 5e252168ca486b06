using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Server;

/// <summary>The cards that players can own.</summary>
internal static class Cards
{
    private static readonly SpellType[] Types = Enum.GetValues<SpellType>().Distinct().ToArray();

    public static List<SpellSettings> Obtainable(SettingsProvider mechanics, int arena = int.MaxValue) =>
    [
        .. Types.Select(type => mechanics.SpellSettingFor(type, LevelInfo.NoUpgrades)).OfType<SpellSettings>()
            .Where(card => card.AvailableToUser && card.AvailableFromLevel <= arena),
    ];
}
