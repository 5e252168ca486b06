using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class Surrender() : SeatOperation<SurrenderRequest, SimpleResponse>(Handlers.Surrender)
{
    protected override SimpleResponse Answer(SurrenderRequest request, BattleParticipant seat, long now)
    {
        seat.Battle.Surrender(seat);
        return Success;
    }
}
