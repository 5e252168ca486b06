namespace Gloamcraft.Base;

public static class SortUtil
{
    /// <summary>
    /// Compares by existence, with missing objects first. Returns null when both objects exist, so that the caller must compare
    /// them.
    /// </summary>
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
    /// <summary>Returns the items whose name contains each word of the text, ignoring case and accents.</summary>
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
