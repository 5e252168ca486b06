using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Pays the chest of the progress, with whatever milestone was left lying, and ends the run. The deck is kept.</summary>
internal sealed class ClaimEventChest() : EventOperation<SimpleRequest, LiveEventClaimResponse>(Handlers.ClaimLiveEvent)
{
    protected override LiveEventClaimResponse? Change(SimpleRequest request, Player player, LiveEventState run)
    {
        // The client's clock may be a little ahead; and a battle that still runs must not count for the next run.
        var server = player.Transaction.Server;
        if (!run.IsFinished(player.Now + UnixTime.ClockLeeway) || server.Battles.ActiveBattleOf(player.Id) != null)
            return null;

        server.MatchMaker.Leave(player);
        List<Reward> rewards =
            [.. OpenChest(player, run.ChestRewardFor(run.currentProgress)), .. ClaimMilestones.PayDue(player, run)];
        (run.isActive, run.hasExtraLife) = (false, false);
        (run.currentProgress, run.currentFails, run.maxClaimedMilestoneReward) = (0, 0, 0);
        LiveEvents.FollowCalendar(player);
        return ClaimMilestones.Claimed(rewards);
    }

    private static List<Reward> OpenChest(Player player, LiveEventsChestReward? promised) => promised == null
        ? []
        : player.OpenChest(new ChestInfo
        {
            type = promised.chestType,
            level = Math.Max(promised.chestLevel, player.Info.arenaLevel),
            cardCount = promised.itemsAmount,
            minGold = promised.goldAmount,
            maxGold = promised.goldAmount,
        });
}
