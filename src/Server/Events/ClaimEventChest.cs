using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Pays the chest for the progress and any unclaimed milestones, and ends the run. The deck is kept.</summary>
internal sealed class ClaimEventChest() : EventOperation<SimpleRequest, LiveEventClaimResponse>(Handlers.ClaimLiveEvent)
{
    protected override LiveEventClaimResponse? Change(SimpleRequest request, Player player, LiveEventState run)
    {
        // The client's clock may be slightly ahead. An unfinished battle would count for the next run, so the claim is refused
        // until it ends.
        var server = player.Transaction.Server;
        if (!run.IsFinished(player.Now + UnixTime.ClockLeeway) || server.Battles.ActiveBattleOf(player.Id) != null)
            return null;

        server.MatchMaker.Leave(player);
        List<Reward> rewards =
            [.. OpenChest(player, run.ChestRewardFor(run.currentProgress)), .. ClaimMilestones.PayDue(player, run)];
        run.isActive = false;
        run.hasExtraLife = false;
        run.currentProgress = 0;
        run.currentFails = 0;
        run.maxClaimedMilestoneReward = 0;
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
