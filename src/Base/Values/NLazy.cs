namespace Gloamcraft.Base;

/// <summary>An optional value. It is mainly used as a cache that is filled at the first access.</summary>
public struct NLazy<T>(bool isAssigned, T value)
{
    private bool isAssigned = isAssigned;
    private T value = value;

    public readonly bool IsAssigned => isAssigned;

    /// <summary>The stored value, even if none was assigned.</summary>
    public readonly T Value => value;

    public void ClearValue() => this = default;

    public static implicit operator NLazy<T>(T value) => new(true, value);

    public static implicit operator T(NLazy<T> lazy) => lazy.value;
}
