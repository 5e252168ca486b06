using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Buys a special offer for gold or gems. Offers for real money are bought through the store.</summary>
internal sealed class BuyDeal() : PlayerOperation<BuySpecialOfferRequest, SimpleResponse>(Handlers.BuySpecialOffer)
{
    protected override SimpleResponse? Answer(BuySpecialOfferRequest request, Player player, Transaction transaction)
    {
        if (Deals.Find(player, request.dealId) is not { ClientConfig.Price: { IsForRealMoney: false } price } deal
            || !(price.CurrencyItemType == CurrencyType.Soft ? player.PayGold(price.Amount) : player.PayGems(price.Amount)))
        {
            return null;
        }
        Deals.Deliver(player, deal);
        return Success;
    }
}
