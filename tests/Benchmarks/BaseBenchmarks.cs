/*
 * Measures dispatching to handlers, borrowing a pooled list and hashing a table. The constructor
 * prepares the subscriptions and the table, so their cost stays out of the measured methods. The
 * handlers all add to one shared sum.
 */
using System.Linq;
using BenchmarkDotNet.Attributes;
using Gloamcraft.Battle;

namespace Gloamcraft.Benchmarks;

/// <summary>Measures what runs many times in every frame and tick. None of it may allocate.</summary>
[InProcess]
[MemoryDiagnoser]
public class BaseBenchmarks
{
    private readonly NDelegate<int> plain = new();
    private readonly NOrderedDelegate<int> ordered = new();
    private readonly EventDispatcher events = new();
    private readonly EventType type = EventManager.CreateEventType();
    private readonly EventArgs args = new(null, false, false);
    private readonly ValuesPerLevel fields = new();
    private readonly HashCodeStreamWriterZl hash = new();
    private int sum;

    public BaseBenchmarks()
    {
        for (var i = 0; i < 10; i++)
        {
            // A for loop has a single variable that its lambdas would share, so without this copy
            // every handler would add 10. With it, Dispatch(1) on either delegate adds (1 + 0) +
            // ... + (1 + 9) = 55 to sum.
            var own = i;
            plain.Subscribe(value => sum += value + own);
            ordered.Subscribe(own, value => sum += value + own);
            events.Subscribe(type, () => sum += own);
        }
        // 100 rows of 100 values give the 10,000 fields that Hash writes.
        for (var i = 0; i < 100; i++)
            fields.rows.Add(new ValueList { Values = [.. Enumerable.Range(0, 100)] });
    }

    [Benchmark(Description = "A delegate calls 10 handlers")]
    public void Delegate() => plain.Dispatch(1);

    [Benchmark(Description = "An ordered delegate calls 10 handlers")]
    public void OrderedDelegate() => ordered.Dispatch(1);

    [Benchmark(Description = "An event reaches 10 handlers")]
    public void Event() => events.Dispatch(type, args);

    [Benchmark(Description = "A pooled list is borrowed, filled and returned")]
    public void PooledList()
    {
        var list = TemporaryLists.Fetch<int>();
        list.Add(1);
        TemporaryLists.Release(list);
    }

    [Benchmark(Description = "The hash of 10,000 fields")]
    public int Hash()
    {
        // The writer is reused between calls, so it is reset first to keep earlier runs out of the
        // result.
        hash.Reset();
        hash.Write(fields);
        return hash.CurrentHash;
    }
}
