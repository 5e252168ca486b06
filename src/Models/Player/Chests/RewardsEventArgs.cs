using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>What a chest or a gift held. Whoever shows it hands the cards to the player.</summary>
public class RewardsEventArgs(IEventDispatcher target, List<Reward> rewards) : EventArgs(target, true, true)
{
    public List<Reward> Rewards => rewards;
}

/// <summary>What came of buying a chest.</summary>
public class BuyChestEventArgs(IEventDispatcher target, BuyStatus status, List<Reward> rewards)
    : RewardsEventArgs(target, rewards)
{
    public BuyStatus BuyStatus => status;
}
