namespace Gloamcraft.Client;

/// <summary>Restores the player's account through a friend circle, on another computer or after data loss.</summary>
public static class AccountRecovery
{
    /// <summary>
    /// Asks on the title screen whether the player is new or has played before. If the player then cancels the sign-in, the
    /// question comes again.
    /// </summary>
    public static Action<Action<bool>>? AskNewcomer { get; set; }

    /// <summary>The next login uses the account that the circle knows.</summary>
    internal static bool IsChosen { get; set; }

    /// <summary>True if a new player may be a returning one: the server's circle has members, but none is signed in.</summary>
    internal static bool IsLikely =>
        AskNewcomer != null && Services.SocialNetwork is ICircle { HasMembers: true } && !Services.SocialNetwork.IsLoggedIn;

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

    /// <summary>Signs out of the circle on this computer only, and returns to the computer's own player.</summary>
    public static void SignOut()
    {
        Services.SocialNetwork.LogOut();
        LogInAnew();
    }

    private static void LogInAnew() => NavigationZL.Instance.Logout(deleteStorageKey: true, deleteKeychain: false);
}
