using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class CompareState() : SeatOperation<SaveTickHashRequest, SimpleResponse>(Handlers.SaveTickHash)
{
    protected override SimpleResponse Answer(SaveTickHashRequest request, BattleParticipant seat, long now)
    {
        seat.Battle.Compare(seat, request);
        return Success;
    }
}
