using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// Claims the gems that are hidden in the credits. The tutorial step in the request proves nothing, so the server stores whether
/// they were claimed.
/// </summary>
internal sealed class ClaimCreditsGems()
    : PlayerOperation<ClaimCreditsEasterEggRequest, SimpleResponse>(Handlers.ClaimCreditsEasterEgg)
{
    protected override SimpleResponse? Answer(ClaimCreditsEasterEggRequest request, Player player, Transaction transaction)
    {
        var find = player.Record<CreditsFind.Mark>();
        if (find.IsClaimed)
            return null;
        find.IsClaimed = true;
        player.Grant(Rewards.Gems(transaction.Mechanics.EconomySettings?.CreditsGemReward ?? 0));
        return Success;
    }
}
