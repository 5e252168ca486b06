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
        var gems = player.Record<CreditsFind.CreditsGems>();
        if (gems.IsClaimed)
            return null;
        gems.IsClaimed = true;
        player.Grant(Rewards.Gems(transaction.Mechanics.EconomySettings?.CreditsGemReward ?? 0));
        return Success;
    }
}
