/*
 * Provides immutable tuples of one to seven elements, and longer ones by nesting another tuple as
 * the last element. Each concrete class hands its elements to TupleBase as an object array and
 * also keeps them in typed properties. TupleBase does all comparing, hashing, sorting and printing
 * on that array, so the concrete classes hold only data. The overloads without a comparer forward
 * to those that take one, using the default comparers. The static Tuple class creates instances
 * with inferred type arguments.
 */
using System.Collections;

namespace Gloamcraft.Base;

/// <summary>
/// Lets the caller choose how elements are compared. Equality and hash code only agree when both
/// are given the same comparer.
/// </summary>
public interface IStructuralEquatable
{
    bool Equals(object? other, IEqualityComparer comparer);

    int GetHashCode(IEqualityComparer comparer);
}

/// <summary>
/// Orders by elements with a comparer from the caller. The result is negative, zero or positive, as
/// with IComparable.
/// </summary>
public interface IStructuralComparable
{
    int CompareTo(object? other, IComparer comparer);
}

/// <summary>The base class of all tuples. They are compared, hashed and sorted element by element.</summary>
public abstract class TupleBase(params object?[] items) : IStructuralEquatable, IStructuralComparable, IComparable
{
    /// <summary>
    /// Holds the same elements as the typed properties, in the same order, with value types boxed.
    /// It is never written after construction, so both stay in step.
    /// </summary>
    private readonly object?[] items = items;

    /// <summary>
    /// The default comparer calls the elements' own Equals, so a nested tuple is again compared
    /// element by element.
    /// </summary>
    public override bool Equals(object? obj) => Equals(obj, EqualityComparer<object>.Default);

    public override int GetHashCode() => GetHashCode(EqualityComparer<object>.Default);

    /// <summary>
    /// Null elements appear as empty text, and a nested tuple keeps its own parentheses, as in (1,
    /// 2, 3, 4, 5, 6, 7, (8)).
    /// </summary>
    public override string ToString() => $"({string.Join(", ", items)})";

    public virtual bool Equals(object? other, IEqualityComparer comparer)
    {
        // Null has no type and so fails here too. The exact type includes the type arguments, so a
        // Tuple of int never equals a Tuple of long. It also guarantees arrays of equal length,
        // which the loop relies on.
        if (other?.GetType() != GetType())
            return false;
        var others = ((TupleBase)other).items;
        for (var i = 0; i < items.Length; i++)
        {
            if (!comparer.Equals(items[i], others[i]))
                return false;
        }
        return true;
    }

    public virtual int GetHashCode(IEqualityComparer comparer)
    {
        var hash = 0;
        // The factor makes the order count: with the default comparer, the integers (1, 2) give 1
        // * 31 + 2 = 33, but (2, 1) gives 63. Null adds 0 without reaching the comparer, and
        // overflow wraps around.
        foreach (var item in items)
            hash = unchecked(hash * 31 + (item == null ? 0 : comparer.GetHashCode(item)));
        return hash;
    }

    public virtual int CompareTo(object? other, IComparer comparer)
    {
        // Null sorts before every tuple.
        if (other == null)
            return 1;
        // Only tuples of exactly the same type have an order, so a list of mixed tuple types can't
        // be sorted.
        if (other.GetType() != GetType())
            throw new ArgumentException("other");
        var others = ((TupleBase)other).items;
        var result = 0;
        // Stops at the first difference, so earlier elements outweigh later ones: (1, 5) against
        // (1, 3) is decided by the second element. A nested tuple is passed to the comparer as one
        // element.
        for (var i = 0; i < items.Length && result == 0; i++)
            result = comparer.Compare(items[i], others[i]);
        return result;
    }

    /// <summary>
    /// The default comparer needs IComparable on elements that differ and throws otherwise. It
    /// compares strings by the culture that is current at the time.
    /// </summary>
    public virtual int CompareTo(object? other) => CompareTo(other, Comparer.Default);
}

public static class Tuple
{
    public static Tuple<T1> Create<T1>(T1 item1) => new(item1);

    public static Tuple<T1, T2> Create<T1, T2>(T1 item1, T2 item2) => new(item1, item2);

    public static Tuple<T1, T2, T3> Create<T1, T2, T3>(T1 item1, T2 item2, T3 item3) => new(item1, item2, item3);

    public static Tuple<T1, T2, T3, T4> Create<T1, T2, T3, T4>(T1 item1, T2 item2, T3 item3, T4 item4) =>
        new(item1, item2, item3, item4);

    public static Tuple<T1, T2, T3, T4, T5> Create<T1, T2, T3, T4, T5>(T1 item1, T2 item2, T3 item3, T4 item4, T5 item5) =>
        new(item1, item2, item3, item4, item5);

    public static Tuple<T1, T2, T3, T4, T5, T6> Create<T1, T2, T3, T4, T5, T6>(
        T1 item1, T2 item2, T3 item3, T4 item4, T5 item5, T6 item6) => new(item1, item2, item3, item4, item5, item6);

    public static Tuple<T1, T2, T3, T4, T5, T6, T7> Create<T1, T2, T3, T4, T5, T6, T7>(
        T1 item1, T2 item2, T3 item3, T4 item4, T5 item5, T6 item6, T7 item7) =>
        new(item1, item2, item3, item4, item5, item6, item7);

    /// <summary>
    /// The eighth element is wrapped in a tuple of its own, because the constructor accepts only a
    /// tuple there. It is read as Rest.Item1.
    /// </summary>
    public static Tuple<T1, T2, T3, T4, T5, T6, T7, Tuple<T8>> Create<T1, T2, T3, T4, T5, T6, T7, T8>(
        T1 item1, T2 item2, T3 item3, T4 item4, T5 item5, T6 item6, T7 item7, T8 item8) =>
        new(item1, item2, item3, item4, item5, item6, item7, new Tuple<T8>(item8));
}

public sealed class Tuple<T1>(T1 item1) : TupleBase(item1)
{
    public T1 Item1 { get; } = item1;
}

public sealed class Tuple<T1, T2>(T1 item1, T2 item2) : TupleBase(item1, item2)
{
    public T1 Item1 { get; } = item1;
    public T2 Item2 { get; } = item2;
}

public sealed class Tuple<T1, T2, T3>(T1 item1, T2 item2, T3 item3) : TupleBase(item1, item2, item3)
{
    public T1 Item1 { get; } = item1;
    public T2 Item2 { get; } = item2;
    public T3 Item3 { get; } = item3;
}

public sealed class Tuple<T1, T2, T3, T4>(T1 item1, T2 item2, T3 item3, T4 item4) : TupleBase(item1, item2, item3, item4)
{
    public T1 Item1 { get; } = item1;
    public T2 Item2 { get; } = item2;
    public T3 Item3 { get; } = item3;
    public T4 Item4 { get; } = item4;
}

public sealed class Tuple<T1, T2, T3, T4, T5>(T1 item1, T2 item2, T3 item3, T4 item4, T5 item5)
    : TupleBase(item1, item2, item3, item4, item5)
{
    public T1 Item1 { get; } = item1;
    public T2 Item2 { get; } = item2;
    public T3 Item3 { get; } = item3;
    public T4 Item4 { get; } = item4;
    public T5 Item5 { get; } = item5;
}

public sealed class Tuple<T1, T2, T3, T4, T5, T6>(T1 item1, T2 item2, T3 item3, T4 item4, T5 item5, T6 item6)
    : TupleBase(item1, item2, item3, item4, item5, item6)
{
    public T1 Item1 { get; } = item1;
    public T2 Item2 { get; } = item2;
    public T3 Item3 { get; } = item3;
    public T4 Item4 { get; } = item4;
    public T5 Item5 { get; } = item5;
    public T6 Item6 { get; } = item6;
}

public sealed class Tuple<T1, T2, T3, T4, T5, T6, T7>(T1 item1, T2 item2, T3 item3, T4 item4, T5 item5, T6 item6, T7 item7)
    : TupleBase(item1, item2, item3, item4, item5, item6, item7)
{
    public T1 Item1 { get; } = item1;
    public T2 Item2 { get; } = item2;
    public T3 Item3 { get; } = item3;
    public T4 Item4 { get; } = item4;
    public T5 Item5 { get; } = item5;
    public T6 Item6 { get; } = item6;
    public T7 Item7 { get; } = item7;
}

/// <summary>A tuple with more than seven elements. Its last element is another tuple.</summary>
public sealed class Tuple<T1, T2, T3, T4, T5, T6, T7, TRest> : TupleBase
{
    public Tuple(T1 item1, T2 item2, T3 item3, T4 item4, T5 item5, T6 item6, T7 item7, TRest rest)
        : base(item1, item2, item3, item4, item5, item6, item7, rest)
    {
        Item1 = item1;
        Item2 = item2;
        Item3 = item3;
        Item4 = item4;
        Item5 = item5;
        Item6 = item6;
        Item7 = item7;
        Rest = rest;
        // This checks the declared type and not the value. A null rest passes if TRest is a tuple
        // type, while a tuple passed as object is rejected.
        if (!typeof(TRest).IsAssignableTo(typeof(TupleBase)))
            throw new ArgumentException("The last element of an eight element tuple must be a Tuple.", nameof(rest));
    }

    public T1 Item1 { get; }
    public T2 Item2 { get; }
    public T3 Item3 { get; }
    public T4 Item4 { get; }
    public T5 Item5 { get; }
    public T6 Item6 { get; }
    public T7 Item7 { get; }
    public TRest Rest { get; }
}
