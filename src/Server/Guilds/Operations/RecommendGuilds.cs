using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Those that would have the player: public ones first, and the liveliest of them.</summary>
internal sealed class RecommendGuilds()
    : PlayerOperation<SimpleRequest, GetRecommendedClansResponse>(Handlers.GetRecommendedGuilds)
{
    private const int Count = 20;

    protected override GetRecommendedClansResponse Answer(SimpleRequest request, Player player, Transaction transaction)
    {
        var answer = new GetRecommendedClansResponse();
        answer.clanInfos.AddRange(Guild.Look(transaction).Where(guild => guild.Welcomes(player)).Select(guild => guild.Info)
            .OrderBy(info => info.type).ThenByDescending(info => info.membersCount).Take(Count));
        return answer;
    }
}
