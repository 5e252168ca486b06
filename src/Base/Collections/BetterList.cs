using System.Collections;
using System.Numerics;

namespace Gloamcraft.Base;

/// <summary>
/// A growable list whose array and length are public, so that performance-critical code can work on the array directly. Elements
/// beyond the length have the default value.
/// </summary>
public class BetterList<T> : IEnumerable<T>
{
    public const int MinimumBufferSize = 32;
    public const int ApproximateBufferLevels = 17;

    public T[]? buffer;
    public int size;

    private T[]?[]? approximateBuffers;

    public int Count => size;

    /// <summary>The index is checked against the capacity and not against the length.</summary>
    public T this[int i]
    {
        get => (buffer ?? throw new IndexOutOfRangeException())[i];
        set => (buffer ?? throw new IndexOutOfRangeException())[i] = value;
    }

    private int Capacity => buffer?.Length ?? 0;

    public void Add(T item)
    {
        if (buffer == null || size == buffer.Length)
            AllocateMore();
        buffer![size++] = item;
    }

    /// <summary>Adds the given number of copies of the value.</summary>
    public void AddRange(T item, int amount)
    {
        if (Capacity < size + amount)
            Resize(size + amount);
        buffer.AsSpan(size, amount).Fill(item);
        size += amount;
    }

    public void Insert(int index, T item)
    {
        if (size == Capacity)
            AllocateMore();
        index = Math.Max(index, 0);
        if (index >= size)
        {
            Add(item);
            return;
        }
        Array.Copy(buffer!, index, buffer!, index + 1, size - index);
        buffer![index] = item;
        size++;
    }

    public int IndexOf(T item) => buffer == null ? -1 : Array.IndexOf(buffer, item, 0, size);

    public bool Contains(T item) => IndexOf(item) >= 0;

    public bool Remove(T item)
    {
        var index = IndexOf(item);
        RemoveAt(index);
        return index >= 0;
    }

    public void RemoveAt(int index)
    {
        if (index >= 0 && index < size)
            Shift(index, -1);
    }

    public int RemoveAll(Predicate<T>? match)
    {
        if (match == null || buffer == null)
            return 0;
        var kept = 0;
        var old = size;
        for (var i = 0; i < old; i++)
        {
            if (!match(buffer[i]))
                buffer[kept++] = buffer[i];
        }
        Array.Clear(buffer, kept, old - kept);
        size = kept;
        return old - kept;
    }

    /// <summary>
    /// Moves the elements from <paramref name="start"/> on. A negative delta removes that many elements. A positive one creates a
    /// gap, for which the capacity must be sufficient.
    /// </summary>
    public void Shift(int start, int delta)
    {
        var source = delta < 0 ? start - delta : start;
        if (source < size)
            Array.Copy(buffer!, source, buffer!, source + delta, size - source);
        else if (size + delta > Capacity)
            throw new ArgumentException("The list has no room for the gap.", nameof(delta));
        size += delta;
        if (delta < 0)
            Array.Clear(buffer!, size, -delta);
    }

    /// <summary>The sort is not stable.</summary>
    public void Sort(IComparer<T>? comparer = null)
    {
        if (buffer != null)
            Array.Sort(buffer, 0, size, comparer);
    }

    /// <summary>The capacity stays the same.</summary>
    public void Clear()
    {
        if (buffer != null)
            Array.Clear(buffer, 0, size);
        size = 0;
    }

    public void Release()
    {
        buffer = null;
        size = 0;
    }

    public void Trim()
    {
        if (size == 0)
            buffer = null;
        else if (size < Capacity)
            Resize(size);
    }

    public void AllocateMore() => Resize(Math.Max(Capacity * 2, MinimumBufferSize));

    /// <summary>Increases the capacity to a power of two.</summary>
    public void MakeLargerThan(int numberOfElements)
    {
        var target = Math.Max(size, Math.Max(MinimumBufferSize, numberOfElements));
        if (Capacity < target)
            Resize((int)BitOperations.RoundUpToPowerOf2((uint)target));
    }

    public void FillWith(T value, int amount)
    {
        if (Capacity < amount)
            Resize(amount);
        buffer.AsSpan(0, amount).Fill(value);
        size = Math.Max(size, amount);
    }

    /// <summary>Appends this list to another one.</summary>
    public void CopyTo(BetterList<T> dest)
    {
        if (buffer == null || size == 0)
            return;
        var count = size;
        if (dest.Capacity < dest.size + count)
            dest.Resize(dest.size + count);
        Array.Copy(buffer, 0, dest.buffer!, dest.size, count);
        dest.size += count;
    }

    public T? Pop()
    {
        if (buffer == null || size == 0)
            return default;
        var item = buffer[--size];
        buffer[size] = default!;
        return item;
    }

    /// <summary>Returns the internal array, which may be longer than the list.</summary>
    public T[]? ToArray() => buffer;

    /// <summary>
    /// Copies the elements to a shared array whose length is the next power of two. The remaining elements have the default
    /// value. A later call for a list of similar length overwrites the array.
    /// </summary>
    public T[]? ToApproximateArray()
    {
        if (size < 1)
            return null;
        var level = Math.Max(1, 32 - BitOperations.LeadingZeroCount((uint)(size - 1)));
        if (level >= ApproximateBufferLevels)
            return ToArray();
        approximateBuffers ??= new T[]?[ApproximateBufferLevels];
        var array = approximateBuffers[level] ??= new T[1 << level];
        Array.Copy(buffer!, array, size);
        Array.Clear(array, size, array.Length - size);
        return array;
    }

    /// <summary>
    /// The length and the array are read at every step, so the loop also reaches elements that are added meanwhile.
    /// </summary>
    public IEnumerator<T> GetEnumerator()
    {
        if (buffer == null)
            yield break;
        for (var i = 0; i < size; i++)
            yield return buffer[i];
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    private void Resize(int capacity) => Array.Resize(ref buffer, capacity);
}
