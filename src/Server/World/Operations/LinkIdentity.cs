using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Lets the player log in by one more identity, unless it belongs to somebody else.</summary>
internal sealed class LinkIdentity() : Operation<LinkSNRequest, LinkSNResponse>(HandlerCode.LINK_REQUEST)
{
    public override bool IsSlow(object request) => true;

    protected override LinkSNResponse? Answer(LinkSNRequest request, ClientSession client)
    {
        var identity = request.loginInfo;
        if (client.PlayerId == 0 || !Accounts.IsWellFormed(identity) || identity.snType == SocialNetworkType.VORHALE_LOGIN_ID)
            return null;
        var hash = Accounts.HashOf(identity);
        return AsPlayer(client, player => Link(request, hash, player.Id, client.Server.Accounts));
    }

    private static LinkSNResponse? Link(LinkSNRequest request, byte[] hash, long player, Accounts accounts)
    {
        var identity = request.loginInfo!;
        var owner = accounts.Find(identity);
        if (owner != null && owner.Id != player)
            return new LinkSNResponse { status = LinkStatus.ACCOUNT_IN_USE };
        if (owner == null && accounts.IdentitiesOf(player).Count >= Limits.IdentitiesOfAccount)
            return null;
        if (owner == null)
            accounts.Link(identity, hash, player);
        var answer = new LinkSNResponse { status = LinkStatus.OK };
        foreach (var friend in request.friendSnIds.Take(Limits.PeopleOfRequest))
        {
            if (accounts.Find(new SocialNetworkLoginInfo { snType = identity.snType, snId = friend }) is { } account)
            {
                answer.snFriends.Add(
                    new SNInfoUserIdPair { userId = account.Id, sn = new() { snType = identity.snType, snId = friend } });
            }
        }
        return answer;
    }
}
