using System.Linq;
using Gloamcraft.Server;

namespace Gloamcraft.Playthrough;

/// <summary>
/// Adds the people of a <see cref="ScriptedNetwork"/> to the server's circle, because the server accepts only members that it
/// knows.
/// </summary>
public static class ScriptedCircle
{
    /// <summary>Adds members who are friends of each other.</summary>
    public static void Enrol(GameServer server, params string[] people) => server.World.Transact(transaction =>
    {
        var members = transaction.Feature<Circle>().Members;
        foreach (var id in people.Where(id => members.Find(id) == null))
            members.Add(new CircleMember(id, id, ScriptedNetwork.ProofOf(id), [], [], [1]), transaction.Now);
    });
}
