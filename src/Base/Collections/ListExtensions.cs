using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Gloamcraft.Base;

public static partial class ListExtensions
{
    public static bool IsNullOrEmpty<T>([NotNullWhen(false)] this ICollection<T>? collection) => collection is not { Count: > 0 };

    public static void ClearIfNotNull<T>(this ICollection<T>? collection) => collection?.Clear();

    /// <summary>Returns an empty sequence instead of null.</summary>
    public static IEnumerable<T> Safe<T>(this IEnumerable<T>? collection) => collection ?? [];

    /// <summary>Adds all elements to the destination without clearing it.</summary>
    public static void CopyTo<T>(this IEnumerable<T> original, ICollection<T> destination)
    {
        foreach (var element in original)
            destination.Add(element);
    }

    public static void ExpandIfNeeded<T>(this IList<T?> list, int minCount) => list.ExpandIfNeeded(minCount, default);

    public static void ExpandIfNeeded<T>(this IList<T> list, int minCount, T newElementsValue)
    {
        while (list.Count < minCount)
            list.Add(newElementsValue);
    }

    public static void AddRange<TIn, TOut>(this IList<TOut> outList, IList<TIn> collection, Func<TIn, TOut> converter)
    {
        for (var i = 0; i < collection.Count; i++)
            outList.Add(converter(collection[i]));
    }

    public static void AddRangeUnique<T>(this IList<T> list, IEnumerable<T> other)
    {
        foreach (var element in other)
        {
            if (!list.Contains(element))
                list.Add(element);
        }
    }

    public static List<TOut> ConvertAll<TIn, TOut>(this IList<TIn> list, Func<TIn, TOut> converter)
    {
        var result = new List<TOut>(list.Count);
        result.AddRange(list, converter);
        return result;
    }

    public static int CountAll<T>(this IList<T> list, Predicate<T> predicate)
    {
        if (list == null || predicate == null)
            throw new ArgumentException("Both list and predicate must not be null!");
        var count = 0;
        for (var i = 0; i < list.Count; i++)
        {
            if (predicate(list[i]))
                count++;
        }
        return count;
    }

    public static T? Find<T>(this IList<T>? list, Predicate<T> predicate)
    {
        if (list is not { Count: > 0 })
            return default;
        ArgumentNullException.ThrowIfNull(predicate);
        for (var i = 0; i < list.Count; i++)
        {
            if (predicate(list[i]))
                return list[i];
        }
        return default;
    }

    /// <summary>Returns at most the given number of elements. If it is less than 1, there is no limit.</summary>
    public static List<T> FilterByCriteria<T>(
        this ICollection<T> listToSearch, Predicate<T> criteria, int maximumNumberOfElement = 0)
    {
        ArgumentNullException.ThrowIfNull(criteria);
        var result = new List<T>();
        foreach (var element in listToSearch)
        {
            if (!criteria(element))
                continue;
            result.Add(element);
            if (result.Count == maximumNumberOfElement)
                break;
        }

        return result;
    }

    public static T? FindAndRemove<T>(this IList<T> list, Predicate<T> filter)
    {
        for (var i = 0; i < list.Count; i++)
        {
            if (!filter(list[i]))
                continue;
            var found = list[i];
            if (found != null)
                list.Remove(found);
            return found;
        }

        return default;
    }

    public static T? GetSafe<T>(this IList<T> list, int index) => index >= 0 && index < list.Count ? list[index] : default;

    /// <summary>Like <see cref="GetSafe"/>, but the list may be null.</summary>
    public static T? TryGet<T>(this IList<T>? list, int index) => list == null ? default : list.GetSafe(index);

    public static void Swap<T>(this IList<T> list, int indexA, int indexB)
    {
        if (indexA != indexB)
            (list[indexA], list[indexB]) = (list[indexB], list[indexA]);
    }

    /// <summary>Adds the objects that the list doesn't contain. Objects are compared by reference.</summary>
    public static void Merge<T>(this IList<T> toList, IList<T> fromList)
        where T : class
    {
        for (var i = 0; i < fromList.Count; i++)
        {
            var known = false;
            for (var j = 0; j < toList.Count && !known; j++)
                known = ReferenceEquals(toList[j], fromList[i]);
            if (!known)
                toList.Add(fromList[i]);
        }
    }

    public static void MergeStringList(this IList<string> toList, IList<string> fromList, StringComparison comparisonMode)
    {
        for (var i = 0; i < fromList.Count; i++)
        {
            var known = false;
            for (var j = 0; j < toList.Count && !known; j++)
                known = fromList[i].Equals(toList[j], comparisonMode);
            if (!known)
                toList.Add(fromList[i]);
        }
    }

    /// <summary>Not an extension method, because it would conflict with the .NET method for arrays.</summary>
    [return: NotNullIfNotNull(nameof(list))]
    public static object?[]? ToArray(IList? list)
    {
        if (list == null)
            return null;
        var result = new object?[list.Count];
        list.CopyTo(result, 0);
        return result;
    }

    public static bool SequenceEquals(this IList first, IList second)
    {
        if (first.Count != second.Count)
            return false;
        for (var i = 0; i < first.Count; i++)
        {
            if (!Equals(first[i], second[i]))
                return false;
        }
        return true;
    }

    public static bool SequenceEqual(this byte[] first, byte[] second) => first.AsSpan().SequenceEqual(second);

    /// <summary>Returns the index of the item, or the complement of the index of the first larger element.</summary>
    public static int BinarySearch<T>(this List<T> list, T item, Comparison<T> comparison) =>
        list.BinarySearch(item, Comparer<T>.Create(comparison));

    /// <summary>
    /// Returns the index of the last element that is not greater than the value, or 0 when all are greater. The list must be
    /// sorted in ascending order.
    /// </summary>
    public static int FindPredecessor<T>(this IList<T> list, T value)
        where T : IComparable<T>
    {
        if (list is not { Count: > 0 })
            throw new ArgumentException("List can't be null or empty");
        var low = 0;
        var high = list.Count;
        var result = 0;
        while (low < high)
        {
            result = (low + high) / 2;
            if (value.CompareTo(list[result]) < 0)
            {
                high = result;
            }
            else
            {
                low = result + 1;
                if (low == list.Count || value.CompareTo(list[low]) < 0)
                    break;
            }
        }

        return result;
    }
}
