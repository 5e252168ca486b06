/*
 * Lets the player narrow the guild search by country and by whether the guild can be joined.
 * Changing a filter does not search by itself: Search, in the other half of the class, reads both
 * filters when it runs. The search button hides the row and keeps the filters, while the filter
 * button and leaving the tab close it and reset them.
 */
namespace Gloamcraft.Client;

/// <summary>The row of filters below the search bar.</summary>
public sealed partial class GuildSearchTab
{
    private const float FilterFade = 0.4f;

    private CountryInfo locationFilter = CountryInfo.Undefined;

    private NGroup Filters => searchComponent.Filters!;
    private bool OnlyICanJoin => searchComponent.ToggleButton!.ButtonTurnOn;
    private bool HasFilter => OnlyICanJoin || locationFilter != CountryInfo.Undefined;

    private void SubscribeFilters()
    {
        this.OnButton(searchComponent.FilterButton!, "UI_GUILD_SEARCH_FILTER", ToggleFilterGroup);
        this.OnButton(searchComponent.LocationButton!, "UI_GUILD_SEARCH_LOCATION_BUTTON",
            () => LocationSelectionPopup.Show(null, FilterByLocation, offersUndefined: true));
        this.OnButton(searchComponent.SearchFilterButton!, "UI_GUILD_FILTER_SEARCH_BUTTON", () =>
        {
            ShowFilters(false);
            Search();
        });
        SafeSubscribe(TabController!.MyComponent, UITabsController.TabChanged, () =>
        {
            if (!IsSelected && Filters.Enabled)
                ToggleFilterGroup();
        });
    }

    /// <summary>Closing the row also removes the filters.</summary>
    private void ToggleFilterGroup()
    {
        ShowFilters(!Filters.Enabled);
        if (Filters.Enabled)
            return;
        // Must come before the search below, which would otherwise still send the old filters.
        ClearFilters();
        if (isSearching)
            Search();
    }

    private void ShowFilters(bool areShown)
    {
        Filters.Enabled = areShown;
        // The row stays in the layout while it fades in either direction, and leaves it only at
        // the end. The callback reads Enabled again, so a row reopened during the fade remains
        // visible.
        Filters.VisibleAndIncludeInLayout = true;
        ForceResize();
        this.Fade(Filters, Filters.Alpha, areShown ? 1 : 0, FilterFade, () =>
        {
            Filters.VisibleAndIncludeInLayout = Filters.Enabled;
            ForceResize();
        });
        ShowFilterButton();
    }

    private void ClearFilters()
    {
        searchComponent.ToggleButton!.ManualButtonToggle(false);
        FilterByLocation(CountryInfo.Undefined);
        // Needed although ShowFilters has already set the sprite, because when the row closes that
        // happens while the filters are still active.
        ShowFilterButton();
    }

    private void FilterByLocation(CountryInfo country)
    {
        locationFilter = country;
        searchComponent.LocationButtonLabel!.Label!.Text = country.ShortName;
    }

    private void ShowFilterButton() => searchComponent.FilterButtonSprite!.SpriteName =
        Filters.Enabled || HasFilter ? "ui_guilds_blueSmall_btn_active" : "ui_guilds_blueSmall_btn_";
}
