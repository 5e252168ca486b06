using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Leaves the queue. This is impossible only after the battle was arranged.</summary>
internal sealed class CancelBattle() : PlayerOperation<CancelBattleRequest, SimpleResponse>(Handlers.CancelBattle)
{
    protected override SimpleResponse? Answer(CancelBattleRequest request, Player player, Transaction transaction)
    {
        transaction.Server.MatchMaker.Leave(player);
        return transaction.Server.Battles.ActiveBattleOf(player.Id) == null ? Success : null;
    }
}
