namespace Gloamcraft.Platform;

/// <summary>A network that knows the player by an account of its own.</summary>
public interface IPlayerNetwork
{
    /// <summary>False where nobody can ever log in.</summary>
    bool IsOffered => true;
    bool IsReady { get; }
    bool IsLoggedIn { get; }

    /// <summary>Answers whether the player is logged in now.</summary>
    void LogIn(Action<bool> answer);
    void LogOut();

    /// <summary>Who is logged in; empty when nobody is.</summary>
    string PlayerId => "";
    string PlayerName => "";
    string PlayerPicture => "";

    void CompleteAchievement(string id) { }
    void ShowAchievements() { }
}

/// <summary>Ready at once, and lets nobody in.</summary>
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
