namespace Gloamcraft.Battle;

/// <summary>
/// A quicksort whose result is fixed even for equal elements. Their order influences a bot's decisions, which every peer and
/// replay must repeat, so the framework's sort cannot be used and this algorithm must not change.
/// </summary>
public static class UnstableSort
{
    public static void Sort<T>(List<T> list, Comparison<T> compare)
    {
        if (list.Count > 1)
            Sort(list, 0, list.Count - 1, compare);
    }

    private static void Sort<T>(List<T> list, int low0, int high0, Comparison<T> compare)
    {
        if (low0 >= high0)
            return;
        int low = low0, high = high0;
        var pivot = list[low0 + (high0 - low0) / 2];
        while (true)
        {
            while (low < high0 && compare(list[low], pivot) < 0)
                low++;
            while (high > low0 && compare(pivot, list[high]) < 0)
                high--;
            if (low > high)
                break;
            (list[low], list[high]) = (list[high], list[low]);
            low++;
            high--;
        }
        if (low0 < high)
            Sort(list, low0, high, compare);
        if (low < high0)
            Sort(list, low, high0, compare);
    }
}
