using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>What a chest promises, and what comes out of it.</summary>
internal static class Chests
{
    private const int GoldSpreadPercent = 20;

    /// <summary>A closed chest of an arena, in no slot.</summary>
    public static ChestInfo Describe(SettingsProvider mechanics, ChestType type, int arena)
    {
        var contents = ContentsOf(mechanics, type);
        var factor = FactorOf(type, arena);
        var gold = contents.GoldLevelMultiplier * factor;
        return new ChestInfo
        {
            type = type,
            level = arena,
            state = ChestInfo.ChestState.ClosedChest,
            cardCount = contents.NumberOfCardsLevelMultiplier * factor,
            minimumRares = contents.MinRareSlots,
            minimumEpics = contents.MinEpicSlots,
            minGold = gold - gold * GoldSpreadPercent / 100,
            maxGold = gold + gold * GoldSpreadPercent / 100,
        };
    }

    /// <summary>Rolls a chest of the player's arena and grants what it holds.</summary>
    public static List<Reward> OpenChest(this Player player, ChestType type) =>
        player.OpenChest(Describe(player.Transaction.Mechanics, type, player.Info.arenaLevel));

    /// <summary>Rolls a chest by what it promises and grants what it holds. It takes no chest out of a slot.</summary>
    public static List<Reward> OpenChest(this Player player, ChestInfo chest) =>
        player.Grant(new ChestRoll(player, chest, ContentsOf(player.Transaction.Mechanics, chest.type)).Roll());

    public static bool IsGuildChest(ChestType type) => type is >= ChestType.GuildChestLvl1 and <= ChestType.GuildChestLvl10;

    /// <summary>A guild's chest is the same for all members.</summary>
    public static int FactorOf(ChestType type, int arena) => IsGuildChest(type) ? 1 : Math.Max(1, arena);

    /// <summary>A type without a record promises nothing by itself: its chests are described by hand.</summary>
    private static ChestContentSettings ContentsOf(SettingsProvider mechanics, ChestType type) =>
        mechanics.GetChestContentSettings(type) ?? new SilverChestSettings();
}
