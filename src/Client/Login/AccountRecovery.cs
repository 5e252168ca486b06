namespace Gloamcraft.Client;

/// <summary>Leads somebody to the player that the circle knows him by, on another computer or after a lost disk.</summary>
public static class AccountRecovery
{
    /// <summary>
    /// Asks who would become a new player whether he has played before. Who says so signs in next, and is asked again if he
    /// thinks better of it.
    /// </summary>
    public static Action<Action<bool>>? AskNewcomer { get; set; }

    /// <summary>The next login is that of whom the circle knows here.</summary>
    internal static bool IsChosen { get; set; }

    /// <summary>Whether a newcomer may be somebody who comes back.</summary>
    internal static bool IsLikely => AskNewcomer != null && Services.SocialNetwork is ICircle { HasMembers: true };

    /// <summary>Changes the player for the one of whoever is signed in. The present one is found again as a guest.</summary>
    public static void Load()
    {
        IsChosen = true;
        NavigationZL.Instance.Logout(deleteStorageKey: true, deleteKeychain: false);
    }
}
