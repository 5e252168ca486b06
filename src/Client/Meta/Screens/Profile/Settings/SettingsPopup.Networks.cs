using Gloamcraft.Protocol;
using ErrorType = Gloamcraft.Client.SocialNetworkModel.ErrorType;

namespace Gloamcraft.Client;

/// <summary>The buttons that tie the account to outside networks. One that this device doesn't have is hidden.</summary>
public sealed partial class SettingsPopup
{
    [Authored(Required = true)] private SettingsButtonComponent facebookButton;
    [Authored(Required = true)] private SettingsButtonComponent socilaNetworkButton;
    [Authored(Required = true)] private NComponent socilaNetworkMessage;

    private static SocialNetworkModel Networks => SocialNetworkModel.Instance;

    private static void ExplainFailedLink(SocialNetworkType network, ErrorType error)
    {
        var isFacebook = network == SocialNetworkType.FACEBOOK;
        if (error == ErrorType.ERROR_ACCOUNT_IN_USE && !isFacebook)
        {
            OfferLinkedProfile(network);
            return;
        }

        var message = error switch
        {
            ErrorType.ERROR_SERVER_RETURN_ERROR => NLocalization.Get("linking_error_server_error"),
            ErrorType.ERROR_ACCOUNT_IN_USE => NLocalization.Get("linking_error_account_in_use"),
            ErrorType.ERROR_DURING_LOGIN_TO_SN when isFacebook => NLocalization.Get("facebook_login_error"),
            ErrorType.ERROR_DURING_LOGIN_TO_SN => SNTypeUtil.ErrorLoginMessage(network),
            _ => "",
        };
        AlertPopup.Show(AlertPopupInfo.OkPopup with { Title = NLocalization.Get("linking_error_title"), Message = message });
    }

    /// <summary>Without the stored key the next login takes the account that the network is linked to.</summary>
    private static void OfferLinkedProfile(SocialNetworkType network) => AlertPopup.Show(
        AlertPopupInfo.YesNoPopup with
        {
            Title = NLocalization.Get("load_google_play_profile_title"),
            Message = SNTypeUtil.LoadProfileMessage(network),
        },
        answer =>
        {
            if (answer == PopupButtonType.Confirm)
                NavigationZL.Instance.Logout(deleteStorageKey: true, deleteKeychain: false);
        });

    private void SetUpNetworks()
    {
        SafeSubscribe(facebookButton, MouseEvents.OnPress, AudioUtil.OnPress("UI_SETTINGS_FB_CONNECT_PRESS"));
        OnClick(facebookButton, "UI_SETTINGS_FB_CONNECT_RELEASE", ToggleFacebook);
        SafeSubscribe(socilaNetworkButton, MouseEvents.OnPress, AudioUtil.OnPress("UI_SETTINGS_GAMECENTER_PRESS"));
        OnClick(socilaNetworkButton, "UI_SETTINGS_GAMECENTER_RELEASE", LinkGamesService);
        SafeSubscribe(Networks, SocialNetworkModel.OnLinkingDone, OnLinkingDone);
        facebookButton.ShowLinked(Networks.IsUserLinkedWithSocilaNetwork(SocialNetworkType.FACEBOOK));
        socilaNetworkButton.ShowLinked(Networks.IsUserLinkedWithSocilaNetwork(SocialNetworkType.GOOGLE_PLUS));

        var (hasFacebook, hasGamesService) = (Services.SocialNetwork.IsOffered, Services.GamesService.IsOffered);
        facebookButton.Parent!.VisibleAndEnabled = hasFacebook;
        socilaNetworkButton.Parent!.VisibleAndEnabled = socilaNetworkMessage.VisibleEnabledAndIncludeInLayout = hasGamesService;
        facebookButton.Parent.Parent!.VisibleEnabledAndIncludeInLayout = hasFacebook || hasGamesService;
    }

    private void ToggleFacebook()
    {
        facebookButton.ShowSpinner();
        if (Networks.IsUserLinkedWithSocilaNetwork(SocialNetworkType.FACEBOOK))
            Networks.UnlinkWithSocialNetwork(SocialNetworkType.FACEBOOK);
        else
            Networks.LinkAndLoginWithSocialNetwork(SocialNetworkType.FACEBOOK, linkUser: true);
    }

    private void LinkGamesService()
    {
        if (Networks.IsUserLinkedWithSocilaNetwork(SocialNetworkType.GOOGLE_PLUS))
            return;
        socilaNetworkButton.ShowSpinner();
        Networks.LinkAndLoginWithSocialNetwork(SocialNetworkType.GOOGLE_PLUS, linkUser: true);
    }

    private void OnLinkingDone(EventArgs args)
    {
        var result = (SocialNetworkModel.SocialNetworkEventArgs)args;
        var button = result.SNType switch
        {
            SocialNetworkType.GAME_CENTER or SocialNetworkType.GOOGLE_PLUS => socilaNetworkButton,
            SocialNetworkType.FACEBOOK => facebookButton,
            _ => null,
        };
        button?.HideSpinner();
        if (button == null || result is { Success: false, LinkingChosen: false })
            return;
        button.ShowLinked(result is { Success: true, LinkingChosen: true });
        if (!result.Success)
            ExplainFailedLink(result.SNType, result.ErrorType);
    }
}
