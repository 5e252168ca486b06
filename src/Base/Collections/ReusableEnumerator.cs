using System.Collections;

namespace Gloamcraft.Base;

/// <summary>
/// The base class of pooled enumerators, which avoid allocations. Each is taken from a pool, enumerated once and returned to the
/// pool when it is disposed. It also serves as the enumerable.
/// </summary>
public abstract class ReusableEnumerator<ElementType> : IEnumerator<ElementType>, IEnumerable<ElementType>
{
    /// <summary>The position after the end of the enumeration.</summary>
    protected const int InvalidElementIndex = -1;

    protected ElementType current;
    protected int next;

    public virtual ElementType Current => current;

    object? IEnumerator.Current => next == InvalidElementIndex ? throw new InvalidOperationException() : Current;

    public void Reuse()
    {
        current = default!;
        Reset();
    }

    public virtual bool MoveNext()
    {
        if (MoveNextImplementation())
            return true;
        next = InvalidElementIndex;
        return false;
    }

    public virtual void Reset() => ResetImplementation();

    public void Dispose()
    {
        OnDispose();
        current = default!;
    }

    public IEnumerator<ElementType> GetEnumerator() => this;

    IEnumerator IEnumerable.GetEnumerator() => this;

    protected abstract bool MoveNextImplementation();

    protected virtual void ResetImplementation()
    {
    }

    protected abstract void OnDispose();
}

/// <summary>The current thread's pool of enumerators of one class.</summary>
public static class EnumeratorFactory<EnumeratorType>
    where EnumeratorType : class, new()
{
    [ThreadStatic] private static SimplePool<EnumeratorType>? pool;

    public static SimplePool<EnumeratorType> Pool => pool ??= new(() => new EnumeratorType());
}
