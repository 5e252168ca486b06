using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>The client's battle is built: from now on it takes ticks.</summary>
internal sealed class BattleLoaded() : SeatOperation<BattleLoadedRequest, BattleLoadedResponse>(Handlers.SubscribeToBattle)
{
    protected override BattleLoadedResponse Answer(BattleLoadedRequest request, BattleParticipant seat, long now)
    {
        seat.IsReady = true;
        return new BattleLoadedResponse { status = BattleStatus.SuccessBattle };
    }
}
