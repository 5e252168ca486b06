using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>
/// Restores the player's account through a friend circle, on another computer or after data loss. Each computer has one player of
/// its own, who is found by the device id. Other players are found by their name and password in the circle. So nobody loses a
/// player if the stored login is deleted.
/// </summary>
public static class AccountRecovery
{
    /// <summary>
    /// Asks on the title screen whether the player is new or has played before. If the player then cancels the sign-in, the
    /// question comes again.
    /// </summary>
    public static Action<Action<bool>>? AskNewcomer { get; set; }

    /// <summary>The next login uses the account that the circle knows.</summary>
    internal static bool IsChosen { get; set; }

    /// <summary>
    /// True if the player is this computer's own. Any other player must stay in the circle, because he is only found there.
    /// </summary>
    internal static bool IsOwnPlayer => SocialNetworkModel.Instance.SocialNetworkLoginInfoList.Exists(
        identity => identity.snType == SocialNetworkType.GUEST && identity.snId == GuestManager.GetGuestId());

    /// <summary>
    /// True if a new player may be a returning one, because the server's circle has members. One of them may even be signed in
    /// here, if only the stored login was forgotten.
    /// </summary>
    internal static bool IsLikely => AskNewcomer != null && Services.SocialNetwork is ICircle { HasMembers: true };

    /// <summary>
    /// True if the settings must offer <see cref="Switch"/>. Usually the circle's dialogs lead from one player to the other, but
    /// they are hidden if the server has disabled the circle.
    /// </summary>
    internal static bool NeedsSwitch =>
        Services.SocialNetwork is ICircle circle && !Services.SocialNetwork.IsOffered && (circle.HasMembers || !IsOwnPlayer);

    /// <summary>True if the player has chosen "New player" since the program was started.</summary>
    internal static bool IsNewcomer { get; private set; }

    public static void Ask(Action<bool> onAnswer) => AskNewcomer!(hasPlayed =>
    {
        IsNewcomer = !hasPlayed;
        onAnswer(hasPlayed);
    });

    /// <summary>Switches to the account of the circle's member. <see cref="SignOut"/> switches back.</summary>
    public static void Load()
    {
        IsChosen = true;
        LogInAnew();
    }

    /// <summary>Asks for the name and the password of another member of the circle, and continues as that one.</summary>
    public static void SignInAnother()
    {
        Services.SocialNetwork.LogOut();
        Load();
    }

    /// <summary>Signs out of the circle on this computer only, and returns to the computer's own player.</summary>
    public static void SignOut()
    {
        Services.SocialNetwork.LogOut();
        LogInAnew();
    }

    /// <summary>Leads from this computer's own player to a member of the circle, and back.</summary>
    public static void Switch()
    {
        if (IsOwnPlayer)
            SignInAnother();
        else
            SignOut();
    }

    /// <summary>
    /// Call this before a player joins the circle. A player of another computer is first asked whether to sign out instead, which
    /// brings back this computer's own player. If he has left the circle or changed his password there, this is the only way
    /// back.
    /// </summary>
    public static void OfferOwnPlayer(Action onJoin)
    {
        if (Services.SocialNetwork is not ICircle || IsOwnPlayer)
        {
            onJoin();
            return;
        }
        AlertPopup.Show(
            AlertPopupInfo.YesNoPopup with
            {
                Title = NLocalization.Get("Facebook"),
                Message = NLocalization.Get("circle_visitor_message"),
                CancelButtonString = NLocalization.Get("circle_join_button"),
                ConfirmButtonString = NLocalization.Get("circle_sign_out_button"),
                ConfirmIsFarewell = true,
            },
            answer =>
            {
                if (answer == PopupButtonType.Confirm)
                    SignOut();
                else if (answer == PopupButtonType.Cancel)
                    onJoin();
            });
    }

    private static void LogInAnew() => NavigationZL.Instance.Logout(deleteStorageKey: true, deleteKeychain: false);
}
