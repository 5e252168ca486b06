using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class CancelGuildChallenge()
    : PlayerOperation<SimpleRequest, SimpleResponse>(Handlers.CancelGuildFriendlyBattleRequest)
{
    protected override SimpleResponse? Answer(SimpleRequest request, Player player, Transaction transaction) =>
        FriendlyBattles.Cancel(player) ? Success : null;
}
