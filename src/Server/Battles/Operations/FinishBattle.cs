using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>The client reports the battle's end. The server itself determines the winner and the rewards.</summary>
internal sealed class FinishBattle() : BattleOperation<FinishBattleRequest, FinishBattleResponse>(Handlers.FinishBattle)
{
    protected override FinishBattleResponse Answer(FinishBattleRequest request, BattleParticipant participant, long now)
    {
        participant.Battle.Report(participant, request);
        return new FinishBattleResponse();
    }
}
