using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>
/// The offers for the VIP membership and their purchase. Whether the player is a member is stored in <see cref="UserInfo"/>.
/// </summary>
public class VipModel : BaseWizardModel<VipModel>
{
    /// <summary>Raised when a purchase was refused.</summary>
    public static readonly EventType OfferListUpdated = EventManager.CreateEventType();
    public static readonly EventType OfferBought = EventManager.CreateEventType();

    /// <summary>Raised on the player's <see cref="UserInfo"/>, which forwards it to <see cref="UserModel"/>.</summary>
    public static readonly EventType VIPStateUpdate = EventManager.CreateEventType();

    private int abGroup;

    public List<VipOfferInfo> Offers { get; private set; } = [];
    public VipInfo VipInfo { get; set; } = new();

    /// <summary>-1 if no package was bought.</summary>
    public int LastPackageBoughtIndex => VipInfo.lastPackSlot;
    public bool IsVip => UserModel.Instance.UserInfo.IsVip;

    /// <summary>Negative once the membership has ended.</summary>
    public TimeSpan RemainingTimeSpan => TimeUntil(UserModel.Instance.UserInfo.VipExpiresAt);

    /// <summary>True if the membership ended within the last few days.</summary>
    public bool WasVip =>
        !IsVip && RemainingTimeSpan is { Ticks: <= 0 } left
        && -left.TotalDays < Game.Settings.VipSettings?.DaysToShowVIPInBattleEndedPopup;

    public override void Initialize(WizardLoginResponse response)
    {
        Refresh(response.shop);
        VipInfo = response.vipInfo ?? new VipInfo();
    }

    public override void Clear()
    {
        base.Clear();
        Offers = [];
        abGroup = 0;
        VipInfo = new VipInfo();
    }

    public void Refresh(ShopInfo? shop)
    {
        if (shop?.vip is { } vip)
        {
            Offers = vip.offers;
            abGroup = vip.abGroup;
        }
    }

    public bool CanBuy(VipOfferInfo offer, bool showPopup) =>
        WalletModel.Instance.HardCurrency.CanAfford(offer.priceGems, showPopup);

    public void BuyVip(VipOfferInfo offer)
    {
        if (!CanBuy(offer, false))
        {
            EngineLog.Info("Can not buy vip!");
            return;
        }
        var request = new BuyVipRequest { expectedPrice = offer.priceGems, id = offer.id, abGroup = abGroup };
        WalletModel.Instance.HardCurrency.Reserve(request.expectedPrice);
        Handlers.BuyVipOffer.Ask(request, answer =>
        {
            WalletModel.Instance.HardCurrency.RemoveFromReservation(request.expectedPrice);
            VipInfo = answer.newVipInfo ?? VipInfo;
            if (answer.status == BuyStatus.SuccessBuy)
            {
                ActivateVipOnClient(VipInfo);
                return;
            }
            Offers = answer.newOffer?.offers ?? Offers;
            Toaster.ToastLocalized(ChangeExtensions.FailureKey);
            Dispatch(OfferListUpdated);
        });
    }

    public void ActivateVipOnClient(VipInfo vipInfo)
    {
        VipInfo = vipInfo;
        UserModel.Instance.VIPBought(vipInfo);
        Dispatch(OfferBought);
    }
}
