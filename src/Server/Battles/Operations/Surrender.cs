using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class Surrender() : BattleOperation<SurrenderRequest, SimpleResponse>(Handlers.Surrender)
{
    protected override SimpleResponse Answer(SurrenderRequest request, BattleParticipant participant, long now)
    {
        participant.Battle.Surrender(participant);
        return Success;
    }
}
