using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>An operation of the battle server, for players who have entered a battle. It holds the battle's lock.</summary>
internal abstract class BattleOperation<TRequest, TAnswer>(HandlerDefinition<TRequest, TAnswer> definition)
    : Operation<TRequest, TAnswer>(definition)
    where TRequest : class, IMessage, new()
    where TAnswer : class, IMessage
{
    protected sealed override TAnswer? Answer(TRequest request, ClientSession client)
    {
        if (client.Participant is not { } participant)
            return null;
        lock (participant.Battle)
            return participant.Session == client ? Answer(request, participant, client.Server.BattleNow) : null;
    }

    protected abstract TAnswer? Answer(TRequest request, BattleParticipant participant, long now);

    protected static SimpleResponse Success => new() { status = SimpleStatus.Success };
}
