namespace Gloamcraft.Base;

/// <summary>Uses a comparison as an <see cref="IComparer{T}"/>.</summary>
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

/// <summary>Reverses a comparison.</summary>
public class ReverseComparer<T>(Comparison<T> comparison) : IComparer<T>
{
    private readonly Comparison<T> comparison = comparison ?? throw new ArgumentNullException(nameof(comparison));

    public int Compare(T? x, T? y) => comparison(y!, x!);
}
