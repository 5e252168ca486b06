namespace Gloamcraft.Models;

/// <summary>The player's account on the platform's games service.</summary>
public class GoogleManager() : PlatformNetworkManager(Services.GamesService)
{
    public const string ThirdPartyIdPrefix = "GPG";

    private readonly List<ISocialNetworkUser> userFriends = [];

    public override SocialManagerState State
    {
        get => state;
        set => state = value;
    }

    protected override bool CanReport => IsLoggedIn;

    public override void Init(Action? initCallback, Action? onError)
    {
        if (State == SocialManagerState.Initializing)
            return;
        State = SocialManagerState.Initialized;
        InvokeLater(initCallback);
    }

    public override void LoadUserInfo(Action<ISocialNetworkUser?>? callback, Action? onError)
    {
        if (!IsLoggedIn)
        {
            InvokeLater(onError);
            return;
        }
        loggedInUser = MakeUser(ThirdPartyIdPrefix);
        InvokeLater(callback, loggedInUser);
    }

    public override void Logout()
    {
        if (State == SocialManagerState.Initialized)
            Network.LogOut();
        Clear();
    }

    public override void GetMultipleUsers(
        string[] ids, Action<List<ISocialNetworkUser>>? callback, Action? onError, Fields fields,
        int pictureWidth) => InvokeLater(onError);

    public override void GetPlayingFriendsForUser(Action<List<ISocialNetworkUser>>? callback, Action? onError) =>
        callback?.Invoke(userFriends);

    public override void GetNonPlayingFriendsForUser(Action<List<ISocialNetworkUser>>? callback, Action? onError) =>
        callback?.Invoke(userFriends);

    public override void ShowAchievementsUI() => Network.ShowAchievements();

    protected override void LogIn(Action? loginCallback, Action? onError, bool forceLogin)
    {
        if (IsLoggedIn && !forceLogin)
            InvokeLater(loginCallback);
        else
            Network.LogIn(success => InvokeLater(success && IsLoggedIn ? loginCallback : onError));
    }
}
