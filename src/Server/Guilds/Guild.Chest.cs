using Gloamcraft.Protocol;
using GuildSettings = Gloamcraft.Battle.GuildSettings;

namespace Gloamcraft.Server;

/// <summary>The guild's weekly chest. It is announced on Thursday and collects points from Friday to Sunday.</summary>
internal sealed partial class Guild
{
    private const long TeasedAfter = 3 * UnixTime.Day, BeginsAfter = 4 * UnixTime.Day;

    public ClanChestInfo Chest => stored.Chest;

    /// <summary>
    /// Adds one point for each id, by the member with that id. The caller checks whether the chest collects points now.
    /// </summary>
    public void AddChestPoints(params IEnumerable<long> memberIds)
    {
        foreach (var id in memberIds)
        {
            var contributor = Chest.Enlist(id);
            contributor.amount++;
            contributor.lastContributedTimestamp = Now;
            Chest.battleCurrency++;
        }
        Chest.level = Rules.GetLevelForBattleCurrency(Chest.battleCurrency);
        if (Chest.level > 0)
        {
            var promise = Chests.Describe(transaction.Mechanics, GuildSettings.ChestTypeOfLevel(Chest.level), 0);
            Chest.cards = promise.cardCount;
            Chest.guaranteedRares = promise.minimumRares;
            Chest.guaranteedEpics = promise.minimumEpics;
        }
        Announce(ChatMessageType.ChestUpdateMessage, Chest);
    }

    /// <summary>If the chest has ended, it becomes the one that members can claim, and next week's chest replaces it.</summary>
    public void BeginNextChestIfDue()
    {
        if (Now < Chest.endTime)
            return;
        Info.lastChestInfo = Chest;
        stored.Chest = NextChest();
        Announce(ChatMessageType.ClanUpdateMessage, Info);
        Announce(ChatMessageType.ChestUpdateMessage, Chest);
    }

    /// <summary>Returns null if the player has nothing to claim.</summary>
    public List<Reward>? ClaimChest(Player player)
    {
        BeginNextChestIfDue();
        if (Info.lastChestInfo is not { } chest || !Rules.CanClaimChest(chest, MemberWith(player.Id)!))
            return null;
        chest.Enlist(player.Id).claimedChest = true;
        Announce(ChatMessageType.ClanUpdateMessage, Info);
        return player.OpenChest(GuildSettings.ChestTypeOfLevel(Rules.GetLevelForBattleCurrency(chest.battleCurrency)));
    }

    private ClanChestInfo NextChest()
    {
        var monday = UnixTime.StartOfWeek(Now);
        return new() { teaseTime = monday + TeasedAfter, startTime = monday + BeginsAfter, endTime = monday + UnixTime.Week };
    }
}
