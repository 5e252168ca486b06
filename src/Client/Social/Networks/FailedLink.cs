using Gloamcraft.Protocol;
using ErrorType = Gloamcraft.Models.SocialNetworkModel.ErrorType;

namespace Gloamcraft.Client;

/// <summary>
/// Explains why a network could not be linked, and offers to log in to the account to which it is already linked.
/// </summary>
public static class FailedLink
{
    public static void Explain(SocialNetworkType network, ErrorType error)
    {
        if (error == ErrorType.CANCELLED)
            return;
        if (error == ErrorType.ERROR_ACCOUNT_IN_USE)
        {
            OfferLinkedPlayer(network);
            return;
        }
        AlertPopup.Show(AlertPopupInfo.OkPopup with
        {
            Title = NLocalization.Get("linking_error_title"),
            Message = error == ErrorType.ERROR_SERVER_RETURN_ERROR
                ? NLocalization.Get("linking_error_server_error")
                : SNTypeUtil.ErrorLoginMessage(network),
        });
    }

    private static void OfferLinkedPlayer(SocialNetworkType network) => AlertPopup.Show(
        AlertPopupInfo.YesNoPopup with
        {
            Title = NLocalization.Get("load_google_play_profile_title"),
            Message = SNTypeUtil.LoadProfileMessage(network),
        },
        answer =>
        {
            if (answer != PopupButtonType.Confirm)
                AccountManager.Instance.Logout((int)network);
            else if (network == SocialNetworkType.FACEBOOK)
                AccountRecovery.Load();
            else
                // Without the stored login, the next login uses the account to which the network is linked.
                NavigationZL.Instance.Logout(deleteStorageKey: true, deleteKeychain: false);
        });
}
