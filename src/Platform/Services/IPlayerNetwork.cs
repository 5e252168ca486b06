namespace Gloamcraft.Platform;

/// <summary>A network in which the player has an account.</summary>
public interface IPlayerNetwork
{
    /// <summary>Returns false when a login is never possible.</summary>
    bool IsOffered => true;
    bool IsReady { get; }
    bool IsLoggedIn { get; }

    /// <summary>The callback gets whether the player is logged in.</summary>
    void LogIn(Action<bool> answer);
    void LogOut();

    /// <summary>The id of the player, or an empty text when nobody is logged in.</summary>
    string PlayerId => "";
    string PlayerName => "";
    string PlayerPicture => "";

    void CompleteAchievement(string id) { }
    void ShowAchievements() { }
}

/// <summary>A network that is ready immediately but refuses every login.</summary>
internal sealed class ClosedPlayerNetwork : IPlayerNetwork
{
    public bool IsOffered => false;
    public bool IsReady => true;
    public bool IsLoggedIn => false;

    public void LogIn(Action<bool> answer) => answer(false);

    public void LogOut()
    {
    }
}
