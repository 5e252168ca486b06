using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class ChallengeGuild()
    : PlayerOperation<CreateClanFriendlyBattleRequest, SimpleResponse>(Handlers.CreateGuildFriendlyBattleRequest)
{
    protected override SimpleResponse? Answer(CreateClanFriendlyBattleRequest request, Player player, Transaction transaction) =>
        FriendlyBattles.Challenge(player, request.wizard, request.tauntMessage) ? Success : null;
}
