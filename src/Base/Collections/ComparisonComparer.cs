namespace Gloamcraft.Base;

/// <summary>A comparison as a comparer.</summary>
public class ComparisonComparer<T> : IComparer<T>
{
    private Comparison<T> comparison;

    public ComparisonComparer(Comparison<T> comparison) => Comparison = comparison;

    public Comparison<T> Comparison
    {
        get => comparison;
        set => comparison = value ?? throw new ArgumentNullException(nameof(Comparison), "Comparison is null.");
    }

    public int Compare(T? x, T? y) => comparison(x!, y!);
}

/// <summary>A comparison the other way round.</summary>
public class ReverseComparer<T>(Comparison<T> comparison) : IComparer<T>
{
    private readonly Comparison<T> comparison = comparison ?? throw new ArgumentNullException(nameof(comparison));

    public int Compare(T? x, T? y) => comparison(y!, x!);
}
