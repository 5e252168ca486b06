using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class AcknowledgeTick() : SeatOperation<LastTickAckRequest, SimpleResponse>(MessageCodeZL.ACK_TICK)
{
    protected override SimpleResponse Answer(LastTickAckRequest request, BattleSeat seat, long now)
    {
        seat.Battle.Acknowledge(seat, request, now);
        return Success;
    }
}
