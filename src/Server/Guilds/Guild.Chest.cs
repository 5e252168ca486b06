using Gloamcraft.Protocol;
using GuildSettings = Gloamcraft.Battle.GuildSettings;

namespace Gloamcraft.Server;

/// <summary>The guild's chest: one a week, teased on Thursday and filled from Friday to Sunday.</summary>
internal sealed partial class Guild
{
    private const long TeasedAfter = 3 * UnixTime.Day, BeginsAfter = 4 * UnixTime.Day;

    public ClanChestInfo Chest => stored.Chest;

    /// <summary>Each is one point of that member. Whether the chest runs is the caller's to know.</summary>
    public void AddChestPoints(params IEnumerable<long> memberIds)
    {
        foreach (var id in memberIds)
        {
            var contributor = Chest.Enlist(id);
            (contributor.amount, contributor.lastContributedTimestamp) = (contributor.amount + 1, Now);
            Chest.battleCurrency++;
        }
        Chest.level = Rules.GetLevelForBattleCurrency(Chest.battleCurrency);
        if (Chest.level > 0)
        {
            var promise = Chests.Describe(transaction.Mechanics, GuildSettings.ChestTypeOfLevel(Chest.level), 0);
            (Chest.cards, Chest.guaranteedRares, Chest.guaranteedEpics) =
                (promise.cardCount, promise.minimumRares, promise.minimumEpics);
        }
        Announce(ChatMessageType.ChestUpdateMessage, Chest);
    }

    /// <summary>A chest that has ended becomes the one to claim, and the next takes its place.</summary>
    public void TurnChest()
    {
        if (Now < Chest.endTime)
            return;
        (Info.lastChestInfo, stored.Chest) = (Chest, NextChest());
        Announce(ChatMessageType.ClanUpdateMessage, Info);
        Announce(ChatMessageType.ChestUpdateMessage, Chest);
    }

    /// <summary>Null for who has nothing to claim.</summary>
    public List<Reward>? ClaimChest(Player player)
    {
        TurnChest();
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
