using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>Sells VIP membership. For a current member, the number of remaining days is counted up after the purchase.</summary>
public class BuyVIPPopup : GemPurchasePopup, ICheckedContent
{
    private const string ShowTrigger = "Show", ResetTrigger = "Reset";
    private const int LongOfferDays = 10;
    private const float CaptionFadeDuration = 0.4f;

    /// <summary>The frame's animation starts this many seconds before the count ends.</summary>
    private const float FrameLead = 0.4f;
    private const float ClosingDelay = 1.5f;

    [Authored(Required = true)] private NLocalizedLabel vipContainsLabel;
    [Authored(Required = true)] private NComponent6D flag;
    [Authored(Required = true)] private NLabel flagLabel;
    [Authored(Required = true)] private NGroup offerDurationGroup;
    [Authored(Required = true)] private NLocalizedLabel offerDurationLabel;
    [Authored(Required = true)] private AnimateAmountIncrease daysScalerGroup;
    [Authored(Required = true)] private StateMachine vipFrameAnimator;
    [Authored(Required = true)] private StateMachine whiteFrameAnimator;
    [Authored] private float animationDuration = 1f;
    [Authored] private float shortVipAnimationDuration = 0.5f;

    private VipOfferInfo offer = null!;

    // The state at the time when the popup was opened.
    private bool isVip;
    private TimeSpan remainingTimeSpan;

    protected override int PriceInGems => offer.priceGems;
    protected override string SoundName => "VIP";

    private static VipModel Model => VipModel.Instance;
    private NLabel DaysLabel => daysScalerGroup.AmountLabel;
    private bool ExpiresToday => remainingTimeSpan.TotalDays < 1;

    public static string FlagPath(int offerId) => $"UIVFX/VIP/ui_vipCardPopupVfx{offerId}_prefab";

    public static BuyVIPPopup Show(VipOfferInfo offer) => new MenuScope()
        .Backdrop(MainMenuController.Instance!.MyComponent, fadesAway: true).CurrenciesOnly()
        .Open<BuyVIPPopup>("UIPrefabs/VIP/BuyVIPPopup", popup => popup.Initialize(offer));

    public void Check(Action<string> report)
    {
        vipFrameAnimator.ExpectParameters(report, ResetTrigger);
        whiteFrameAnimator.ExpectParameters(report, ShowTrigger);
    }

    protected override void Buy()
    {
        SafeSubscribe(Model, VipModel.OfferBought, OnOfferBought);
        SafeSubscribe(Model, VipModel.OfferListUpdated, () => Close(forceClose: true));
        Model.BuyVip(offer);
    }

    private static int WholeDays(TimeSpan span) => (int)Math.Ceiling(span.TotalDays);

    private void Initialize(VipOfferInfo sold)
    {
        offer = sold;
        isVip = Model.IsVip;
        remainingTimeSpan = Model.RemainingTimeSpan;
        var days = offer.durationDays.ToStringLookup();
        flag.InstantiateTemplate(FlagPath(offer.id));
        flagLabel.Label!.Text = days;
        TitleLabelAsLocalizedLabel!.SetLocalizationSettings("vip_popup_title", days);
        vipContainsLabel.SetLocalizationSettings("vip_popup_contains", days);
        offerDurationGroup.Visible = isVip;
        if (ExpiresToday)
            ShowRenewalText();
        else
            ShowDays();
    }

    private void ShowRenewalText()
    {
        DaysLabel.VisibleEnabledAndIncludeInLayout = false;
        offerDurationLabel.LocalizationMethod = () =>
            NLocalization.Get("buy_vip_offer_popup_renew_with_vip", [TimeUtilsZl.GetRemainingTime(Model.RemainingTimeSpan)]);
        offerDurationGroup.ForceResize();
    }

    private void ShowDays()
    {
        DaysLabel.VisibleEnabledAndIncludeInLayout = true;
        DaysLabel.Label!.Text = WholeDays(remainingTimeSpan).ToStringLookup();
        offerDurationLabel.KeyTemplate = "days_left_as_vip_label";
        offerDurationLabel.Alpha = 1f;
        offerDurationGroup.ForceResize();
    }

    private void OnOfferBought()
    {
        if (!isVip)
            Close(forceClose: true);
        else if (ExpiresToday)
            FadeAnimator.FadeOut(offerDurationLabel, CaptionFadeDuration, callback: StartVIPExtendedAnimations);
        else
            StartVIPExtendedAnimations();
    }

    private void StartVIPExtendedAnimations()
    {
        ShowDays();
        whiteFrameAnimator.SetTrigger(ShowTrigger);
        AudioSystem.PostEvent("UI_SHOP_VIP_PURCHASE_SHINE");
        var duration = offer.durationDays < LongOfferDays ? shortVipAnimationDuration : animationDuration;
        CountDays(WholeDays(remainingTimeSpan), WholeDays(Model.RemainingTimeSpan), duration);
        InvokeAfterSeconds(duration - FrameLead, () => vipFrameAnimator.SetTrigger(ResetTrigger));
        InvokeAfterSeconds(duration - FrameLead + ClosingDelay, () => Close(forceClose: true));
    }

    private void CountDays(int from, int to, float duration)
    {
        AddAnimation01(Count, EasingFunctions.EaseOutSine, duration, callback: () =>
        {
            daysScalerGroup.AnimationDuration /= 2;
            daysScalerGroup.ScaleFactor /= 2;
        });

        void Count(float part)
        {
            var days = (int)MathF.Floor(from + (to - from) * part);
            if (days == daysScalerGroup.Amount)
                return;
            AudioSystem.PostEvent("UI_SHOP_VIP_PURCHASE_TICK");
            // The last number grows larger and for a longer time.
            if (days == to)
            {
                daysScalerGroup.AnimationDuration = duration;
                daysScalerGroup.ScaleFactor *= 2;
            }
            daysScalerGroup.Amount = days;
        }
    }
}
