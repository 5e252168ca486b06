using System.Linq;

namespace Gloamcraft.Models;

/// <summary>Test users from the application settings.</summary>
public class DummySocialNetworkManager : AbstractSocialNetworkManager
{
    public override ISocialNetworkUser LoggedInUser => loggedInUser ??= new SocialNetworkUser
    {
        Id = AppSettings.Instance.BotFacebookId,
        ValidationData = AppSettings.Instance.BotFacebookTPId,
        Name = AppSettings.Instance.BotFacebookId,
        FirstName = AppSettings.Instance.BotFacebookId,
        Locale = "en_GB",
    };

    public static ISocialNetworkUser GenerateDummyUser(string id) =>
        new SocialNetworkUser { Id = id, Name = id, FirstName = id, LastName = id };

    public override void GetUser(
        string id, Action<ISocialNetworkUser>? callback, Action? onError, Fields fields, int pictureWidth,
        Dictionary<string, object>? parameters) => callback?.Invoke(GenerateDummyUser(id));

    public override void GetMultipleUsers(
        string[] ids, Action<List<ISocialNetworkUser>>? callback, Action? onError, Fields fields, int pictureWidth) =>
        InvokeLater(callback, [.. ids.Select(GenerateDummyUser)]);

    public override void GetPlayingFriendsForUser(Action<List<ISocialNetworkUser>>? callback, Action? onError) =>
        MainThreadInvoker.InvokeOnNextUpdate(() =>
        {
            LoggedInUser.Friends = [.. AppSettings.Instance.DummyFriends.Select(GenerateDummyUser)];
            callback?.Invoke(LoggedInUser.Friends);
        });

    public override void GetNonPlayingFriendsForUser(Action<List<ISocialNetworkUser>>? callback, Action? onError) =>
        InvokeLater(callback, [.. AppSettings.Instance.DummyNonPlayingFriends.Select(GenerateDummyUser)]);
}
