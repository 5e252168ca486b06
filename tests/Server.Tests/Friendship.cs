using Gloamcraft.Protocol;

namespace Gloamcraft.Server.Tests;

internal static class Friendship
{
    /// <summary>Adds the players to the same circle, unless they are members already.</summary>
    public static void Befriend(this GameServer server, params long[] players) => server.World.Transact(transaction =>
    {
        var members = transaction.Feature<Circle>().Members;
        foreach (var player in players)
        {
            var id = $"member {player}";
            if (members.Find(id) != null)
                continue;
            members.Add(new CircleMember(id, id, $"proof of {id}", [1], [1], [1]), transaction.Now);
            server.Accounts.Link(new() { snType = SocialNetworkType.FACEBOOK, snId = id }, [], player);
        }
    });
}
