namespace Gloamcraft.Base;

/// <summary>A timer that was started.</summary>
public interface ITimerInfo
{
    bool IsAlive { get; }

    /// <summary>
    /// Stops the timer. With <paramref name="executeCallback"/>, the callback runs once more on the calling thread.
    /// </summary>
    void Terminate(bool executeCallback = false);
}
