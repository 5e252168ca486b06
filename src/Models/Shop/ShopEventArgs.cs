using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

public class BuySpellOfferEventArgs(IEventDispatcher target, BuyStatus status, SpellOfferInfo offer)
    : EventArgs(target, true, true)
{
    public BuyStatus BuyStatus => status;
    public SpellOfferInfo SpellOfferInfo => offer;
}

/// <summary>The store's last word on a purchase. Only a pack of gems that was bought is named.</summary>
public class BuyGemsOfferEventArgs(IEventDispatcher target, bool success, TokenOffer? offer) : EventArgs(target, true, true)
{
    public bool SuccessBuy => success;
    public TokenOffer? TokenOffer => offer;
}

/// <summary>What a deal held. Whoever shows it hands the cards to the player, and moves the deal on.</summary>
public class SpecialOfferBoughtEvent(IEventDispatcher target, PaymentRewards rewards) : EventArgs(target, true, true)
{
    public PaymentRewards PaymentRewards => rewards;

    /// <summary>Also those in its chest.</summary>
    public List<Reward> AllRewards { get; } = [.. rewards.rewards, .. rewards.chestRewards?.contents ?? []];
}
