using System.Linq;

namespace Gloamcraft.Client;

/// <summary>What the two managers of the platform's own networks share: one user, and achievements that may have to wait.</summary>
public abstract class PlatformNetworkManager(IPlayerNetwork network) : AbstractSocialNetworkManager
{
    private readonly HashSet<string> unsentAchievements = [];

    protected IPlayerNetwork Network => network;

    public override bool IsLoggedIn => network.IsLoggedIn;
    public override string? AccessToken => null;
    public override bool HasFriendsPermission() => false;

    /// <summary>Achievements can be reported now.</summary>
    protected abstract bool CanReport { get; }

    public override void Login(Action? loginCallback, Action? onError, bool forceLogin) => LogIn(loginCallback, onError, forceLogin);

    public override void Login(List<string>? permissions, Action? loginCallback, Action? onError, bool forceLogin) =>
        LogIn(loginCallback, onError, forceLogin);

    public override void Login(int permissions, Action? loginCallback, Action? onError, bool forceLogin) =>
        LogIn(loginCallback, onError, forceLogin);

    public override void GetUser(
        string id, Action<ISocialNetworkUser>? callback, Action? onError, Fields fields, int pictureWidth,
        Dictionary<string, object>? parameters)
    {
        if (LoggedInUser is { } user && user.Id == id)
            InvokeLater(callback, user);
        else
            InvokeLater(onError);
    }

    public override void ReportAchievementProgress(bool forceCache, HashSet<string>? achievementIds)
    {
        bool waits = forceCache || !CanReport;
        if (achievementIds is not { Count: > 0 })
        {
            if (waits)
                return;
            Report(unsentAchievements);
            unsentAchievements.Clear();
        }
        else if (waits)
        {
            unsentAchievements.UnionWith(achievementIds);
        }
        else
        {
            Report(achievementIds);
        }
    }

    protected abstract void LogIn(Action? loginCallback, Action? onError, bool forceLogin);

    protected SocialNetworkUser MakeUser(string thirdPartyIdPrefix) => new()
    {
        Id = network.PlayerId,
        FirstName = network.PlayerName,
        Name = network.PlayerName,
        Username = network.PlayerName,
        PictureUri = network.PlayerPicture,
        ValidationData = thirdPartyIdPrefix + network.PlayerId,
    };

    private void Report(HashSet<string> achievementIds)
    {
        var known = SocialNetworkSettings.Instance.AchievementIds;
        foreach (string id in achievementIds.Where(known.ContainsKey))
            network.CompleteAchievement(known[id]);
    }
}

/// <summary>The player on the platform's games service.</summary>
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
        string[] ids, Action<List<ISocialNetworkUser>>? callback, Action? onError, Fields fields, int pictureWidth) => InvokeLater(onError);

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

/// <summary>The player on Game Center. Its login may take long, so it has an end.</summary>
public class GameCenterManager() : PlatformNetworkManager(Services.GameCentre)
{
    public const string ThirdPartyIdPrefix = "GC";

    private ITimerInfo? timer;

    /// <summary>The player started the login on the game's own screen and may take their time.</summary>
    public bool LinkingFromGame { get; set; }

    public bool IsLoggedInWithProperUser => IsLoggedIn && LoggedInUser is { } user && user.Id == Network.PlayerId;
    protected override bool CanReport => IsLoggedInWithProperUser;

    public override void LoadUserInfo(Action<ISocialNetworkUser?>? callback, Action? onError)
    {
        if (IsLoggedIn && (loggedInUser == null || loggedInUser.Id == Network.PlayerId))
            loggedInUser = MakeUser(ThirdPartyIdPrefix);
        if (loggedInUser != null)
            InvokeLater(callback, loggedInUser);
        else
            InvokeLater(onError);
    }

    public override void Clear() => NTimer.TerminateAndClear(ref timer);

    public override void ShowAchievementsUI()
    {
        if (IsLoggedInWithProperUser)
            Network.ShowAchievements();
        else
            Toaster.Toast(NLocalization.Get("Linking_bad_current_account", [LoggedInUser?.Name ?? "", NLocalization.Get("GameCenter")]));
    }

    protected override void LogIn(Action? loginCallback, Action? onError, bool forceLogin)
    {
        if (IsLoggedIn && !forceLogin)
        {
            InvokeLater(loginCallback);
            return;
        }
        if (!LinkingFromGame)
            timer = NTimer.Start(OptionalModulesSettings.Instance.SocialNetworkTimeOutDuration, () => InvokeLater(onError));
        Network.LogIn(success =>
        {
            LinkingFromGame = false;
            NTimer.TerminateAndClear(ref timer);
            if (!success)
                InvokeLater(onError);
            else if (loginCallback != null)
                InvokeLater(loginCallback);
            else
                LoadUserInfo(null, null);
        });
    }
}
