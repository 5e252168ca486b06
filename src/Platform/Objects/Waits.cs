using System.Collections;

namespace Gloamcraft.Platform;

/// <summary>A condition for which a routine can wait. It continues when <see cref="keepWaiting"/> is false.</summary>
public abstract class WaitCondition : IEnumerator
{
    public abstract bool keepWaiting { get; }

    object? IEnumerator.Current => null;
    bool IEnumerator.MoveNext() => keepWaiting;
    void IEnumerator.Reset() { }
}

/// <summary>Waits for a number of seconds in game time.</summary>
public sealed class WaitForSeconds(float seconds)
{
    public float Seconds { get; } = seconds;
}

/// <summary>Waits until the frame was rendered. One object can be used for any number of waits.</summary>
public sealed class WaitForEndOfFrame;
