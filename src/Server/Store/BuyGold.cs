using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class BuyGold() : PlayerOperation<BuyGoldRequest, BuyGoldResponse>(Handlers.BuyGold)
{
    protected override BuyGoldResponse? Answer(BuyGoldRequest request, Player player, Transaction transaction)
    {
        var pack = Shop.GoldPacks(player)
            .Find(pack => (pack.GoldAmount, pack.PriceInGems) == (request.goldAmount, request.priceInGems));
        if (pack == null || !player.PayGems(pack.PriceInGems))
            return null;
        player.Grant(Rewards.Gold(pack.GoldAmount));
        return new BuyGoldResponse { status = BuyStatus.SuccessBuy };
    }
}
