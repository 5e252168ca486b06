namespace Gloamcraft.Client;

/// <summary>Shows the VIP benefits and the remaining time. Around the end of the membership it also contains a warning.</summary>
public sealed class UserDetailsVIPInfo : UserInfoRenderer, ICheckedContent
{
    private const string VipVFXPath = "UIVFX/ui_viprewardVfx{0}_prefab";
    private const string VipExtendedVFXPath = "UIVFX/ui_viprewardExpVfx{0}_prefab";
    private const int PackageSlots = 3;
    private const float SecondsBeforeClosing = 0.25f;

    [Authored] private Dimension normalDimension;
    [Authored] private Dimension extendedDimension;
    [Authored(Required = true)] private NGroup MainGroup;
    [Authored] private Dimension normalTopPadding;
    [Authored] private Dimension extendedTopPadding;
    [Authored(Required = true)] private NLocalizedLabel MembserSinceLabel;
    [Authored(Required = true)] private NGroup FlagGroup;
    [Authored] private Dimension flagDimension;
    [Authored] private Dimension flagExtendedDimension;
    [Authored(Required = true)] private NLabel ExtraGoldTitleLabel;
    [Authored(Required = true)] private NLabel ExtraGoldLabel;
    [Authored(Required = true)] private UISprite ExtraGoldSprite;
    [Authored(Required = true)] private NLabel ExtraXPTitleLabel;
    [Authored(Required = true)] private NLabel ExtraXPLabel;
    [Authored(Required = true)] private UISprite ExtraXPSprite;
    [Authored(Required = true)] private NLocalizedLabel OfferEndsInLabel;
    [Authored(Required = true)] private NGroup VipAccountExpiredGroup;
    [Authored(Required = true)] private NLocalizedLabel VipAccountExpiredLabel;
    [Authored(Required = true)] private NGroup GoToShopButton;
    [Authored] private Color expiredColor;
    [Authored] private Color normalColor;
    [Authored] private Color disabledColor;
    [Authored(Required = true)] private NComponent6D vfxHolder;

    public PlayerProfileVipVfx? VipVfx { get; private set; }

    private bool IsExtended => IsVipExpired || VipIsAboutToExpire;

    private bool EndsWithinADay => VIPExpiresTimeSpan < TimeSpan.FromDays(1);

    public void Check(Action<string> report)
    {
        for (var slot = 0; slot < PackageSlots; slot++)
        {
            foreach (var pattern in (string[])[VipVFXPath, VipExtendedVFXPath])
            {
                if (!Platform.Content.Exists(pattern.SwapPlaceholders(slot)))
                    report($"There is no crest {pattern.SwapPlaceholders(slot)}.");
            }
        }
    }

    protected override void OnStart()
    {
        base.OnStart();
        SafeSubscribe(GoToShopButton, MouseEvents.OnClick, GoToShop);
        GoToShopButton.VisibleAndEnabled = Game.Settings.EconomySettings!.VipEnabled;
        MembserSinceLabel.LocalizationMethod = MemberSinceText;
        OfferEndsInLabel.LocalizationMethod = EndsInText;
        VipAccountExpiredLabel.LocalizationMethod = WarningText;
        SafeSubscribe(Ticker.Instance, Ticker.TickEvent, RefreshOfferLabels);
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        if (User is not { } user)
            return;
        VisibleEnabledAndIncludeInLayout = user.HasVipInfo;
        if (user.HasVipInfo)
        {
            ShowBonuses(user);
            Arrange(user);
            ShowCrest();
        }

        AutofitUtil.FitToVerticalLayout(Parent);
    }

    private void ShowBonuses(UserInfo user)
    {
        ExtraGoldLabel.Label!.Text = user.ExtraVipGold.ToAmountString();
        ExtraXPLabel.Label!.Text = user.ExtraVipXP.ToAmountString();
        foreach (var label in (NLabel[])[ExtraGoldLabel, ExtraGoldTitleLabel, ExtraXPLabel, ExtraXPTitleLabel])
            label.Label!.Color = IsVipExpired ? disabledColor : normalColor;
        ExtraGoldSprite.SpriteName = ExtraXPSprite.SpriteName =
            IsVipExpired ? "ui_setings_switchBase" : "ui_vip_ppActive_goldTab";
        RefreshOfferLabels();
        MembserSinceLabel.Localize();
    }

    /// <summary>Updates the remaining time.</summary>
    private void RefreshOfferLabels()
    {
        if (User is not { HasVipInfo: true })
            return;
        OfferEndsInLabel.Label!.Color = IsVipExpired || DaysUntilVipExpires == 0 ? expiredColor : normalColor;
        OfferEndsInLabel.Localize();
        VipAccountExpiredLabel.Localize();
    }

    private void Arrange(UserInfo user)
    {
        MainGroup.ContentPaddingTop = IsExtended ? extendedTopPadding : normalTopPadding;
        VipAccountExpiredGroup.VisibleEnabledAndIncludeInLayout = IsExtended;
        MembserSinceLabel.VisibleEnabledAndIncludeInLayout = IsExtended && user.ShowVipMemberSince;
        FlagGroup.Height = IsExtended ? flagExtendedDimension : flagDimension;
        Height = IsExtended ? extendedDimension : normalDimension;
        FlagGroup.ForceResize();
        MainGroup.ForceResize();
        ForceResize();
    }

    private void ShowCrest()
    {
        if (!vfxHolder.HasContent)
        {
            var slot = Scalar.Clamp(VipModel.Instance.LastPackageBoughtIndex, 0, PackageSlots - 1);
            var pattern = IsExtended ? VipExtendedVFXPath : VipVFXPath;
            VipVfx = vfxHolder.InstantiateTemplate<PlayerProfileVipVfx>(pattern.SwapPlaceholders(slot));
        }

        if (IsVipExpired)
            VipVfx?.TurnOff(grayoutBack: true);
        else
            VipVfx?.TurnOn();
        vfxHolder.UpdateRenderQueues();
    }

    private string MemberSinceText() => NLocalization.Get(
        "user_details_tab_vip_member_since", [MemberSinceDate.Month.ToStringLookup(), MemberSinceDate.Year.ToStringLookup()]);

    private string EndsInText() =>
        DaysUntilVipExpires < 0 ? NLocalization.Get("user_details_tab_vip_expired")
        : EndsWithinADay ? TimeUtilsZl.GetRemainingTime(VIPExpiresTimeSpan)
        : NLocalization.Get("user_details_tab_vip_expires_days", [DaysUntilVipExpires.ToStringLookup()]);

    private string WarningText() =>
        !IsVip ? NLocalization.Get("user_details_tab_vip_expired_message")
        : EndsWithinADay ? NLocalization.Get("vip_player_profile_expires_in", [TimeUtilsZl.GetRemainingTime(VIPExpiresTimeSpan)])
        : NLocalization.Get("user_details_tab_vip_is_about_to_expire", [DaysUntilVipExpires.ToStringLookup()]);

    private void GoToShop()
    {
        GoToShopButton.Enabled = false;
        MainScreenActionMutex.Instance?.Release();
        // The shop opens after the popups have restored the header. Otherwise they would overwrite its layout.
        InvokeAfterSeconds(SecondsBeforeClosing, () =>
        {
            // The player may have closed the popups with the back key in the meantime.
            if (PopupManager.Instance.OpenedPopups is [var lowest, ..])
                PopupManager.Instance.ClosePopupAndAllAbove(lowest);
            MainMenuController.Instance?.NavigateToBuyVip();
        });
    }
}
