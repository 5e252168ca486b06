using System.Linq;

namespace Gloamcraft.Client;

/// <summary>The actions of the header's buttons and of the back key.</summary>
public sealed partial class ApplicationHeaderController
{
    private const string ProfileSound = "UI_NAV_BUTTON_PLAYERRANK_RELEASE";
    private const float HintDuration = 5;

    private static MainScreenActionMutex ActionFlag => MainScreenActionMutex.Instance!;

    /// <summary>
    /// A chest popup hides the back button and continues even if another popup opens above it, so its rewards must not be
    /// interrupted.
    /// </summary>
    private static bool IsChestAmongPopups => PopupManager.Instance.OpenedPopups
        .Any(popup => popup.OrNull()?.GetComponent<Popup>() is OrbOpeningPopup or ClaimChestPopup);

    private void SubscribeToButtons()
    {
        SafeSubscribe(GemsGroup, MouseEvents.OnPress, AudioUtil.OnPress("UI_NAV_BUTTON_CURRENCYGEM_PRESS"));
        SafeSubscribe(GemsGroup, MouseEvents.OnClick, GetGems);
        SafeSubscribe(GoldGroup, MouseEvents.OnPress, AudioUtil.OnPress("UI_NAV_BUTTON_CURRENCYGOLD_PRESS"));
        SafeSubscribe(GoldGroup, MouseEvents.OnClick, () => GoShopping(5, static menu => menu.NavigateToBuyGold()));
        SafeSubscribe(UsernameHolder, MouseEvents.OnClick, OpenProfile);
        SafeSubscribe(SettingsButton, MouseEvents.OnClick, OpenSettings);
        SafeSubscribe(BackButton, MouseEvents.OnClick, GoBack);
        var backKey = BackButtonNavigation.Instance;
        backKey.IsHandlingBackButtonClickAllowedByAnyRegisteredComponent = false;
        backKey.DisableClosingApplication = false;
        SafeSubscribe(backKey, BackButtonNavigation.BackButtonClicked, GoBack);
    }

    private void GoBack()
    {
        if (PopupManager.Instance.TopPopupAddon is not { PopupIsShown: true } popup)
            return;
        if (!BackButton.GlobalIsEnabled && !popup.CanBeClosed)
        {
            // This has the same effect as a click outside the popup: a reveal continues, and a chest that is opening ignores
            // it.
            popup.PerformDefaultAction();
            return;
        }
        GuiAudioSettings.Instance.PlaySound(GuiAudioSettings.Instance.ClosePopupPressSound);
        popup.Close(forceClose: true);
    }

    /// <summary>If no gems are sold, nothing is closed.</summary>
    private void GetGems()
    {
        if (ShopModel.Instance.HasGemsOffers)
            GoShopping(10, static menu => menu.NavigateToBuyGems());
        else if (!IsChestAmongPopups && ActionFlag.CanAcquireMutex)
            Toaster.ToastLocalized(NotEnoughGemsPopup.NoneSoldKey);
    }

    /// <param name="frames">The number of frames to wait for the popups to close.</param>
    private void GoShopping(int frames, Action<MainMenuController> navigate)
    {
        if (IsChestAmongPopups || !ActionFlag.TryAcquireMutex())
            return;
        AudioSystem.PostEvent("UI_NAV_BUTTON_CURRENCYGEM_RELEASE");
        NComponent[] popups = [.. PopupManager.Instance.OpenedPopups];
        for (var i = popups.Length - 1; i >= 0; i--)
            popups[i].OrNull()?.GetComponent<Popup>()?.Close(forceClose: true);
        MainThreadInvoker.InvokeAfterFrames(frames, () =>
        {
            if (!this.Alive())
                return;
            ActionFlag.Release();
            // A popup may have refused to close. It then keeps the header and the current screen.
            if (!PopupManager.Instance.IsAnyPopupOpened && MainMenuController.Instance is { } menu)
                navigate(menu);
        });
    }

    private void OpenProfile()
    {
        if (!ActionFlag.CanAcquireMutex)
            return;
        AudioSystem.PostEvent(ProfileSound);
        if (!IsPastTutorial)
            PointUpHint.ShowNoTitle(NLocalization.Get("player_profile_tutorial_unlock_message"), UserNameLabel!, HintDuration);
        else if (OptionalModulesSettingsZL.Instance is { EnableDebugMenu: true })
            PlayerProfilePopup.Show(scrollToReplays: false);
        else
            UserDetailsPopup.Show(UserModel.Instance.UserInfo, GuildsModel.Instance.UserGuildEffort, scrollToReplays: false);
    }

    private static void OpenSettings()
    {
        if (IsChestAmongPopups || !ActionFlag.CanAcquireMutex)
            return;
        AudioSystem.PostEvent(ProfileSound);
        SettingsPopup.Show();
    }
}
