using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Lets the player log in by one more identity, unless it belongs to somebody else.</summary>
internal sealed class LinkIdentity() : PlayerOperation<LinkSNRequest, LinkSNResponse>(HandlerCode.LINK_REQUEST)
{
    private const int MostFriends = 1000;

    protected override LinkSNResponse? Answer(LinkSNRequest request, Player player, GameServer server)
    {
        if (request.loginInfo is not { snType: not (SocialNetworkType.UNDEFINED_SN_TYPE or SocialNetworkType.VORHALE_LOGIN_ID), snId.Length: > 0 and <= Accounts.LongestName } identity)
            return null;
        var owner = server.Accounts.Find(identity);
        if (owner != null && owner.Id != player.Id)
            return new LinkSNResponse { status = LinkStatus.ACCOUNT_IN_USE };
        if (owner == null)
            server.Accounts.Link(identity, player.Id);
        var answer = new LinkSNResponse { status = LinkStatus.OK };
        foreach (string friend in request.friendSnIds.Take(MostFriends))
        {
            if (server.Accounts.Find(new SocialNetworkLoginInfo { snType = identity.snType, snId = friend }) is { } account)
                answer.snFriends.Add(new SNInfoUserIdPair { userId = account.Id, sn = new SocialNetworkInfo { snType = identity.snType, snId = friend } });
        }
        return answer;
    }
}
