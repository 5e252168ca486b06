using System.Collections;

namespace Gloamcraft.Platform;

/// <summary>Something that a routine can wait for.</summary>
public interface IOperation
{
    bool IsDone { get; }
}

/// <summary>
/// A running sequence of steps on a component. Steps may yield: nothing (next frame), a <see cref="WaitCondition"/>, another
/// routine or iterator, <see cref="WaitForSeconds"/>, <see cref="WaitForEndOfFrame"/>, or an <see cref="IOperation"/>.
/// It ends with its component and stands still while the object is inactive.
/// </summary>
public sealed partial class Routine : IOperation
{
    internal Routine(Component owner, IEnumerator steps) => (Owner, Steps) = (owner, steps);

    internal Component Owner { get; }
    internal IEnumerator Steps { get; }

    /// <summary>It ran to its end, was stopped, or failed.</summary>
    public bool IsDone { get; internal set; }

    /// <summary>What ended it, if an exception did.</summary>
    public Exception? Error { get; internal set; }

    [Shell] public void Stop() => IsDone = true;
}

/// <summary>A condition that a routine yields; it goes on once <see cref="keepWaiting"/> is false.</summary>
public abstract class WaitCondition : IEnumerator
{
    public abstract bool keepWaiting { get; }

    object? IEnumerator.Current => null;
    bool IEnumerator.MoveNext() => keepWaiting;
    void IEnumerator.Reset() { }
}

/// <summary>Seconds of game time.</summary>
public sealed class WaitForSeconds(float seconds)
{
    public float Seconds { get; } = seconds;
}

/// <summary>Until the frame is drawn. One object serves any number of waits.</summary>
public sealed class WaitForEndOfFrame;
