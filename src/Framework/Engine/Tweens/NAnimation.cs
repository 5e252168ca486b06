namespace Gloamcraft.Framework;

/// <summary>A started tween.</summary>
public interface NAnimation
{
    /// <summary>Stops at the next step; the end callback runs unless it is to be skipped.</summary>
    void Stop(bool skipCallback);

    /// <summary>Stops at the end of the current iteration, with the end callback.</summary>
    void Finish();

    bool IsPlaying { get; }

    /// <summary>Whether the last step completed an iteration.</summary>
    bool IterationFinished { get; }
}

public enum AnimationType
{
    Once = 0,
    Loop = 1,
    PingPong = 2,
}
