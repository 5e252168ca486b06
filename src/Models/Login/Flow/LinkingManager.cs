using System.Text;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>Links the player's identity on an external network to the logged-in account, or unlinks it.</summary>
public static class LinkingManager
{
    /// <summary>The handler is always called. Its response is null if the request failed.</summary>
    public static void Link(
        SocialNetworkType snType, List<string>? friendSnIds, Action<LinkSNResponse?, int, SocialNetworkType> onServerResponse,
        byte[]? customPayload = null)
    {
        if (onServerResponse == null)
            throw new ArgumentNullException(nameof(onServerResponse), "Handler for linking response was not provided.");
        var manager = AccountManager.Instance.GetSocialNetworkManager((int)snType);
        if (manager?.LoggedInUser is not { } user)
        {
            NLog.FatalError(manager == null ? "Manager doesn't exist." : "No user to perform linking/unlinking on.");
            onServerResponse(null, HandlerCode.LINK_REQUEST, snType);
            return;
        }
        var request = new LinkSNRequest
        {
            loginInfo = new SocialNetworkLoginInfo
            {
                snId = user.Id ?? "",
                snType = snType,
                validationData = Encoding.UTF8.GetBytes(user.ValidationData ?? ""),
            },
            customPayload = customPayload,
        };
        request.friendSnIds.AddRange(friendSnIds ?? []);
        SessionZl.GameworldServer.Send(
            HandlerCode.LINK_REQUEST, request, (code, answer) => onServerResponse(answer as LinkSNResponse, code, snType));
    }

    public static void Unlink(
        SocialNetworkType snType, Action<UnlinkSNResponse?, int, SocialNetworkType> onServerResponse,
        byte[]? customPayload = null)
    {
        if (onServerResponse == null)
            throw new ArgumentNullException(nameof(onServerResponse), "Handler for unlinking response was not provided.");
        SessionZl.GameworldServer.Send(
            HandlerCode.UNLINK_REQUEST, new UnlinkSNRequest { snType = snType, customPayload = customPayload },
            (code, answer) => onServerResponse(answer as UnlinkSNResponse, code, snType));
    }
}
