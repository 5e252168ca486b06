/*
 * Pays milestones by comparing the run's progress with the progress up to which they were already
 * claimed. PayDue selects and grants them, and Claimed turns the rewards into an answer.
 * ClaimEventChest uses both methods too, when it closes a run.
 */
using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;
using static Gloamcraft.Protocol.LiveEventsMilestoneReward;

namespace Gloamcraft.Server;

/// <summary>Pays all milestones that are reached and not yet claimed. The request does not name one.</summary>
internal sealed class ClaimMilestones() : EventOperation<SimpleRequest, LiveEventClaimResponse>(Handlers.ClaimMilestoneReward)
{
    public static List<Reward> PayDue(Player player, LiveEventState run)
    {
        // The claimed mark is a progress value, not an index. With mark 2, progress 5 and targets
        // 2, 4 and 6, only the milestone at 4 is due.
        var due = run.settings!.milestoneRewards.FindAll(milestone =>
            milestone.targetProgress > run.maxClaimedMilestoneReward && milestone.targetProgress <= run.currentProgress);
        // FindAll has already built its list, so moving the mark does not change what is due. A
        // second call at the same progress pays nothing.
        run.maxClaimedMilestoneReward = run.currentProgress;
        return [.. due.SelectMany(milestone => Pay(player, milestone))];
    }

    /// <summary>A claim without any reward is refused.</summary>
    public static LiveEventClaimResponse? Claimed(List<Reward> rewards)
    {
        var answer = new LiveEventClaimResponse { status = SimpleStatus.Success };
        answer.rewards.AddRange(rewards);
        // On null, EventOperation answers null and pushes no new state.
        return rewards.Count > 0 ? answer : null;
    }

    protected override LiveEventClaimResponse? Change(SimpleRequest request, Player player, LiveEventState run) =>
        run.isActive ? Claimed(PayDue(player, run)) : null;

    private static List<Reward> Pay(Player player, LiveEventsMilestoneReward milestone)
    {
        var amount = milestone.rewardAmount;
        // A chest is rolled for the player's current arena and can yield several rewards, hence
        // the list. An unknown type yields none.
        return milestone.rewardType switch
        {
            MilestoneRewardType.Currency =>
                player.Grant(milestone.currencyType == CurrencyType.Hard ? Rewards.Gems(amount) : Rewards.Gold(amount)),
            MilestoneRewardType.Chest => player.OpenChest(milestone.chestType),
            MilestoneRewardType.CardByRarity => player.Grant(Rewards.Cards(Draw(player, milestone.cardRarity), amount)),
            MilestoneRewardType.SpecificCard => player.Grant(Rewards.Cards((SpellType)milestone.specificSpell, amount)),
            _ => [],
        };
    }

    /// <summary>If the player's arena has no card of the promised rarity, one of a later arena is drawn.</summary>
    private static SpellType Draw(Player player, CardRarity rarity)
    {
        var all = Cards.Obtainable(player.Transaction.Mechanics).FindAll(card => card.Rarity == rarity);
        var near = all.FindAll(card => card.AvailableFromLevel <= player.Info.arenaLevel);
        // The fallback draws from all obtainable cards of the rarity.
        return player.Transaction.Random.OneOf(near.Count > 0 ? near : all).SpellType;
    }
}
