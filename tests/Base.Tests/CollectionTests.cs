namespace Gloamcraft.Base.Tests;

public class CollectionTests
{
    [Fact]
    public void Pool_returns_the_object_that_was_released_last()
    {
        var made = 0;
        var pool = new SimplePool<object>(() =>
        {
            made++;
            return new object();
        }, 3);
        object a = pool.Fetch(), b = pool.Fetch();
        pool.Fetch();
        pool.Fetch();
        Assert.Equal(4, made);
        pool.Release(a);
        pool.Release(b);
        Assert.Same(b, pool.Fetch());
        Assert.Same(a, pool.Fetch());
        Assert.Throws<ArgumentNullException>(() => pool.Release(null!));
    }

    [Fact]
    public void Tracking_pool_can_release_all_objects()
    {
        var released = 0;
        var pool = new TrackingPool<object>(() => new object(), 0, _ => released++);
        var item = pool.Fetch();
        pool.Fetch();
        pool.ReleaseAll();
        Assert.Equal((2, 2, 0), (released, pool.Count, pool.ActiveItems.Count));
        Assert.Equal("Returned object not created by pool", Assert.Throws<ArgumentException>(() => pool.Release(item)).Message);
    }

    [Fact]
    public void Indexed_pool_has_one_object_for_each_index()
    {
        var calls = new List<string>();
        var pool = new IndexedPool<object>(() => new object(), 2, (_, i) => calls.Add("r" + i), (_, i) => calls.Add("f" + i));
        var item = pool.Fetch(5);
        Assert.Same(item, pool.Fetch(5));
        Assert.Same(item, pool.Fetch(5, true));
        pool.Release(7);
        pool.Release(5);
        Assert.False(pool.IsActive(5));
        Assert.Equal(["r-1", "r-1", "f5", "f5", "r5"], calls);
    }

    [Fact]
    public void Processing_pooled_objects_visits_the_last_ones_and_keeps_the_order()
    {
        using var log = new LogCapture();
        var pool = new BasePool<string>(() => "new");
        foreach (var item in (string[])["A", "B", "C"])
            pool.Release(item);
        var seen = new List<string>();
        pool.ProcessPoolItems(item =>
        {
            seen.Add(item);
            throw new InvalidOperationException();
        }, 2);
        Assert.Equal(["B", "C"], seen);
        Assert.Equal(["C", "B", "A"], pool.CachedItems);
        Assert.Equal(2, log.Errors.Count());
    }

    [Fact]
    public void Temporary_lists_are_reused_only_on_the_same_thread()
    {
        var list = TemporaryLists.Fetch<DateTimeOffset>();
        list.AddRange(new DateTimeOffset[1000]);
        TemporaryLists.Release(list);
        List<DateTimeOffset>? other = null;
        var thread = new Thread(() => other = TemporaryLists.Fetch<DateTimeOffset>());
        thread.Start();
        thread.Join();
        var again = TemporaryLists.Fetch<DateTimeOffset>();
        Assert.NotSame(list, other);
        Assert.Same(list, again);
        Assert.Empty(again);
        Assert.True(again.Capacity >= 1000);
    }

    [Fact]
    public void Ordered_list_is_enumerated_in_order_in_both_directions_and_filtered()
    {
        var list = new OrderedList<int>((a, b) => a.CompareTo(b));
        list.AddRange([3, 1, 2]);
        Assert.Equal(1, list[0]);
        Assert.Equal([1, 2, 3], list);
        Assert.Equal([3, 2, 1], list.Reverse());
        Assert.Equal([1, 3], list.Where(i => i % 2 == 1));
        Assert.Equal([3, 1], list.Where(i => i % 2 == 1, reverse: true));
        Assert.Equal((2, 3), (list.CountElements(i => i % 2 == 1), list.CountElements()));
        Assert.Throws<InvalidOperationException>(() => list[0] = 4);
    }

    [Fact]
    public void Untyped_enumeration_returns_the_same_items()
    {
        var list = new OrderedList<int>((a, b) => a.CompareTo(b));
        list.AddRange([3, 1, 2]);
        Assert.Equal([3, 2, 1], list.Reverse().Cast<object>());
        Assert.Equal([3, 1], list.Where(i => i % 2 == 1, reverse: true).Cast<object>());
        var dictionary = new Dictionary<string, int> { ["a"] = 1 };
        Assert.Equal(KeyValuePair.Create("a", 1), Assert.Single(dictionary.Reusable().Cast<object>()));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Enumeration_continues_after_RemoveAll_and_fails_after_Remove(bool backwards)
    {
        var list = new OrderedList<int>((a, b) => a.CompareTo(b));
        list.AddRange([1, 2, 3, 4]);
        var seen = new List<int>();
        foreach (var i in backwards ? list.Reverse() : list.GetNormalEnumerator())
        {
            seen.Add(i);
            list.RemoveAll(other => other >= 3);
        }
        Assert.Equal(backwards ? [4, 2, 1] : [1, 2], seen);
        Assert.Throws<InvalidOperationException>(() =>
        {
            foreach (var i in backwards ? list.Reverse() : list.GetNormalEnumerator())
                list.Remove(99);
        });
    }

    [Fact]
    public void Failed_sort_is_reported_and_tried_again()
    {
        using var log = new LogCapture();
        var fails = true;
        var list = new OrderedList<int>((a, b) => fails ? throw new InvalidOperationException() : a.CompareTo(b));
        list.AddRange([2, 1]);
        _ = list[0];
        fails = false;
        Assert.Equal(1, list[0]);
        Assert.Single(log.Errors);
    }

    [Fact]
    public void BetterList_grows_by_its_capacity_rules()
    {
        var list = new BetterList<int>();
        Assert.Equal((0, 0), (list.Pop(), list.Count()));
        list.AddRange(7, 5);
        Assert.Equal(5, list.buffer!.Length);
        list.FillWith(1, 3);
        list.Insert(-4, 0);
        list.Insert(99, 9);
        Assert.Equal([0, 1, 1, 1, 7, 7, 9], list);
        Assert.Equal(2, list.RemoveAll(i => i == 7));
        Assert.Equal([0, 1, 1, 1, 9, 0, 0], list.buffer.Take(7));
        var array = list.ToApproximateArray();
        Assert.Equal([0, 1, 1, 1, 9, 0, 0, 0], array!);
        list.AddRange(2, 2);
        Assert.Same(array, list.ToApproximateArray());
        list.AddRange(2, 2);
        Assert.Equal(16, list.ToApproximateArray()!.Length);
        list.MakeLargerThan(33);
        Assert.Equal(64, list.buffer.Length);
        list.Shift(1, -3);
        Assert.Equal([0, 9, 2, 2, 2, 2], list);
    }

    [Theory]
    [InlineData(7, "ab", true)]
    [InlineData(6, "a", true)]
    [InlineData(11, "", false)]
    public void Cache_releases_its_oldest_entries(int size, string released, bool stored)
    {
        var gone = "";
        var cache = new LimitedSizeDictionary<string, (string Name, int Size)>(10, v => v.Size, v => gone += v.Name);
        cache.Put("a", ("a", 4));
        cache.Put("b", ("b", 4));
        cache.Get("a");
        Assert.Equal(stored, cache.Put("c", ("c", size)));
        Assert.Equal(released, gone);
        Assert.Equal(stored ? size : 0, cache.Remove("c").Size);
    }

    [Fact]
    public void Cache_tolerates_rounding_errors_of_its_total_size()
    {
        var cache = new LimitedSizeDictionary<int, float>(1f, v => v);
        for (var i = 0; i < 1000; i++)
            Assert.True(cache.Put(i, i % 7 == 0 ? 1f : 0.1f * (i % 7)));
    }
}
