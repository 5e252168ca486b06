namespace Gloamcraft.Client;

/// <summary>The list of all countries, for the location of a guild or for a search. It opens at the last position.</summary>
public sealed class LocationSelectionPopup : Popup
{
    private const string TemplatePath = "UIPrefabs/Popups/Guild/Management/LocationSelectionPopup";
    private const string Sound = "UI_GUILD_CREATE_GUILD_LOCATION_SELECT_COUNTRY";

    private static int previousVisibleRendererIndex;

    [Authored(Required = true)] private NScrollableList list;

    private CountryInfo? selected;
    private Action<CountryInfo>? onDone;
    private bool offersUndefined;

    public static LocationSelectionPopup Show(CountryInfo? selected, Action<CountryInfo>? onDone, bool offersUndefined) =>
        new MenuScope().Backdrop(fadesAway: true).HideHeader().Open<LocationSelectionPopup>(
            TemplatePath, popup =>
            {
                popup.selected = selected;
                popup.onDone = onDone;
                popup.offersUndefined = offersUndefined;
            });

    protected override void OnStart()
    {
        base.OnStart();
        List<CountryInfo> countries = [.. CountryInfo.AllCountries];
        countries.Sort(CountryInfo.SortByNameAsc);
        countries.InsertRange(
            0, offersUndefined ? [CountryInfo.Undefined, CountryInfo.International] : [CountryInfo.International]);
        list.DataProvider = countries;
        list.SelectedItem = selected;
        list.FocusOnIndex(Math.Min(previousVisibleRendererIndex, countries.Count - 1), animate: false);
        // A press does not reach the list, because its panel may begin to scroll with it.
        SafeSubscribe(list.MainPanel.ContentGroup!, MouseEvents.OnPress, AudioUtil.OnPress(Sound + "_PRESS"));
        SafeSubscribe(list, NBaseList.ItemRendererClicked, args =>
        {
            AudioSystem.PostEvent(Sound + "_RELEASE");
            onDone?.Invoke(countries[((NBaseList.ItemRendererEventArgs)args).Index]);
            Close();
        });
    }

    protected override void OnClose()
    {
        base.OnClose();
        previousVisibleRendererIndex = Math.Max(0, list.FirstVisibleRendererIndex);
    }
}
