using System.Buffers.Binary;
using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

// Compares the state hashes of both players.
internal sealed partial class OnlineBattle
{
    private readonly Dictionary<long, (CreepOwner Side, int Hash)> states = [];

    private int dumps;

    public bool StatesAgree { get; private set; } = true;
    public int ComparedStates { get; private set; }
    public int DifferentStates { get; private set; }

    /// <summary>Accepts one state dump from each player, if the battle has diverged. Returns null otherwise.</summary>
    public int? TakeDump()
    {
        lock (this)
            return DifferentStates > 0 && dumps < Players.Count() ? ++dumps : null;
    }

    /// <param name="request">Contains the number of ticks, although its field is named after a time.</param>
    public void Compare(BattleParticipant participant, SaveTickHashRequest request)
    {
        if (request.hashCode is not { Length: sizeof(int) } bytes)
            return;
        var hash = BinaryPrimitives.ReadInt32LittleEndian(bytes);
        if (!states.TryGetValue(request.tickTime, out var other) || other.Side == participant.Side)
        {
            if (states.Count < Limits.WaitingStates)
                states[request.tickTime] = (participant.Side, hash);
            return;
        }
        states.Remove(request.tickTime);
        ComparedStates++;
        StatesAgree = other.Hash == hash;
        if (StatesAgree)
            return;
        if (DifferentStates++ == 0)
            server.Log($"battle {Info.id}: clients out of sync after {request.tickTime} ticks", participant.Address);
    }
}
