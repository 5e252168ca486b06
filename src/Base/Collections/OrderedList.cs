using System.Collections;
using System.Runtime.InteropServices;

namespace Gloamcraft.Base;

/// <summary>
/// A list that is sorted by a comparison. Adding an element only marks the list as unsorted, and the next access that needs the
/// order sorts it. Enumerators are pooled, and throw an exception when the list was changed. The order of equal elements is
/// undefined.
/// </summary>
public partial class OrderedList<ElementType>(Comparison<ElementType> comparer, int initialCapacity = 0)
    : ICollection<ElementType>, IReadOnlyList<ElementType>
{
    private readonly List<ElementType> elements = new(initialCapacity);
    private bool isSorted = true;
    private int version;

    public int Count => elements.Count;

    public bool IsReadOnly => false;

    public ElementType this[int index]
    {
        get
        {
            SortIfNeeded();
            return elements[index];
        }
        set => throw new InvalidOperationException();
    }

    public void Add(ElementType item)
    {
        version++;
        elements.Add(item);
        isSorted = false;
    }

    public void AddRange(IEnumerable<ElementType> elementsToAdd)
    {
        version++;
        elements.AddRange(elementsToAdd);
        isSorted = false;
    }

    /// <summary>Always throws, because the comparison determines the position of each element.</summary>
    public void Insert(int index, ElementType item) => throw new InvalidOperationException();

    public bool Remove(ElementType item)
    {
        version++;
        return elements.Remove(item);
    }

    public void RemoveAt(int index)
    {
        SortIfNeeded();
        version++;
        elements.RemoveAt(index);
    }

    public void RemoveRange(int startIndex, int count)
    {
        SortIfNeeded();
        version++;
        elements.RemoveRange(startIndex, count);
    }

    /// <summary>Removes the matching elements. This is the only change that is allowed during an enumeration.</summary>
    public int RemoveAll(Predicate<ElementType> predicate) => elements.RemoveAll(predicate);

    public void Clear()
    {
        version++;
        elements.Clear();
        isSorted = true;
    }

    public int IndexOf(ElementType item)
    {
        SortIfNeeded();
        return elements.IndexOf(item);
    }

    public bool Contains(ElementType item) => elements.Contains(item);

    public void CopyTo(ElementType[] array, int arrayIndex)
    {
        SortIfNeeded();
        elements.CopyTo(array, arrayIndex);
    }

    public int CountElements(Predicate<ElementType>? predicate = null)
    {
        if (predicate == null)
            return Count;
        var count = 0;
        foreach (var element in GetNormalEnumerator())
        {
            if (predicate(element))
                count++;
        }
        return count;
    }

    public void SortIfNeeded()
    {
        if (!isSorted)
            ForceSort();
    }

    public void ForceSort()
    {
        try
        {
            CollectionsMarshal.AsSpan(elements).Sort(comparer);
            isSorted = true;
        }
        catch (Exception e)
        {
            NLog.FatalError(e);
        }
    }

    public IEnumerator<ElementType> GetEnumerator() => GetNormalEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetNormalEnumerator();
}
