using System.Linq;

namespace Gloamcraft.Models;

/// <summary>Loads the player, friends and other users. Loaded users stay in the cache until the logout.</summary>
public partial class FacebookManager
{
    private const int NumberOfAppRequest = 10;
    private const int MostFriends = 5000;
    private const int PictureSize = AccountManager.DefaultUserSquarePictureSize;

    public override void LoadUserInfo(Action<ISocialNetworkUser?>? callback, Action? onError)
    {
        if (!IsLoggedIn)
        {
            Queue(onError);
            return;
        }
        GetUser(network.PlayerId, Remember, onError, Fields.Extended, PictureSize, null);

        void Remember(ISocialNetworkUser user)
        {
            loggedInUser = user;
            Queue(callback, user);
        }
    }

    public override void GetUser(
        string id, Action<ISocialNetworkUser>? callback, Action? onError, Fields fields, int pictureWidth,
        Dictionary<string, object>? parameters)
    {
        if (TryGetFromCache(id, fields) is { } known)
        {
            callback?.Invoke(known);
            return;
        }
        CallApi($"{id}/?{FieldsQuery(fields, pictureWidth)}", onError, text =>
        {
            if (GraphAnswers.User(text, fields) is not { } user)
            {
                Queue(onError);
                return;
            }
            CacheUser(user);
            Queue(callback, user);
        });
    }

    /// <summary>Never fails. Users that cannot be loaded are missing from the result.</summary>
    public override void GetMultipleUsers(
        string[] ids, Action<List<ISocialNetworkUser>>? callback, Action? onError, Fields fields, int pictureWidth)
    {
        List<ISocialNetworkUser> users = [.. ids.Select(id => TryGetFromCache(id, fields)).OfType<ISocialNetworkUser>()];
        var missing = Array.FindAll(ids, id => TryGetFromCache(id, fields) == null);
        if (missing.Length == 0)
        {
            Queue(callback, users);
            return;
        }
        network.Get($"?ids={string.Join(',', missing)}&{FieldsQuery(fields, pictureWidth)}", answer =>
        {
            var loaded = answer.HasFailed ? [] : GraphAnswers.UsersById(answer.Text, fields);
            loaded.ForEach(CacheUser);
            Queue(callback, [.. users, .. loaded]);
        });
    }

    public override void GetPlayingFriendsForUser(Action<List<ISocialNetworkUser>>? callback, Action? onError) =>
        CallApi(FriendsQuery("friends"), onError, text =>
        {
            var friends = GraphAnswers.Friends(text);
            friends.ForEach(CacheUser);
            loggedInUser?.Friends = friends;
            Queue(callback, friends);
        });

    public override void GetNonPlayingFriendsForUser(Action<List<ISocialNetworkUser>>? callback, Action? onError) =>
        CallApi(FriendsQuery("invitable_friends"), onError, text => Queue(callback, GraphAnswers.Friends(text)));

    private static string FriendsQuery(string kind) => $"me/{kind}?limit={MostFriends}&{FieldsQuery(Fields.Basic, PictureSize)}";

    private static string FieldsQuery(Fields fields, int pictureWidth)
    {
        const string Names = "fields=id,name,first_name,last_name,gender";
        var picture = $"picture.width({pictureWidth}).height({pictureWidth}).type(square)";
        return fields == Fields.Basic
            ? $"{Names},{picture}"
            : $"{Names},third_party_id,email,birthday,locale,{picture},apprequests.limit({NumberOfAppRequest})";
    }

    private ISocialNetworkUser? TryGetFromCache(string id, Fields fields) =>
        cachedUsers.TryGetValue(id, out var user) && user.FieldsLoaded >= fields ? user : null;

    /// <summary>A cached profile is not replaced by one with fewer fields.</summary>
    private void CacheUser(ISocialNetworkUser user)
    {
        if (user.Id is { } id && TryGetFromCache(id, user.FieldsLoaded) == null)
            cachedUsers[id] = user;
    }
}
