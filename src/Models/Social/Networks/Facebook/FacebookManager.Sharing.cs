namespace Gloamcraft.Models;

/// <summary>
/// Publishing stories and actions, and sending requests to friends. The permission to publish is requested when it is first
/// needed.
/// </summary>
public partial class FacebookManager
{
    public const string PostToWallErrorPasswordChanged = "password";
    public const string PublishActionsErrorGeneric = "login";
    public const string PublishActionsErrorPermissions = "permissions";

    private const string PostStoryDefaultRef = "wall";

    private readonly Queue<Action> publishActionQueue = new();
    private FetchingRequestStatus permissionsFetchingStatus;

    private bool CanPost => IsLoggedIn && AccessToken != null;
    private string AppPage => $"https://{network.App.Host}/{network.App.Id}/";

    public override void PostToWall(
        string? imagePath, string? caption, string? description, string? message, Action? callback, Action<string>? onError,
        string? utmCampaign, string? socialNetworkId, string? fullLink, string[]? tags)
    {
        if (!CanPost)
        {
            Queue(onError, PublishActionsErrorGeneric);
            return;
        }
        if (!SocialNetworkSettings.Instance.UsePostToWallPopups)
        {
            Queue(callback);
            return;
        }
        ArgumentNullException.ThrowIfNull(imagePath);
        ArgumentNullException.ThrowIfNull(caption);
        ArgumentNullException.ThrowIfNull(description);
        ArgumentNullException.ThrowIfNull(message);
        ArgumentNullException.ThrowIfNull(utmCampaign);
        ArgumentNullException.ThrowIfNull(socialNetworkId);
        WithPublishPermission(onError, () =>
        {
            var form = new Dictionary<string, string>
            {
                ["link"] = string.IsNullOrEmpty(fullLink) ? WallLink(utmCampaign) : fullLink,
                ["name"] = caption,
                ["caption"] = description,
                ["picture"] = imagePath,
                ["message"] = message,
                ["ref"] = PostStoryDefaultRef,
            };
            if (tags is { Length: > 0 })
            {
                form["tags"] = string.Join(',', tags);
                form["place"] = SocialNetworkSettings.Instance.FbAppPageId ?? "";
            }
            Post($"/{socialNetworkId}/feed", form, callback, onError);
        });
    }

    /// <summary>If the player is not logged in, neither callback is called.</summary>
    public override void PublishOpenGraphAction(
        OpenGraphAction openGraphAction, OpenGraphObject openGraphObject, bool isExplicit, Dictionary<string, string>? utmTags,
        Action? callback, Action<string>? onError)
    {
        if (!CanPost)
            return;
        ArgumentNullException.ThrowIfNull(openGraphAction);
        ArgumentNullException.ThrowIfNull(openGraphObject);
        if (isExplicit)
            WithPublishPermission(onError, Publish);
        else
            Publish();

        void Publish()
        {
            var link = $"{AppPage}og/og1.php?ogdata={openGraphObject}&viral_id={LoggedInUser?.Id}";
            foreach (var (key, value) in utmTags ?? [])
                link += $"&{key}={value}";
            if (isExplicit)
                openGraphAction.AddParameter("fb:explicitly_shared", true);
            openGraphAction.Parameters.Add(openGraphObject.Type, link);
            Post($"/me/{network.App.Namespace}:{openGraphAction}", openGraphAction.Parameters, callback, onError);
        }
    }

    public override void SendFriendInvites(
        long loginId, string[] friendsToSendInvitesTo, string? message, Action? onSuccess, Action? onError,
        Dictionary<string, string>? customParams) =>
        Request(new(message, friendsToSendInvitesTo, AppRequestData.Write($"{loginId}", customParams), ""), onSuccess, onError);

    public override void SendNotification(
        string[] toFriends, string? title, string? message, string? objectId, Action? callback, Action? onError)
    {
        if (IsLoggedIn)
            Request(new(message, toFriends, AppRequestData.Write(LoggedInUser?.Id, null), title, objectId), callback, onError);
        else
            Queue(onError);
    }

    private string WallLink(string campaign) =>
        $"{AppPage}?utm_source=wall&utm_medium=wallPost&utm_campaign={campaign}&viral_id={LoggedInUser?.Id}";

    private void Request(AppRequest request, Action? callback, Action? onError) =>
        network.Request(request, answer => Queue(answer.HasFailed ? onError : callback));

    private void Post(string path, Dictionary<string, string> form, Action? callback, Action<string>? onError) =>
        network.Post(path, form, answer =>
        {
            if (answer.HasFailed)
                Queue(onError, PostToWallErrorPasswordChanged);
            else
                Queue(callback);
        });

    private void WithPublishPermission(Action<string>? onError, Action post)
    {
        // Even if the permission has just been granted, a new post must not overtake those that are still queued.
        if (HasPublishPermission() && permissionsFetchingStatus != FetchingRequestStatus.Fetching)
            post();
        else
            AskForPublishPermissionsAndExecuteQueuedActions(post, onError);
    }

    /// <summary>
    /// Only the post that triggered the permission request receives the error. The other queued posts are dropped.
    /// </summary>
    private void AskForPublishPermissionsAndExecuteQueuedActions(Action actionToQueue, Action<string>? onError)
    {
        publishActionQueue.Enqueue(actionToQueue);
        if (permissionsFetchingStatus == FetchingRequestStatus.Fetching)
            return;
        permissionsFetchingStatus = FetchingRequestStatus.Fetching;
        network.LogIn([PermissionPublishActions], toPublish: true, answer =>
        {
            if (answer.HasFailed)
                Fail();
            else
                GetLoggedInUserPermissions(Proceed, Fail);
        });

        void Fail() => Drop(FetchingRequestStatus.NotFetched, PublishActionsErrorGeneric);

        void Proceed()
        {
            permissionsFetchingStatus = FetchingRequestStatus.Fetched;
            if (!HasPublishPermission())
                Drop(FetchingRequestStatus.Fetched, PublishActionsErrorPermissions);
            while (publishActionQueue.TryDequeue(out var post))
                post();
        }

        void Drop(FetchingRequestStatus status, string reason)
        {
            permissionsFetchingStatus = status;
            publishActionQueue.Clear();
            Queue(onError, reason);
        }
    }
}
