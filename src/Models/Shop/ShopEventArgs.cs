using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

public class BuySpellOfferEventArgs(IEventDispatcher target, BuyStatus status, SpellOfferInfo offer)
    : EventArgs(target, true, true)
{
    public BuyStatus BuyStatus => status;
    public SpellOfferInfo SpellOfferInfo => offer;
}

/// <summary>The final result of a purchase. The offer is set only if a pack of gems was bought.</summary>
public class BuyGemsOfferEventArgs(IEventDispatcher target, bool success, TokenOffer? offer) : EventArgs(target, true, true)
{
    public bool SuccessBuy => success;
    public TokenOffer? TokenOffer => offer;
}

/// <summary>
/// The contents of a special offer. The screen that shows them adds the cards to the collection and advances the offer.
/// </summary>
public class SpecialOfferBoughtEvent(IEventDispatcher target, PaymentRewards rewards) : EventArgs(target, true, true)
{
    public PaymentRewards PaymentRewards => rewards;

    /// <summary>Includes the rewards in its chest.</summary>
    public List<Reward> AllRewards { get; } = [.. rewards.rewards, .. rewards.chestRewards?.contents ?? []];
}
