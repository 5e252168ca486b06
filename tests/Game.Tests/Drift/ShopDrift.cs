using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Game.Tests;

/// <summary>Actions for the shop, special offers, the store and the mail.</summary>
internal sealed class ShopDrift : DriftArea
{
    private readonly HashSet<string?> gemsTaken = [];

    private static ShopModel Shop => ShopModel.Instance;
    private static ShopOffersModel Deals => ShopOffersModel.Instance;

    private static IEnumerable<MailWrapper> Feed =>
        new[] { Mail.ChannelInbox, Mail.ChannelCommunityNews }.SelectMany(MailModel.Instance.GetMessages);

    private static IEnumerable<SpecialOfferWrapper> OpenDeals => Deals.GetOffers().Where(deal => !deal.IsBought);

    [DriftAction(3)]
    public bool BuyCard()
    {
        Run.AwaitServer();
        if (OneOf(Shop.SpellOfferInfos.Where(offer => !offer.bought && Shop.CanAffordSpellOffer(offer, false))) is not { } offer)
            return false;
        var answer = Run.Await<BuySpellOfferEventArgs>(Shop, ShopModel.BoughtSpellOffer, () => Shop.BuySpellOffer(offer));
        Assert.Equal(BuyStatus.SuccessBuy, answer.BuyStatus);
        return true;
    }

    [DriftAction]
    public bool BuyChest()
    {
        if (OneOf(Shop.GetChestOffers().Where(offer => Shop.CanAffordToBuyChest(offer, false))) is not { } offer)
            return false;
        Run.Collect(Shop, ShopModel.OnBuyChestResponse, () => Shop.BuyChestOffer(offer));
        return true;
    }

    [DriftAction]
    public bool BuyGold()
    {
        if (OneOf(
            Shop.GetGoldOffers().Where(pack => WalletModel.Instance.HardCurrency.CanAfford(pack.PriceInGems))) is not { } pack)
        {
            return false;
        }
        Run.Await<EventArgs>(Shop, ShopModel.BoughtGoldOffer, () => Shop.BuyGoldOffer(pack));
        return true;
    }

    [DriftAction]
    public bool BuyVip()
    {
        var vip = VipModel.Instance;
        if (vip.RemainingTimeSpan.TotalDays > 1 || !vip.CanBuy(vip.Offers[0], false))
            return false;
        Run.Await<EventArgs>(vip, VipModel.OfferBought, () => vip.BuyVip(vip.Offers[0]));
        return true;
    }

    /// <summary>The last steps are usually done by the shop's screen.</summary>
    [DriftAction]
    public bool BuyDeal()
    {
        if (OneOf(OpenDeals.Where(deal => WalletModel.Instance.HardCurrency.CanAfford(deal.Price!.Amount))) is not { } deal)
            return false;
        var delivery = Run.Await<SpecialOfferBoughtEvent>(Deals, ShopOffersModel.SpecialOfferBought, () => Deals.Purchase(deal))
            .PaymentRewards;
        UserModel.Instance.GiveCardRewards(delivery.chestRewards!.contents);
        Deals.OnOfferBought(delivery.dealId);
        return true;
    }

    /// <summary>Buys each pack once, because free packs become available again only after some days.</summary>
    [DriftAction]
    public bool BuyGems()
    {
        if (Shop.GetGemsOffers().Find(offer => gemsTaken.Add(offer.ProductId)) is not { } pack)
            return false;
        var gems = WalletModel.Instance.HardCurrency.Amount;
        Shop.BuyTokenOffer(pack);
        Run.Play.Until(() => WalletModel.Instance.HardCurrency.Amount == gems + pack.Amount, "the gems");
        return true;
    }

    [DriftAction]
    public bool ReadMail() => OneOf(Feed)?.SetStatusRead(false) ?? false;
}
