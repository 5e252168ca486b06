namespace Gloamcraft.Platform;

/// <summary>The vertex data of one kind in a mesh. Its buffer only grows.</summary>
internal sealed class MeshChannel<T> where T : unmanaged
{
    private T[] buffer = [];

    public int Count { get; private set; }

    /// <summary>Increases with every change, so that the device only updates changed channels.</summary>
    public int Version { get; private set; }

    public ReadOnlySpan<T> Items => buffer.AsSpan(0, Count);

    public void Set(ReadOnlySpan<T> values) => values.CopyTo(Resize(values.Length));

    /// <summary>
    /// Copies the elements with the given indices from another channel. If that channel is empty, this one is cleared.
    /// </summary>
    public void Pick(MeshChannel<T> other, ReadOnlySpan<int> places)
    {
        var picked = Resize(other.Count == 0 ? 0 : places.Length);
        for (var i = 0; i < picked.Length; i++)
            picked[i] = other.Items[places[i]];
    }

    /// <summary>Changes the number of elements and returns them for writing. It counts as a change.</summary>
    public Span<T> Resize(int count)
    {
        if (buffer.Length < count)
            Array.Resize(ref buffer, Math.Max(count, buffer.Length * 2));
        Count = count;
        Version++;
        return buffer.AsSpan(0, count);
    }
}
