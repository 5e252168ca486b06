namespace Gloamcraft.Client;

/// <summary>Restores the player's account through a friend circle, on another computer or after data loss.</summary>
public static class AccountRecovery
{
    /// <summary>
    /// Asks a new player whether they have played before. If so, the player signs in to the circle. The question is asked
    /// again if that is cancelled. The client sets this function.
    /// </summary>
    public static Action<Action<bool>>? AskNewcomer { get; set; }

    /// <summary>True if the next login should use the account that the circle knows.</summary>
    internal static bool IsChosen { get; set; }

    /// <summary>True if a new player may be somebody who wants to restore an account.</summary>
    internal static bool IsLikely => AskNewcomer != null && Services.SocialNetwork is ICircle { HasMembers: true };

    /// <summary>
    /// Changes to the account of the player who is signed in to the circle. The current guest account is still stored on this
    /// device.
    /// </summary>
    public static void Load()
    {
        IsChosen = true;
        NavigationZL.Instance.Logout(deleteStorageKey: true, deleteKeychain: false);
    }
}
