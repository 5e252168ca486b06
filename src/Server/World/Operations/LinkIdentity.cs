using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Links one more identity to the account, unless it belongs to somebody else.</summary>
internal sealed class LinkIdentity() : Operation<LinkSNRequest, LinkSNResponse>(HandlerCode.LINK_REQUEST)
{
    public override bool IsSlow(object request) => true;

    protected override LinkSNResponse? Answer(LinkSNRequest request, ClientSession client)
    {
        var identity = request.loginInfo;
        if (client.PlayerId == 0 || !Accounts.IsWellFormed(identity) || identity.snType == SocialNetworkType.VORHALE_LOGIN_ID)
            return null;
        if (!client.Server.Accounts.MayBeClaimed(identity))
            return new LinkSNResponse { status = LinkStatus.ERROR };
        var hash = Accounts.HashOf(identity);
        return AsPlayer(client, player => Link(request, hash, player, client.Server.Accounts));
    }

    private static LinkSNResponse? Link(LinkSNRequest request, byte[] hash, Player player, Accounts accounts)
    {
        var identity = request.loginInfo!;
        var owner = accounts.Find(identity);
        if (owner != null && owner.Id != player.Id)
            return new LinkSNResponse { status = LinkStatus.ACCOUNT_IN_USE };
        if (owner == null && accounts.IdentitiesOf(player.Id).Count >= Limits.IdentitiesOfAccount)
            return null;
        if (owner == null)
            accounts.Link(identity, hash, player.Id);
        var answer = new LinkSNResponse { status = LinkStatus.OK };
        var friends = request.friendSnIds.Take(Limits.PlayersOfRequest)
            .Select(id => new SocialNetworkInfo { snType = identity.snType, snId = id });
        answer.snFriends.AddRange(player.Transaction.Feature<Circle>().FriendsAmong(friends, player.Id));
        return answer;
    }
}
