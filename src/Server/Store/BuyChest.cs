using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Buys a chest and opens it at once. It needs no slot.</summary>
internal sealed class BuyChest() : PlayerOperation<BuyChestRequest, BuyChestResponse>(Handlers.BuyChestOffer)
{
    protected override BuyChestResponse Answer(BuyChestRequest request, Player player, Transaction transaction)
    {
        var chests = Shop.ChestOffers(player);
        var offer = chests.offers.Find(offer => offer.chestInfo!.type == request.chestType);
        if (offer == null || !Shop.Costs(offer.prices!, request.currency, request.expectedPrice))
            return transaction.Refuse(new BuyChestResponse { status = BuyStatus.ExpiredOffer, newOffer = chests });
        if (!player.Pay(offer.prices!))
            return transaction.Refuse(new BuyChestResponse { status = BuyStatus.FailedBuy, newOffer = chests });
        var answer = new BuyChestResponse { status = BuyStatus.SuccessBuy };
        answer.rewards.AddRange(player.OpenChest(offer.chestInfo!));
        return answer;
    }
}
