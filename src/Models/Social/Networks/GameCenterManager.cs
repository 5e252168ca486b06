namespace Gloamcraft.Models;

/// <summary>The player's Game Center account. Its login can take long, so it has a timeout.</summary>
public class GameCenterManager() : PlatformNetworkManager(Services.GameCentre)
{
    public const string ThirdPartyIdPrefix = "GC";

    private ITimerInfo? timer;

    /// <summary>True if the player started the login from a screen of the game. There is no timeout then.</summary>
    public bool LinkingFromGame { get; set; }

    public bool IsLoggedInWithProperUser => IsLoggedIn && LoggedInUser is { } user && user.Id == Network.PlayerId;
    protected override bool CanReport => IsLoggedInWithProperUser;

    public override void LoadUserInfo(Action<ISocialNetworkUser?>? callback, Action? onError)
    {
        if (IsLoggedIn && (loggedInUser == null || loggedInUser.Id == Network.PlayerId))
        {
            loggedInUser = MakeUser(ThirdPartyIdPrefix);
            loggedInUser.PictureUri = DownloadManager.GetMemoryImagePath(Network.PlayerId);
        }
        if (loggedInUser != null)
            InvokeLater(callback, loggedInUser);
        else
            InvokeLater(onError);
    }

    public override void Clear() => NTimer.TerminateAndClear(ref timer);

    public override void ShowAchievementsUI()
    {
        if (IsLoggedInWithProperUser)
        {
            Network.ShowAchievements();
        }
        else
        {
            Toaster.Toast(
                NLocalization.Get("Linking_bad_current_account", [LoggedInUser?.Name ?? "", NLocalization.Get("GameCenter")]));
        }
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
