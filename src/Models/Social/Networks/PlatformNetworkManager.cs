using System.Linq;

namespace Gloamcraft.Models;

/// <summary>
/// The base of the managers for the platform's own networks. Each has a single user, and achievements that may have to be
/// queued.
/// </summary>
public abstract class PlatformNetworkManager(IPlayerNetwork network) : AbstractSocialNetworkManager
{
    private readonly HashSet<string> unsentAchievements = [];

    protected IPlayerNetwork Network => network;

    public override bool IsLoggedIn => network.IsLoggedIn;
    public override string? AccessToken => null;
    public override bool HasFriendsPermission() => false;

    /// <summary>True if achievements can be reported now.</summary>
    protected abstract bool CanReport { get; }

    public override void Login(Action? loginCallback, Action? onError, bool forceLogin) =>
        LogIn(loginCallback, onError, forceLogin);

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
        var waits = forceCache || !CanReport;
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
        foreach (var id in achievementIds.Where(known.ContainsKey))
            network.CompleteAchievement(known[id]);
    }
}
