using System.Collections;

namespace Gloamcraft.Platform;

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
