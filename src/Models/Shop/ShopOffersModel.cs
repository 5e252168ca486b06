using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>The special offers that the server has pushed. They are removed when they expire.</summary>
public class ShopOffersModel : BaseWizardModel<ShopOffersModel>
{
    public static readonly EventType OffersUpdated = EventManager.CreateEventType();

    /// <summary>Its arguments are a <see cref="SpecialOfferBoughtEvent"/>.</summary>
    public static readonly EventType SpecialOfferBought = EventManager.CreateEventType();
    public static readonly EventType OffersSeen = EventManager.CreateEventType();
    public static readonly EventType BuyingFailed = EventManager.CreateEventType();

    /// <summary>The deals whose purchase the server has not answered yet.</summary>
    private readonly HashSet<long> dealsBeingBought = [];

    private List<SpecialOfferWrapper> offers = [];

    public bool HasNewOffers => offers.Exists(offer => offer is { IsAvailable: true, IsNew: true });

    /// <summary>Returns only the available offers.</summary>
    public List<SpecialOfferWrapper> GetOffers() => offers.FindAll(offer => offer.IsAvailable);

    public SpecialOfferWrapper? GetOfferByDealId(long dealId) => offers.Find(offer => offer.DealId == dealId);

    public SpecialOfferWrapper? GetOfferByProductId(string productId) => offers.Find(offer => offer.ProductId == productId);

    public override void Subscribe()
    {
        Handlers.PaymentOfferBroadcast.Subscribe(OnOffers);
        Handlers.PaymenOfferBoughtBroadcast.Subscribe(OnDelivery);
    }

    public override void Unsubscribe()
    {
        Handlers.PaymentOfferBroadcast.Unsubscribe(OnOffers);
        Handlers.PaymenOfferBoughtBroadcast.Unsubscribe(OnDelivery);
    }

    public override void OnTick()
    {
        if (offers.RemoveAll(static offer => offer.IsExpired) > 0)
            Dispatch(OffersUpdated);
    }

    public override void Clear()
    {
        base.Clear();
        offers = [];
        dealsBeingBought.Clear();
    }

    /// <summary>Includes all later deals in the chains of the offers. Returns whether any offer was new.</summary>
    public bool MarkAllAsSeen()
    {
        if (!HasNewOffers)
            return false;
        UserPlayerPrefs.SpecialOffersSeen.SetLong(GetOffers().Max(offer => offer.LastDealId));
        Dispatch(OffersSeen);
        return true;
    }

    /// <summary>
    /// On success <see cref="SpecialOfferBought"/> is raised once the server has pushed the contents. If the deal is already
    /// being bought, nothing more is sent, because the server sells it only once.
    /// </summary>
    public void Purchase(SpecialOfferWrapper offer)
    {
        if (offer is { ShouldBuyForRealMoney: true, MyTokenOffer: { } product })
            PaymentManagerZl.Instance.Purchase(product, offer.DealId);
        else if (offer.Price is { IsForRealMoney: false } price)
            Buy(offer.DealId, price);
        else
            OnRefused();
    }

    /// <summary>Advances the offer to the next deal in its chain.</summary>
    public void OnOfferBought(long dealId)
    {
        if (GetOfferByDealId(dealId) is not { } offer)
            return;
        offer.StepOn();
        Dispatch(OffersUpdated);
    }

    public void AddSpeciialOffer(SpecialOfferWrapper offer) => Replace([.. offers, offer]);

    public void RemoveAllOffers() => Replace([]);

    private void Replace(List<SpecialOfferWrapper> all)
    {
        offers = all;
        Dispatch(OffersUpdated);
    }

    private void OnOffers(int handlerCode, object? message) =>
        Replace(SpecialOfferUtil.ParseOffers((message as PaymentOffer)?.offer));

    private void OnDelivery(int handlerCode, object? message)
    {
        if (message is not PaymentRewards { dealId: > 0 } rewards)
            return;
        var bought = new SpecialOfferBoughtEvent(this, rewards);
        UserModel.Instance.AwaitReveal(bought.AllRewards);
        Dispatch(SpecialOfferBought, bought);
    }

    private void Buy(long dealId, CurrencyItemInfo price)
    {
        var money = WalletModel.Instance.GetCurrency(price.CurrencyItemType);
        if (!money.CanAfford(price.Amount, true) || !dealsBeingBought.Add(dealId))
            return;
        Handlers.BuySpecialOffer.Ask(new BuySpecialOfferRequest { dealId = dealId }, answer =>
        {
            dealsBeingBought.Remove(dealId);
            if (answer.status != SimpleStatus.Success)
                OnRefused();
        });
    }

    private void OnRefused()
    {
        Toaster.ToastLocalized("special_offer_buy_failed");
        Dispatch(BuyingFailed);
        Dispatch(OffersUpdated);
    }
}
