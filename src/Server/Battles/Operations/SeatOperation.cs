using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>An operation of the battle server, for players who have entered a battle. It holds the battle's lock.</summary>
internal abstract class SeatOperation<TRequest, TAnswer>(HandlerDefinition<TRequest, TAnswer> definition)
    : Operation<TRequest, TAnswer>(definition)
    where TRequest : class, IMessage, new()
    where TAnswer : class, IMessage
{
    protected sealed override TAnswer? Answer(TRequest request, ClientSession client)
    {
        if (client.Seat is not { } seat)
            return null;
        lock (seat.Battle)
            return seat.Session == client ? Answer(request, seat, client.Server.BattleNow) : null;
    }

    protected abstract TAnswer? Answer(TRequest request, BattleParticipant seat, long now);

    protected static SimpleResponse Success => new() { status = SimpleStatus.Success };
}
