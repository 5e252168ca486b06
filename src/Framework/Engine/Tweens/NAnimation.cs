namespace Gloamcraft.Framework;

/// <summary>A running animation.</summary>
public interface NAnimation
{
    /// <summary>Stops the animation at its next step. The end callback runs unless it is skipped.</summary>
    void Stop(bool skipCallback);

    /// <summary>Stops the animation at the end of the current iteration and runs the end callback.</summary>
    void Finish();

    bool IsPlaying { get; }

    /// <summary>Whether the last step has completed an iteration.</summary>
    bool IterationFinished { get; }
}

public enum AnimationType
{
    Once = 0,
    Loop = 1,
    PingPong = 2,
}
