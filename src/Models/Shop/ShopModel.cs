using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>
/// The offers of the shop. It forwards the events of the store, so that screens only have to listen to this model.
/// </summary>
public partial class ShopModel : BaseWizardModel<ShopModel>
{
    public static readonly EventType BuyingSpellOffer = EventManager.CreateEventType();

    /// <summary>Raised for every response, with <see cref="BuySpellOfferEventArgs"/>.</summary>
    public static readonly EventType BoughtSpellOffer = EventManager.CreateEventType();
    public static readonly EventType BoughtGoldOffer = EventManager.CreateEventType();
    public static readonly EventType BoughtGoldFailed = EventManager.CreateEventType();
    public static readonly EventType UpdatedSpellOffers = EventManager.CreateEventType();

    /// <summary>Its arguments are <see cref="BuyChestEventArgs"/>.</summary>
    public static readonly EventType OnBuyChestResponse = EventManager.CreateEventType();
    public static readonly EventType ChestOfferUpdated = EventManager.CreateEventType();

    /// <summary>Its arguments are <see cref="BuyGemsOfferEventArgs"/>.</summary>
    public static readonly EventType TransactionEvent = EventManager.CreateEventType();

    /// <summary>Raised when the store's offers or its availability have changed.</summary>
    public static readonly EventType PaymentProviderEvent = EventManager.CreateEventType();
    public static readonly EventType NumberOfNotificationChanged = EventManager.CreateEventType();

    /// <summary>
    /// In milliseconds. New card offers are requested with this delay, so that the day has definitely ended on the server.
    /// </summary>
    private const long RefreshMargin = 1000;

    private SpellShopInfo? spellOfferInfo;
    private ChestShopInfo? chestOfferInfo;

    public List<SpellOfferInfo> SpellOfferInfos => spellOfferInfo?.offers ?? [];
    public bool FetchingNewSpells { get; private set; }

    /// <summary>The number shown on the shop's badge.</summary>
    public int NumOfNotification
    {
        get;
        set
        {
            field = value;
            Dispatch(NumberOfNotificationChanged);
        }
    }

    /// <summary>Without card offers this is always one day in the future.</summary>
    public ServerTime NextSpellOfferTime => spellOfferInfo != null
        ? spellOfferInfo.expireTimestamp + RefreshMargin
        : TimeUtils.ToEpochTimestamp(NTime.UtcNow) + TimeSpan.MillisecondsPerDay;

    public TimeSpan NextSpellOfferRemainingTime => TimeUntil(NextSpellOfferTime);
    public TimeSpan NextSpellOfferRemainingTimeSyncFree => TimeOnDeviceUntil(NextSpellOfferTime);
    public bool HasGemsOffers => GetGemsOffers().Count > 0;
    public bool ShouldFetchNewOffers => !FetchingNewSpells && NextSpellOfferRemainingTime < TimeSpan.Zero;

    private static DirectPaymentProvider? Store => PaidPremiumCurrencyModel.Instance.NativePaymentProvider;

    public List<ChestOfferInfo> GetChestOffers() => chestOfferInfo?.offers ?? [];

    public List<GoldPackage> GetGoldOffers() =>
        [.. Game.Settings.EconomySettings!.GoldPackageses.OrderBy(pack => pack.GoldAmount)];

    /// <summary>Packs that are replaced by a promotion are not included.</summary>
    public List<TokenOffer> GetGemsOffers()
    {
        var packs = PaymentManagerZl.Instance.GetTokenOffers().FindAll(offer => offer.IsGemOffer);
        return packs.FindAll(pack => pack.IsPromotion
            || !packs.Exists(other => other.IsPromotion && other.PromotionInfo!.PackageOrderToReplace == pack.Order));
    }

    public override void Initialize(WizardLoginResponse response) => RefreshAllOffers(response.shop);

    public override void Subscribe()
    {
        Store?.Subscribe(DirectPaymentProvider.TransactionStateChangedEvent, OnTransactionStateChanged);
        Store?.Subscribe(PaymentProvider.ProviderUpdatedEvent, OnProviderUpdated);
        UserModel.Instance.Subscribe(UserModel.ArenaUp, FetchNewOffers);
        UserModel.Instance.Subscribe(UserModel.ArenaDown, FetchNewOffers);
    }

    public override void OnTick()
    {
        if (ShouldFetchNewOffers)
            FetchNewOffers();
    }

    public override void Clear()
    {
        base.Clear();
        Store?.Unsubscribe(DirectPaymentProvider.TransactionStateChangedEvent, OnTransactionStateChanged);
        Store?.Unsubscribe(PaymentProvider.ProviderUpdatedEvent, OnProviderUpdated);
        FetchingNewSpells = false;
        spellOffersBeingBought.Clear();
    }

    public void FetchNewOffers()
    {
        FetchingNewSpells = true;
        Handlers.RefreshSpellOffers.Ask(new RefreshShopOffersRequest(), answer =>
        {
            RefreshAllOffers(answer.shopInfo);
            FetchingNewSpells = false;
        });
    }

    private void RefreshAllOffers(ShopInfo? shop)
    {
        if (shop == null)
            return;
        NumOfNotification = 0;
        spellOfferInfo = shop.spell;
        chestOfferInfo = shop.chest;
        if (shop.spell is { hasNewOffers: true } && !TutorialsModel.Instance.UserPlayedTutorialThisSession)
            NumOfNotification++;
        VipModel.Instance.Refresh(shop);
        Dispatch(UpdatedSpellOffers);
        Dispatch(ChestOfferUpdated);
    }

    private void OnTransactionStateChanged(EventArgs args)
    {
        if (args is not TransactionStatusChangedEventArgs { TransactionStatus: not TransactionStatus.Started } ended)
            return;
        var offer = ended.ProductId == null ? null : GetGemsOffers().Find(offer => offer.ProductId == ended.ProductId);
        Dispatch(TransactionEvent, new BuyGemsOfferEventArgs(this, ended.TransactionStatus == TransactionStatus.Success, offer));
    }

    private void OnProviderUpdated() => Dispatch(PaymentProviderEvent);
}
