using System.Linq;
using Gloamcraft.Server;

namespace Gloamcraft.Playthrough;

/// <summary>
/// Our server only believes members whom its own circle knows: those of a <see cref="ScriptedNetwork"/> join it.
/// </summary>
public static class ScriptedCircle
{
    /// <summary>They are friends.</summary>
    public static void Enrol(GameServer server, params string[] people) => server.World.Transact(transaction =>
    {
        var members = transaction.Feature<Circle>().Members;
        foreach (var id in people.Where(id => members.Find(id) == null))
            members.Add(new CircleMember(id, id, ScriptedNetwork.ProofOf(id), [], [], [1]), transaction.Now);
    });
}
