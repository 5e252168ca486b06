namespace Gloamcraft.Base;

public static class SortUtil
{
    /// <summary>Missing ones first; no value when both exist and must be compared themselves.</summary>
    public static int? CompareForNull(object? first, object? second) => (first, second) switch
    {
        (null, null) => 0,
        (null, _) => -1,
        (_, null) => 1,
        _ => null,
    };
}

public static class SearchUtil
{
    /// <summary>The items whose name holds every word of the text, in any case and with any accents.</summary>
    public static List<T> SearchItems<T>(
        string searchText, IList<T> allItems, Func<T, string?> getItemNameForSearch, List<T>? filteredItems = null)
    {
        filteredItems ??= [];
        filteredItems.Clear();
        var words = searchText.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        for (var i = 0; i < allItems.Count; i++)
        {
            var name = getItemNameForSearch(allItems[i]);
            if (Array.TrueForAll(words, word => name.IndexOfIgnoreCaseAndDiacritics(word) >= 0))
                filteredItems.Add(allItems[i]);
        }

        return filteredItems;
    }
}
