namespace Gloamcraft.Base;

/// <summary>A range that includes both bounds. Their order isn't checked.</summary>
public struct Range<T>(T lowerBound, T upperBound)
    where T : IComparable<T>
{
    public T LowerBound = lowerBound;
    public T UpperBound = upperBound;

    public readonly T Clamp(T value) =>
        value.CompareTo(LowerBound) < 0 ? LowerBound : value.CompareTo(UpperBound) <= 0 ? value : UpperBound;

    public readonly bool IsInRange(T value) => value.CompareTo(LowerBound) >= 0 && value.CompareTo(UpperBound) <= 0;
}
