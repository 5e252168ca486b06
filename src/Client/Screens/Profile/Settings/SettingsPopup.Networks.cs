using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>
/// The buttons for linking the account to external networks. Networks that are not available on this device are hidden.
/// </summary>
public sealed partial class SettingsPopup
{
    [Authored(Required = true)] private SettingsButtonComponent facebookButton;
    [Authored(Required = true)] private SettingsButtonComponent socilaNetworkButton;
    [Authored(Required = true)] private NComponent socilaNetworkMessage;
    [Authored(Required = true)] private NComponent switchPlayerButton;

    private static SocialNetworkModel Networks => SocialNetworkModel.Instance;

    private void SetUpNetworks()
    {
        SafeSubscribe(facebookButton, MouseEvents.OnPress, AudioUtil.OnPress("UI_SETTINGS_FB_CONNECT_PRESS"));
        OnClick(facebookButton, "UI_SETTINGS_FB_CONNECT_RELEASE", ToggleFacebook);
        SafeSubscribe(socilaNetworkButton, MouseEvents.OnPress, AudioUtil.OnPress("UI_SETTINGS_GAMECENTER_PRESS"));
        OnClick(socilaNetworkButton, "UI_SETTINGS_GAMECENTER_RELEASE", LinkGamesService);
        this.OnButton(switchPlayerButton, "UI_CIRCLE_SIGN_OUT", AccountRecovery.Switch);
        SafeSubscribe(Networks, SocialNetworkModel.OnLinkingDone, OnLinkingDone);
        facebookButton.ShowLinked(Networks.IsUserLinkedWithSocilaNetwork(SocialNetworkType.FACEBOOK));
        socilaNetworkButton.ShowLinked(Networks.IsUserLinkedWithSocilaNetwork(SocialNetworkType.GOOGLE_PLUS));

        facebookButton.Parent!.VisibleEnabledAndIncludeInLayout = Services.SocialNetwork.IsOffered;
        switchPlayerButton.Parent!.VisibleEnabledAndIncludeInLayout = AccountRecovery.NeedsSwitch;
        facebookButton.Parent.Parent!.ForceResize();
        socilaNetworkButton.Parent!.VisibleEnabledAndIncludeInLayout =
            socilaNetworkMessage.VisibleEnabledAndIncludeInLayout = Services.GamesService.IsOffered;
    }

    private void ToggleFacebook()
    {
        if (!Networks.IsUserLinkedWithSocilaNetwork(SocialNetworkType.FACEBOOK))
        {
            AccountRecovery.OfferOwnPlayer(() =>
            {
                facebookButton.ShowSpinner();
                Networks.LinkAndLoginWithSocialNetwork(SocialNetworkType.FACEBOOK, linkUser: true);
            });
        }
        else if (Services.SocialNetwork is ICircle circle)
        {
            CircleMemberPopup.Show(circle);
        }
        else
        {
            facebookButton.ShowSpinner();
            Networks.UnlinkWithSocialNetwork(SocialNetworkType.FACEBOOK);
        }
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
        if (button == null)
            return;
        // This event is also raised when friends are fetched. Errors are then not shown, because the player is not waiting for
        // the result.
        var isAwaited = button.IsWaiting;
        button.HideSpinner();
        if (result is { Success: false, LinkingChosen: false })
            return;
        button.ShowLinked(Networks.IsUserLinkedWithSocilaNetwork(result.SNType));
        if (!result.Success && isAwaited)
            FailedLink.Explain(result.SNType, result.ErrorType);
    }
}
