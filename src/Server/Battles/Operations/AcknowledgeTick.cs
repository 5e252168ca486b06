using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class AcknowledgeTick() : SeatOperation<LastTickAckRequest, SimpleResponse>(Handlers.AcknowledgeTick)
{
    protected override SimpleResponse Answer(LastTickAckRequest request, BattleParticipant seat, long now)
    {
        seat.Battle.Acknowledge(seat, request, now);
        return Success;
    }
}
