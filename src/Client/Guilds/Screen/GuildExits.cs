namespace Gloamcraft.Client;

/// <summary>Checks and actions for leaving the chat or opening a profile from it.</summary>
public static class GuildExits
{
    /// <summary>Returns false and shows a message while the player's own challenge is open.</summary>
    public static bool EnsureNoOpenChallenge()
    {
        var isWaiting = GuildsModel.Instance.AwaitsOpponent;
        if (isWaiting)
            Toaster.ToastLocalized("guild_active_clan_battle_request");
        return !isWaiting;
    }

    /// <param name="origin">The clicked component.</param>
    /// <param name="userId">Null if the sender is not a player.</param>
    public static void ShowProfile(NComponent origin, long? userId)
    {
        if (EnsureNoOpenChallenge())
            UserDetailsPopup.Fetch(origin, userId);
    }

    /// <summary>Closes a dialog that is only useful for members when the player leaves the guild.</summary>
    public static void EndWithMembership(this Popup dialog) =>
        dialog.SafeSubscribe(GuildsModel.Instance, GuildsModel.GuildMembershipChanged, () =>
        {
            if (!GuildsModel.Instance.IsInGuild)
                dialog.Close(forceClose: true);
        });

    /// <summary>For the player's own picture the client's data is used, because it is the most recent.</summary>
    public static void ShowMember(this AvatarGroup avatar, Protocol.UserInfo? user)
    {
        avatar.SubscribeToUserEnabled = false;
        avatar.Data = user?.userId == UserModel.Instance.UserId ? UserModel.Instance.UserInfo : user?.ToUserInfo();
    }
}
