using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>The client reports the battle's end. The server itself determines the winner and the rewards.</summary>
internal sealed class FinishBattle() : SeatOperation<FinishBattleRequest, FinishBattleResponse>(Handlers.FinishBattle)
{
    protected override FinishBattleResponse Answer(FinishBattleRequest request, BattleParticipant seat, long now)
    {
        seat.Battle.Report(seat, request);
        return new FinishBattleResponse();
    }
}
