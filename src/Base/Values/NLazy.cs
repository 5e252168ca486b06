namespace Gloamcraft.Base;

/// <summary>An optional value, mostly a cache that is filled on first need.</summary>
public struct NLazy<T>(bool isAssigned, T value)
{
    private bool isAssigned = isAssigned;
    private T value = value;

    public readonly bool IsAssigned => isAssigned;

    /// <summary>The stored value, assigned or not.</summary>
    public readonly T Value => value;

    public void ClearValue() => this = default;

    public static implicit operator NLazy<T>(T value) => new(true, value);

    public static implicit operator T(NLazy<T> lazy) => lazy.value;
}
