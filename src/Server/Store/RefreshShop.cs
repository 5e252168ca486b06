using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class RefreshShop()
    : PlayerOperation<RefreshShopOffersRequest, RefreshShopOffersResponse>(Handlers.RefreshSpellOffers)
{
    protected override RefreshShopOffersResponse Answer(
        RefreshShopOffersRequest request, Player player, Transaction transaction) =>
        new() { shopInfo = Shop.Show(player) };
}
