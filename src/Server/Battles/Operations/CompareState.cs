using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class CompareState() : BattleOperation<SaveTickHashRequest, SimpleResponse>(Handlers.SaveTickHash)
{
    protected override SimpleResponse Answer(SaveTickHashRequest request, BattleParticipant participant, long now)
    {
        participant.Battle.Compare(participant, request);
        return Success;
    }
}
