using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>Searches for guilds and stores the filter and the last results.</summary>
public sealed class GuildsSearchProvider
{
    private SearchClansClientRequest filter = new();

    /// <summary>Called after every response. If a search fails, the previous results are kept.</summary>
    public Action<SimpleStatus>? OnComplete { get; set; }

    public IReadOnlyList<SearchClansResponse.ClanSearchResult> SearchResults { get; private set; } = [];

    /// <param name="country">The two-letter country code, or empty for any country.</param>
    public void NewSearch(string name, string country, bool onlyICanJoin)
    {
        filter = new SearchClansClientRequest { name = name, country = country, guildsICanJoin = onlyICanJoin };
        CameraEventManager.SendInBackground(DoRequest);
    }

    public void DoRequest() => Handlers.SearchGuilds.Ask(filter, answer =>
    {
        if (answer.status != SimpleStatus.Failed)
            SearchResults = answer.results;
        OnComplete?.Invoke(answer.status);
    });
}
