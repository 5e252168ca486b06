using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Leaves the waiting screen. This is impossible only after the battle was arranged.</summary>
internal sealed class WithdrawChallenge() : PlayerOperation<SimpleRequest, SimpleResponse>(Handlers.CancelChallenge)
{
    protected override SimpleResponse? Answer(SimpleRequest request, Player player, Transaction transaction)
    {
        transaction.Feature<FriendChallenges>().Withdraw(player);
        return transaction.Server.Battles.ActiveBattleOf(player.Id) == null ? Success : null;
    }
}
