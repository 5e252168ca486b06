using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Describes chests and opens them.</summary>
internal static class Chests
{
    private const int GoldSpreadPercent = 20;

    /// <summary>Describes a closed chest of the arena. It is in no slot yet.</summary>
    public static ChestInfo Describe(SettingsProvider mechanics, ChestType type, int arena)
    {
        var contents = ContentsOf(mechanics, type);
        var factor = FactorOf(type, arena);
        var gold = contents.GoldLevelMultiplier * factor;
        // The guild's page promises an exact amount.
        var spread = IsGuildChest(type) ? 0 : gold * GoldSpreadPercent / 100;
        return new ChestInfo
        {
            type = type,
            level = arena,
            state = ChestInfo.ChestState.ClosedChest,
            cardCount = contents.NumberOfCardsLevelMultiplier * factor,
            minimumRares = contents.MinRareSlots,
            minimumEpics = contents.MinEpicSlots,
            minGold = gold - spread,
            maxGold = gold + spread,
        };
    }

    /// <summary>Draws the contents of a chest of the player's arena, and grants them.</summary>
    public static List<Reward> OpenChest(this Player player, ChestType type) =>
        player.OpenChest(Describe(player.Transaction.Mechanics, type, player.Info.arenaLevel));

    /// <summary>Draws the contents of the described chest, and grants them. The player's slots don't change.</summary>
    public static List<Reward> OpenChest(this Player player, ChestInfo chest) =>
        player.Grant(new ChestRoll(player, chest, ContentsOf(player.Transaction.Mechanics, chest.type)).Roll());

    public static bool IsGuildChest(ChestType type) => type is >= ChestType.GuildChestLvl1 and <= ChestType.GuildChestLvl10;

    /// <summary>The contents grow with the arena, except for guild chests, which are the same for all members.</summary>
    public static int FactorOf(ChestType type, int arena) => IsGuildChest(type) ? 1 : Math.Max(1, arena);

    /// <summary>Types without a record use a record's default values. Their descriptions are written in code.</summary>
    private static ChestContentSettings ContentsOf(SettingsProvider mechanics, ChestType type) =>
        mechanics.GetChestContentSettings(type) ?? new SilverChestSettings();
}
