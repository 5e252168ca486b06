using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// Buys a VIP membership. Every answer includes the current membership, because the client stores it without checking the status.
/// </summary>
internal sealed class BuyVip() : PlayerOperation<BuyVipRequest, BuyVipResponse>(Handlers.BuyVipOffer)
{
    protected override BuyVipResponse Answer(BuyVipRequest request, Player player, Transaction transaction)
    {
        var packs = Shop.VipPacks(player);
        var vip = player.State.vipInfo ??= new VipInfo();
        var pack = packs.offers.Find(pack => (pack.id, pack.priceGems) == (request.id, request.expectedPrice));
        if (pack == null || !player.PayGems(pack.priceGems))
        {
            var status = pack == null ? BuyStatus.ExpiredOffer : BuyStatus.FailedBuy;
            return transaction.Refuse(new BuyVipResponse { status = status, newOffer = packs, newVipInfo = vip });
        }
        VipMembership.Prolong(player, pack);
        return new BuyVipResponse { status = BuyStatus.SuccessBuy, newVipInfo = vip };
    }
}
