namespace Gloamcraft.Platform;

/// <summary>The type of a property's value.</summary>
internal enum PropertyKind : byte
{
    Number,
    Vector,
    Texture,
    Matrix,
    Numbers,
    Vectors,
}

/// <summary>
/// Values of shader properties by id. Tables are small, so an array with a linear search needs the least memory and time. Arrays
/// are reused.
/// </summary>
internal sealed class PropertyTable
{
    internal struct Entry
    {
        public int Id;
        public PropertyKind Kind;
        /// <summary>The number of used elements in an array.</summary>
        public int Length;
        public Vector4 Value;
        public object? Reference;
        /// <summary>The part of the texture that is used: the scale in x and y, and the offset in z and w.</summary>
        public Vector4 Frame;
    }

    internal static readonly Vector4 WholeFrame = new(1, 1, 0, 0);

    private Entry[] entries = new Entry[4];

    public int Count { get; private set; }

    public int IndexOf(int id)
    {
        for (var i = 0; i < Count; i++)
        {
            if (entries[i].Id == id)
                return i;
        }
        return -1;
    }

    public bool Contains(int id) => IndexOf(id) >= 0;

    public bool TryGet(int id, out Entry entry)
    {
        var index = IndexOf(id);
        entry = index < 0 ? default : entries[index];
        return index >= 0;
    }

    public void Set(int id, float value) => Slot(id, PropertyKind.Number).Value = new Vector4(value, 0, 0, 0);

    public void Set(int id, Vector4 value) => Slot(id, PropertyKind.Vector).Value = value;

    public void Set(int id, Texture? value) => Slot(id, PropertyKind.Texture).Reference = value;

    public void SetFrame(int id, Vector4 frame) => Slot(id, PropertyKind.Texture).Frame = frame;

    public void Set(int id, in Matrix4x4 value)
    {
        ref var entry = ref Slot(id, PropertyKind.Matrix);
        var holder = entry.Reference as Matrix4x4[] ?? new Matrix4x4[1];
        holder[0] = value;
        entry.Reference = holder;
        entry.Length = 1;
    }

    public void Set(int id, ReadOnlySpan<float> values) => SetArray(ref Slot(id, PropertyKind.Numbers), values);
    public void Set(int id, ReadOnlySpan<Vector4> values) => SetArray(ref Slot(id, PropertyKind.Vectors), values);

    public void Clear()
    {
        Array.Clear(entries, 0, Count);
        Count = 0;
    }

    public void CopyFrom(PropertyTable other)
    {
        Clear();
        if (entries.Length < other.Count)
            entries = new Entry[other.Count];
        Count = other.Count;
        for (var i = 0; i < Count; i++)
        {
            entries[i] = other.entries[i];
            // Arrays are copied, because each table changes its own.
            if (entries[i].Reference is Array array)
                entries[i].Reference = array.Clone();
        }
    }

    private static void SetArray<T>(ref Entry entry, ReadOnlySpan<T> values)
    {
        if (entry.Reference is not T[] array || array.Length < values.Length)
            entry.Reference = array = new T[values.Length];
        values.CopyTo(array);
        entry.Length = values.Length;
    }

    private ref Entry Slot(int id, PropertyKind kind)
    {
        var index = IndexOf(id);
        if (index < 0)
        {
            if (Count == entries.Length)
                Array.Resize(ref entries, Count * 2);
            index = Count++;
            entries[index] = new Entry { Id = id, Kind = kind, Frame = WholeFrame };
        }
        ref var entry = ref entries[index];
        if (entry.Kind != kind)
            entry = new Entry { Id = id, Kind = kind, Frame = WholeFrame };
        return ref entry;
    }
}
