using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class AcknowledgeTick() : BattleOperation<LastTickAckRequest, SimpleResponse>(Handlers.AcknowledgeTick)
{
    protected override SimpleResponse Answer(LastTickAckRequest request, BattleParticipant participant, long now)
    {
        participant.Battle.Acknowledge(participant, request, now);
        return Success;
    }
}
