using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Buys one of the day's cards. Each can be bought once.</summary>
internal sealed class BuyCard() : PlayerOperation<BuySpellOfferRequest, BuySpellOfferResponse>(Handlers.BuySpellOffer)
{
    protected override BuySpellOfferResponse Answer(BuySpellOfferRequest request, Player player, Transaction transaction)
    {
        var cards = Shop.CardOffers(player);
        // Don't refuse the transaction: the day's cards may have just been drawn, and must be saved.
        if (cards.offers.Find(offer => offer.offerId == request.offerId) is not { } offer)
            return new BuySpellOfferResponse { status = BuyStatus.ExpiredOffer, newOffer = cards };
        if (offer.bought || !Shop.Costs(offer.prices!, request.currency, request.expectedPrice) || !player.Pay(offer.prices!))
            return transaction.Refuse(new BuySpellOfferResponse { status = BuyStatus.FailedBuy, newOffer = cards });
        offer.bought = true;
        var reward = Rewards.Cards((SpellType)offer.spellType, offer.spellCount);
        player.Grant(reward);
        return new BuySpellOfferResponse { status = BuyStatus.SuccessBuy, spell = reward };
    }
}
