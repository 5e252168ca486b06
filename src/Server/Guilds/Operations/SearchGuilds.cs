using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Searches guilds by a part of their name. The best matches come first, and large guilds before small ones.</summary>
internal sealed class SearchGuilds() : PlayerQuery<SearchClansClientRequest, SearchClansResponse>(Handlers.SearchGuilds)
{
    private const int MostResults = 50;

    protected override SearchClansResponse Answer(SearchClansClientRequest request, Player player, Transaction transaction)
    {
        var name = request.name?.Trim() ?? "";
        var found =
            from guild in Guild.AllForReading(transaction)
            let score = Likeness(guild.Info.name!, name)
            where score > 0 && (string.IsNullOrEmpty(request.country) || guild.Info.countryCode == request.country)
                && (!request.guildsICanJoin || guild.IsOpenFor(player))
            orderby score descending, guild.Members.Count descending
            select new SearchClansResponse.ClanSearchResult { clan = guild.Info, searchScore = score };
        var answer = new SearchClansResponse { status = SimpleStatus.Success };
        answer.results.AddRange(found.Take(MostResults));
        return answer;
    }

    private static double Likeness(string name, string sought) => name.IndexOf(sought, StringComparison.OrdinalIgnoreCase) switch
    {
        < 0 => 0,
        > 0 => 1,
        _ => name.Length == sought.Length ? 2 : 1.5,
    };
}
