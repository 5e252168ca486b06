namespace Gloamcraft.Base;

/// <summary>A started timer.</summary>
public interface ITimerInfo
{
    bool IsAlive { get; }

    /// <summary>Ends the timer, if asked after a last run of its callback on the calling thread.</summary>
    void Terminate(bool executeCallback = false);
}
