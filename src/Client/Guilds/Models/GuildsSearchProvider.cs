using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>One search for guilds: its filter and what was found last.</summary>
public sealed class GuildsSearchProvider
{
    private SearchClansClientRequest filter = new();

    /// <summary>After every answer. A failed search leaves the results as they were.</summary>
    public Action<SimpleStatus>? OnComplete { get; set; }

    public IReadOnlyList<SearchClansResponse.ClanSearchResult> SearchResults { get; private set; } = [];

    /// <param name="country">Its two letters; empty for anywhere.</param>
    public void NewSearch(string name, string country, bool onlyICanJoin)
    {
        filter = new SearchClansClientRequest { name = name, country = country, guildsICanJoin = onlyICanJoin };
        DoRequest();
    }

    public void DoRequest() => Handlers.SearchGuilds.Ask(filter, answer =>
    {
        if (answer.status != SimpleStatus.Failed)
            SearchResults = answer.results;
        OnComplete?.Invoke(answer.status);
    });
}
