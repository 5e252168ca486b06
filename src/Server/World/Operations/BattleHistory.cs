using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class BattleHistory()
    : PlayerQuery<GetBattleHistoryRequest, GetBattleHistoryResponse>(Handlers.GetBattleHistory)
{
    protected override GetBattleHistoryResponse Answer(GetBattleHistoryRequest request, Player player, Transaction transaction)
    {
        var answer = new GetBattleHistoryResponse { status = SimpleStatus.Success };
        answer.battleHistory.AddRange(BattleResults.HistoryOf(player, request.offset));
        return answer;
    }
}
