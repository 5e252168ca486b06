/*
 * Checks a live event, whose path runs from 0 to MaxProgress wins, with a chest at each number of
 * wins and milestones along the way.
 */
using System.Linq;
using static Gloamcraft.Protocol.LiveEventsMilestoneReward;

namespace Gloamcraft.Battle;

public static partial class MechanicsRules
{
    private static void Check(LiveEventSettings record, Action<object, string> report)
    {
        if (record.MaxProgress < 1 || record.MaxFails < 1)
            report(record, "an event has wins and lives");
        // Zero wins earn a chest too, so a MaxProgress of 12 needs 13 rewards.
        if (record.Rewards.Count != record.MaxProgress + 1)
            report(record, "an event has a chest for each number of wins, from none to all");
        foreach (var reward in record.Rewards.Where(reward => reward.Gold < 1 || reward.GemsForExtraLife < 1))
            report(reward, "a chest holds gold, and another life has a price");
        // Two milestones at the same number of wins are reported, as the targets must rise
        // strictly.
        Rises(record.MilestoneRewards, milestone => milestone.TargetProgress, "the wins of milestones", report);
        foreach (var milestone in record.MilestoneRewards)
        {
            // A milestone at MaxProgress itself is allowed.
            if (milestone.TargetProgress < 1 || milestone.TargetProgress > record.MaxProgress)
                report(milestone, "a milestone lies on the path");
            if (milestone.RewardType == MilestoneRewardType.UndefinedRewardType || milestone.Amount < 1)
                report(milestone, "a milestone has a kind of reward and an amount");
        }
    }
}
