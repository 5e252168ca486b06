using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>The way out of the waiting screen, which is only barred once the battle has been arranged.</summary>
internal sealed class WithdrawChallenge() : PlayerOperation<SimpleRequest, SimpleResponse>(Handlers.CancelChallenge)
{
    protected override SimpleResponse? Answer(SimpleRequest request, Player player, Transaction transaction)
    {
        transaction.Feature<FriendChallenges>().Withdraw(player);
        return transaction.Server.Battles.ActiveBattleOf(player.Id) == null ? Success : null;
    }
}
