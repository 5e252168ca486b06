using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>The contents of a chest or a gift. The screen that shows them adds the cards to the collection.</summary>
public class RewardsEventArgs(IEventDispatcher target, List<Reward> rewards) : EventArgs(target, true, true)
{
    public List<Reward> Rewards => rewards;
}

/// <summary>The result of buying a chest.</summary>
public class BuyChestEventArgs(IEventDispatcher target, BuyStatus status, List<Reward> rewards)
    : RewardsEventArgs(target, rewards)
{
    public BuyStatus BuyStatus => status;
}
