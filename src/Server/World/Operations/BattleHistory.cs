using System.Threading.Tasks;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class BattleHistory()
    : PlayerQuery<GetBattleHistoryRequest, GetBattleHistoryResponse>(Handlers.GetBattleHistory)
{
    /// <summary>Waits for a battle's result, because clients ask only once after the battle.</summary>
    public override Task WhenReady(object request, ClientSession client) => client.Server.Battles.WhenSettled(client.PlayerId);

    protected override GetBattleHistoryResponse Answer(GetBattleHistoryRequest request, Player player, Transaction transaction)
    {
        var answer = new GetBattleHistoryResponse { status = SimpleStatus.Success };
        answer.battleHistory.AddRange(BattleResults.HistoryOf(player, request.offset));
        return answer;
    }
}
