/*
 * Switches one list between bookmarks and search results, with isSearching deciding which of them
 * PopulateView shows. Typing starts a timer, whose end leads through SearchTyped to Search; the
 * provider then reports to OnResults, which fills the list. The filter row calls Search directly.
 * ClearSearch and an emptied field lead back to the bookmarks.
 */
using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>Shows the bookmarked guilds until the player enters a name, and then the results of the search.</summary>
public sealed partial class GuildSearchTab : GuildBaseTab
{
    private const float SpinnerFade = 0.2f, ListFade = 0.3f;

    [Authored(Required = true)] private GuildsScrollableList scrollableList;
    [Authored(Required = true)] private NLocalizedLabel errorLabel;

    /// <summary>Contains the list, and the text that is shown when the list is empty.</summary>
    [Authored(Required = true)] private NComponent results;
    [Authored(Required = true)] private NComponent emptyGroup;
    [Authored(Required = true)] private SearchGroup searchComponent;
    [Authored(Required = true)] private NComponent searchingSpinner;

    private readonly GuildsSearchProvider searchProvider = new();
    private bool isSearching;

    /// <summary>Whether the server has refused the last search.</summary>
    private bool hasFailed;
    /// <summary>
    /// The name sent with the last search. It is emptied when a search is stopped or refused, so
    /// that the same name can be sent again.
    /// </summary>
    private string lastSearchName = "";
    private ITimerInfo? timer;

    private NTextField Field => searchComponent.TextFild!;
    private string Typed => Field.Text ?? "";

    public override void Initialize()
    {
        base.Initialize();
        searchProvider.OnComplete = status => this.OrNull()?.OnResults(status);
        this.OnButton(searchComponent.CancelButton!, "UI_GUILD_SEARCH_CANCEL", ClearSearch);
        SafeSubscribe(Field, TextInputEvents.OnTextChanged, OnTextChanged);
        SafeSubscribe(Field, TextInputEvents.OnFocus, ScrollToTop);
        // Also runs during a search, where it rebuilds the rows from the current results and so
        // refreshes their bookmark icons.
        SafeSubscribe(GuildsModel.Instance, GuildsModel.BookmarksChanged, PopulateView);
        SubscribeFilters();
        ClearSearch();
    }

    /// <summary>The bookmarks may have arrived after the page was created.</summary>
    public override void Selected()
    {
        base.Selected();
        PopulateView();
    }

    protected override void InitializeGuildHeaderOnSelected() =>
        guildScreen?.SetGuildHeaderActive(false, false, !GuildsModel.Instance.IsInGuild, false);

    private void ClearSearch()
    {
        // The search and filters are reset before the text. If emptying the field raises
        // OnTextChanged, it then finds nothing to search for and no search to end.
        StopSearching();
        ClearFilters();
        Field.Text = "";
        (Field as NTextFieldWithHint)?.ToggleHintVisibility(!Field.InFocus);
        searchComponent.CancelButton!.VisibleAndEnabled = false;
        PopulateView();
    }

    /// <summary>
    /// Does not cancel a request already sent. If its answer still arrives, OnResults runs, but
    /// PopulateView shows the bookmarks because isSearching is false.
    /// </summary>
    private void StopSearching()
    {
        NTimer.TerminateAndClear(ref timer);
        isSearching = false;
        lastSearchName = "";
        ShowSpinner(false);
    }

    private void PopulateView()
    {
        var guilds = isSearching
            ? [.. searchProvider.SearchResults.Select(result => GuildInfoUtil.FromProto(result.clan!))]
            : GuildsModel.Instance.BookmarkedGuilds;
        scrollableList.VisibleAndEnabled = guilds.Count > 0;
        // The heading is the first row, so three guilds make four rows. Visibility therefore
        // depends on the number of guilds, not of rows.
        scrollableList.DataProvider = (List<object>)[isSearching ? "guild_search" : "guild_bookmarks", .. guilds];
        emptyGroup.VisibleAndEnabled = guilds.Count == 0;
        errorLabel.KeyTemplate = !isSearching ? "guild_ranking_no_bookmarked_guilds"
            : hasFailed ? ChangeExtensions.FailureKey : "guild_ranking_no_search_results";
    }

    private void OnTextChanged()
    {
        searchComponent.CancelButton!.VisibleAndEnabled = Typed != "" || HasFilter;
        // A name that consists only of spaces does not start a search, and the bookmarks stay visible.
        if (!string.IsNullOrWhiteSpace(Typed) || HasFilter)
        {
            isSearching = true;
            ShowSpinner(true);
            // Each change restarts the wait, so a name is searched only once the player pauses for
            // SearchDuration.
            NTimer.TerminateAndClear(ref timer);
            timer = InvokeAfterSeconds(GuildsModel.GuildSettings.SearchDuration, SearchTyped);
        }
        else if (isSearching)
        {
            StopSearching();
            // The old results fade out first and are replaced by the bookmarks while invisible, so
            // the exchange is not seen.
            this.Fade(results, 1, 0, ListFade, () =>
            {
                PopulateView();
                this.Fade(results, 0, 1, ListFade);
            });
        }
    }

    private void SearchTyped()
    {
        // If "oak" was searched and the player types "oaks" and returns to "oak" before the timer
        // ends, the results still fit and only the spinner is hidden.
        if (string.IsNullOrWhiteSpace(Typed) || Typed == lastSearchName)
            ShowSpinner(false);
        else
            Search();
    }

    /// <summary>
    /// Accepts an empty name, since the filters alone can be searched. A timer still running does
    /// no harm: SearchTyped finds the name equal to lastSearchName and sends nothing.
    /// </summary>
    private void Search()
    {
        isSearching = true;
        lastSearchName = Typed;
        searchComponent.CancelButton!.VisibleAndEnabled = true;
        ShowSpinner(true);
        searchProvider.NewSearch(lastSearchName, locationFilter.Code2, OnlyICanJoin);
    }

    private void OnResults(SimpleStatus status)
    {
        hasFailed = !status.IsSuccess();
        if (hasFailed)
            lastSearchName = "";
        ShowSpinner(false);
        PopulateView();
        ScrollToTop();
    }

    /// <summary>
    /// Index 0 is the heading, so it comes into view together with the first guilds.
    /// </summary>
    private void ScrollToTop() => scrollableList.FocusOnIndex(0, animate: false);

    private void ShowSpinner(bool isShown)
    {
        // Typing asks for the spinner at each change; without this check every letter would
        // restart its fade.
        if (searchingSpinner.Enabled == isShown)
            return;
        searchingSpinner.Enabled = isShown;
        this.Fade(searchingSpinner, searchingSpinner.Alpha, isShown ? 1 : 0, SpinnerFade);
    }
}
