using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

internal sealed class ClaimGuildChest() : PlayerOperation<SimpleRequest, ClaimClanChestResponse>(Handlers.ClaimGuildChest)
{
    protected override ClaimClanChestResponse? Answer(SimpleRequest request, Player player, Transaction transaction)
    {
        if (Guild.Of(player)?.ClaimChest(player) is not { } rewards)
            return null;
        var answer = new ClaimClanChestResponse { status = SimpleStatus.Success };
        answer.rewards.AddRange(rewards);
        return answer;
    }
}
