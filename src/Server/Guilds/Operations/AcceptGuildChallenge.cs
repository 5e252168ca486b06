using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class AcceptGuildChallenge()
    : PlayerOperation<AcceptFriendlyBattleRequest, SimpleResponse>(Handlers.AcceptGuildFriendlyBattleRequest)
{
    protected override SimpleResponse? Answer(AcceptFriendlyBattleRequest request, Player player, Transaction transaction) =>
        FriendlyBattles.Accept(player, request.wizard, request.requesterId) ? Success : null;
}
