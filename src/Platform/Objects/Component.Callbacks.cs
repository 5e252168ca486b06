namespace Gloamcraft.Platform;

public abstract partial class Component
{
    /// <summary>Once, inside the call that creates or first activates the object.</summary>
    protected internal virtual void EngineAwake() { }

    /// <summary>After all of the new objects are awake; later whenever component or object is switched on.</summary>
    protected internal virtual void EngineEnable() { }

    protected internal virtual void EngineDisable() { }

    /// <summary>Once, in a later step of the frame, never inside the creating call.</summary>
    protected internal virtual void EngineStart() { }

    protected internal virtual void EngineUpdate() { }

    protected internal virtual void EngineLateUpdate() { }

    /// <summary>An animation wrote into this component's fields.</summary>
    protected internal virtual void EngineFieldsAnimated() { }

    protected internal virtual void EngineFocus(bool focused) { }

    /// <summary>
    /// The program did not run for a while (true), then runs again (false, at once after). During the first,
    /// <see cref="Clock.UtcNow"/> is the time of the last frame before the gap.
    /// </summary>
    protected internal virtual void EnginePause(bool paused) { }

    protected internal virtual void EngineQuit() { }

    /// <summary>In place of the destroy callback where it never woke: others may have come to know it all the same.</summary>
    protected internal virtual void EngineDiscard() { }
}
