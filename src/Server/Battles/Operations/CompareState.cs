using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class CompareState() : SeatOperation<SaveTickHashRequest, SimpleResponse>(Handlers.SaveTickHash)
{
    protected override SimpleResponse Answer(SaveTickHashRequest request, BattleSeat seat, long now)
    {
        seat.Battle.Compare(seat, request);
        return Success;
    }
}
