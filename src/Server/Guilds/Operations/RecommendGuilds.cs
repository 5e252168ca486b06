using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Lists guilds that the player can join or apply to: public guilds first, and large guilds before small ones.</summary>
internal sealed class RecommendGuilds()
    : PlayerQuery<SimpleRequest, GetRecommendedClansResponse>(Handlers.GetRecommendedGuilds)
{
    private const int Count = 20;

    protected override GetRecommendedClansResponse Answer(SimpleRequest request, Player player, Transaction transaction)
    {
        // The time tells an empty list from a refused request.
        var answer = new GetRecommendedClansResponse { expiresAt = transaction.Now };
        answer.clanInfos.AddRange(Guild.AllForReading(transaction)
            .Where(guild => guild.IsOpenFor(player)).Select(guild => guild.Info)
            .OrderBy(info => info.type).ThenByDescending(info => info.membersCount).Take(Count));
        return answer;
    }
}
