using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>A client has seen the end. The server looks for itself who has won and what it is worth.</summary>
internal sealed class FinishBattle() : SeatOperation<FinishBattleRequest, FinishBattleResponse>(Handlers.FinishBattle)
{
    protected override FinishBattleResponse Answer(FinishBattleRequest request, BattleParticipant seat, long now)
    {
        seat.Battle.Report(seat, request);
        return new FinishBattleResponse();
    }
}
