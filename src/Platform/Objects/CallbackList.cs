namespace Gloamcraft.Platform;

/// <summary>
/// The components with a certain callback, sorted by their declared order and then by age. The list can change while it is
/// enumerated: removed components are skipped, and added ones are included from the next time on.
/// </summary>
internal sealed class CallbackList
{
    private struct Entry
    {
        public int Order;
        public long Age;
        public Component? Component;

        public readonly int CompareTo(int order, long age) => Order != order ? Order.CompareTo(order) : Age.CompareTo(age);
    }

    private readonly List<Component?> added = [];
    private Entry[] entries = new Entry[64];
    private int count;
    private int holes;
    private int enumerations;

    public int Count => count;
    public Component? this[int index] => entries[index].Component;

    public void Add(Component component) => added.Add(component);

    public void Remove(Component component)
    {
        var index = IndexOf(component.Type.Order, component.InstanceId);
        if (index >= 0 && entries[index].Component != null)
        {
            entries[index].Component = null;
            holes++;
            return;
        }
        index = added.LastIndexOf(component);
        if (index >= 0)
            added[index] = null;
    }

    /// <summary>Begins an enumeration of <see cref="Count"/> entries, of which the empty ones must be skipped.</summary>
    public void Begin()
    {
        if (enumerations++ > 0)
            return;
        if (holes > 0)
            Compact();
        foreach (var component in added)
        {
            if (component != null)
                Insert(component);
        }
        added.Clear();
    }

    public void End() => enumerations--;

    public void Clear()
    {
        Array.Clear(entries, 0, count);
        added.Clear();
        count = holes = enumerations = 0;
    }

    private void Compact()
    {
        var kept = 0;
        for (var i = 0; i < count; i++)
        {
            if (entries[i].Component != null)
                entries[kept++] = entries[i];
        }
        Array.Clear(entries, kept, count - kept);
        count = kept;
        holes = 0;
    }

    private void Insert(Component component)
    {
        if (count == entries.Length)
            Array.Resize(ref entries, count * 2);
        var entry = new Entry { Order = component.Type.Order, Age = component.InstanceId, Component = component };
        var place = count++;
        for (; place > 0 && entries[place - 1].CompareTo(entry.Order, entry.Age) > 0; place--)
            entries[place] = entries[place - 1];
        entries[place] = entry;
    }

    private int IndexOf(int order, long age)
    {
        var low = 0;
        var high = count - 1;
        while (low <= high)
        {
            var middle = (low + high) >>> 1;
            var comparison = entries[middle].CompareTo(order, age);
            if (comparison == 0)
                return middle;
            if (comparison < 0)
                low = middle + 1;
            else
                high = middle - 1;
        }
        return -1;
    }
}
