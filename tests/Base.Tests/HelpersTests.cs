/*
 * Pins down the edge cases of small helpers that need no running engine: optional values, ranges,
 * tuples, list and dictionary extensions, reflection, search and profiling. Most tests call a
 * helper with tiny inputs and compare the result directly. Garbage.Of measures allocations, and
 * the nested classes Basis and Derived are samples for the reflection helpers.
 */
using System.Diagnostics.Tracing;

namespace Gloamcraft.Base.Tests;

public class HelpersTests
{
    [Fact]
    public void Optional_values_ranges_and_tuples()
    {
        NLazy<int> lazy = default;
        Assert.False(lazy.IsAssigned);
        // Zero equals the default value but still counts as assigned, so the state can't be
        // derived from the value.
        lazy = 0;
        Assert.True(lazy.IsAssigned);
        Assert.Equal(5, (int)new NLazy<int>(false, 5));
        Assert.Equal(5, new Range<int>(1, 5).Clamp(7));
        // Comparisons with NaN are false, so the check has to demand both bounds instead of ruling
        // out values beyond them.
        Assert.False(new Range<float>(1f, 5f).IsInRange(float.NaN));

        Assert.Equal(33, Tuple.Create(1, 2).GetHashCode());
        Assert.Equal(Tuple.Create(1, "a"), Tuple.Create(1, "a"));
        // The numbers match, but the type arguments differ, and that alone makes the tuples
        // unequal.
        Assert.False(Tuple.Create(1, 2).Equals(Tuple.Create(1L, 2L)));
        // The first items decide, 1 before 2; the 9 and 0 after them don't matter.
        Assert.True(Tuple.Create(1, 9).CompareTo(Tuple.Create(2, 0)) < 0);
        // Create puts the eighth item into a tuple of its own, hence the inner parentheses. The
        // constructor below takes the eighth argument as it is and rejects a plain number.
        Assert.Equal("(1, 2, 3, 4, 5, 6, 7, (8))", Tuple.Create(1, 2, 3, 4, 5, 6, 7, 8).ToString());
        Assert.Throws<ArgumentException>(() => new Tuple<int, int, int, int, int, int, int, int>(1, 2, 3, 4, 5, 6, 7, 8));
    }

    /// <summary>
    /// The result is the index of the last element not greater than the value: 15 lies between 10
    /// and 20 and gives 1. A value below the first element gives 0 too, so callers can't tell -5
    /// from 0.
    /// </summary>
    [Theory]
    [InlineData(-5, 0)]
    [InlineData(10, 1)]
    [InlineData(15, 1)]
    [InlineData(30, 3)]
    [InlineData(99, 3)]
    public void Predecessors(int value, int expected) => Assert.Equal(expected, new[] { 0, 10, 20, 30 }.FindPredecessor(value));

    [Fact]
    public void Lists()
    {
        // Among equal elements the last one counts, here index 3.
        Assert.Equal(3, new[] { 1, 2, 2, 2, 3 }.FindPredecessor(2));
        Assert.Equal([1, 2], new[] { 1, 5, 2, 3 }.FilterByCriteria(n => n < 4, 2));
        Assert.Equal(3, new[] { 1, 5, 2, 3 }.FilterByCriteria(n => n < 4).Count);
        // The values serve as their own weights, so 5 must be drawn at either end of the list and
        // zeros can't be.
        Assert.Equal(5, new List<int> { 0, 0, 5 }.PickRandomFromWeightedList(weight => weight));
        Assert.Equal(5, new List<int> { 5, 0, 0 }.PickRandomFromWeightedList(weight => weight));
        // With 300 draws from three elements, the chance of missing one is below 1 in 10^50.
        var drawn = Enumerable.Range(0, 300).Select(_ => new[] { 1, 2, 3 }.GetRandom()).ToHashSet();
        Assert.Equal(3, drawn.Count);
        var shuffled = Enumerable.Range(0, 50).ToList();
        shuffled.Shuffle();
        Assert.Equal(Enumerable.Range(0, 50), shuffled.Order());
        // The end index is exclusive, so 1 to 3 takes the elements at 1 and 2.
        Assert.Equal([2, 3], new[] { 1, 2, 3 }.Slice(1, 3));
        var visited = new List<(int, int)>();
        new int[2, 3].ForEach((i, j) => visited.Add((i, j)));
        // The first index runs fastest, unlike in the usual nested loops.
        Assert.Equal([(0, 0), (1, 0), (0, 1), (1, 1), (0, 2), (1, 2)], visited);
    }

    [Fact]
    public void Dictionaries_are_enumerated_without_allocating()
    {
        var dictionary = Enumerable.Range(0, 10).ToDictionary(n => n, n => n * n);
        // The squares of 0 to 9 add up to 285. This first call also does the one-time work, so
        // that the next line measures plain enumeration.
        Assert.Equal(285, Sum(dictionary));
        Assert.Equal(0, Garbage.Of(() => Sum(dictionary)));
        dictionary.RemoveAll(pair => pair.Value > 10);
        Assert.Equal([0, 1, 2, 3], dictionary.Keys);

        static int Sum(Dictionary<int, int> dictionary)
        {
            var sum = 0;
            foreach (var pair in dictionary.Reusable())
                sum += pair.Value;
            return sum;
        }
    }

    [Fact]
    public void Types_fields_and_search()
    {
        // The nested type is given with a dot, where reflection's own names have a plus sign.
        Assert.Equal(
            typeof(DictionaryExtensions.DictionaryEnumerator<,>),
            ReflectionHelper.GetType("Gloamcraft.Base.DictionaryExtensions.DictionaryEnumerator`2"));
        Assert.Null(ReflectionHelper.GetType("No.Such.Type"));
        Assert.Null(ReflectionHelper.GetType("No.Such.Type, Version=1"));
        Assert.Equal("Dictionary<String,Int32>", ReflectionHelper.GenerateClassNameForType(typeof(Dictionary<string, int>)));
        // The field is private in the base class, and reflection doesn't list such fields for the
        // derived type, so the helper must look through the base types.
        Assert.Equal(7, ReflectionHelper.GetFieldValue(new Derived(), "hidden"));
        Assert.Contains(
            "missing",
            Assert.Throws<ReflectionHelper.FieldNameNotFoundException>(() =>
                ReflectionHelper.GetFieldValue(new Derived(), "missing")).Message);
        // Fields of the derived class come first. Skipped, Fixed and hidden are left out, being
        // non-serialized, read-only and private.
        Assert.Equal(["Open", "Below"], ReflectionHelper.GetAllSerializableFields(typeof(Derived)).Select(field => field.Name));
        object? number = (short)3;
        Assert.True(ReflectionHelper.MakeAssignableIfPossible(ref number, typeof(short), typeof(float)));
        Assert.Equal(3f, number);
        Assert.Equal(3, EnumUtil.GetMaxValue<StringValidator.InputFilter>());
        Assert.Equal(Enum.GetValues<EventKeywords>(), EnumUtil.GetValues<EventKeywords>());
        // The search text is split into words, and an item must contain both, in whatever order or
        // case. "abc" lacks "cd".
        Assert.Equal(["Abcd", "cd xx AB"], SearchUtil.SearchItems(" ab  cd ", new[] { "Abcd", "abc", "cd xx AB" }, name => name));
    }

    /// <summary>
    /// Starting the outer profiler twice counts as two calls, and it needs as many stops. The inner
    /// one runs in between and ends with the using block, so its time is taken off the outer one's
    /// own time.
    /// </summary>
    [Fact]
    public void Time_of_a_nested_profiler_is_subtracted_from_the_outer_one()
    {
        var outer = new StopwatchProfiler();
        var inner = new StopwatchProfiler();
        outer.Start();
        outer.Start();
        using (inner)
            inner.Start();
        outer.Stop();
        outer.Stop();
        Assert.Equal(2, outer.NumberOfCalls);
        Assert.Equal(outer.ElapsedMilliseconds - inner.ElapsedMilliseconds, outer.ElapsedMillisecondsSelf, 6);
    }

#pragma warning disable CS0414, CS0649, CA1823
    private class Basis
    {
        public int Below;
        [NonSerialized] public int Skipped;
        public readonly int Fixed;
        private readonly int hidden = 7;
    }

    private sealed class Derived : Basis
    {
        public int Open;
    }
}
