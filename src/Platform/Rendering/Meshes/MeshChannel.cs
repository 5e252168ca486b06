namespace Gloamcraft.Platform;

/// <summary>One kind of data of a mesh: a buffer that only grows, how much of it counts, and how often it changed.</summary>
internal sealed class MeshChannel<T> where T : unmanaged
{
    private T[] buffer = [];

    public int Count { get; private set; }

    /// <summary>Rises with every change, so that a device sends only what is new.</summary>
    public int Version { get; private set; }

    public ReadOnlySpan<T> Items => buffer.AsSpan(0, Count);

    public void Set(ReadOnlySpan<T> values) => values.CopyTo(Resize(values.Length));

    /// <summary>Takes the entries at these places of the other; none when that is empty.</summary>
    public void Pick(MeshChannel<T> other, ReadOnlySpan<int> places)
    {
        var picked = Resize(other.Count == 0 ? 0 : places.Length);
        for (var i = 0; i < picked.Length; i++)
            picked[i] = other.Items[places[i]];
    }

    /// <summary>Makes room for so many entries, counts as a change, and gives the entries to write into.</summary>
    public Span<T> Resize(int count)
    {
        if (buffer.Length < count)
            Array.Resize(ref buffer, Math.Max(count, buffer.Length * 2));
        Count = count;
        Version++;
        return buffer.AsSpan(0, count);
    }
}
