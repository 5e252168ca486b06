namespace Gloamcraft.Client;

/// <summary>The ways that lead away from the chat.</summary>
public static class GuildExits
{
    /// <summary>Not while the player's own challenge is open; a toast then says so.</summary>
    public static bool MayLeaveChat()
    {
        var isWaiting = GuildsModel.Instance.AwaitsOpponent;
        if (isWaiting)
            Toaster.ToastLocalized("guild_active_clan_battle_request");
        return !isWaiting;
    }

    /// <param name="origin">What was clicked.</param>
    /// <param name="userId">None for a sender that is no player.</param>
    public static void ShowProfile(NComponent origin, long? userId)
    {
        const string Failure = "guild_request_user_error";
        if (!MayLeaveChat())
            return;
        if (userId is not { } id)
        {
            Toaster.ToastLocalized(Failure);
            return;
        }
        var topPopup = PopupManager.Instance.TopPopup;
        UserModel.Instance.FetchUserProfile(id, (user, effort) =>
        {
            // Not twice for a double click, and not for a player who has gone elsewhere.
            if (origin.OrNull() is not { GlobalVisible: true } || PopupManager.Instance.TopPopup != topPopup)
                return;
            if (user == null)
                Toaster.ToastLocalized(Failure);
            else
                UserDetailsPopup.Show(user, effort, false);
        });
    }

    /// <summary>For a dialog that is only of use to members.</summary>
    public static void EndWithMembership(this Popup dialog) =>
        dialog.SafeSubscribe(GuildsModel.Instance, GuildsModel.GuildMembershipChanged, () =>
        {
            if (!GuildsModel.Instance.IsInGuild)
                dialog.Close(forceClose: true);
        });

    /// <summary>The player's own picture is the one that the client knows best.</summary>
    public static void ShowMember(this AvatarGroup avatar, Protocol.UserInfo? user)
    {
        avatar.SubscribeToUserEnabled = false;
        avatar.Data = user?.userId == UserModel.Instance.UserId ? UserModel.Instance.UserInfo : user?.ToUserInfo();
    }
}
