namespace Gloamcraft.Platform;

public abstract partial class Component
{
    /// <summary>Called once, while the object is being created or activated for the first time.</summary>
    protected internal virtual void EngineAwake() { }

    /// <summary>
    /// Called after <see cref="EngineAwake"/> of all new objects, and later whenever the component or its object is enabled.
    /// </summary>
    protected internal virtual void EngineEnable() { }

    protected internal virtual void EngineDisable() { }

    /// <summary>Called once, in a later step of the frame and never while the object is being created.</summary>
    protected internal virtual void EngineStart() { }

    protected internal virtual void EngineUpdate() { }

    protected internal virtual void EngineLateUpdate() { }

    /// <summary>Called when an animation has changed fields of this component.</summary>
    protected internal virtual void EngineFieldsAnimated() { }

    protected internal virtual void EngineFocus(bool focused) { }

    /// <summary>
    /// Called with true and immediately afterwards with false when the program was suspended for a while. During the first call,
    /// <see cref="Clock.UtcNow"/> is the time of the last frame before the suspension.
    /// </summary>
    protected internal virtual void EnginePause(bool paused) { }

    protected internal virtual void EngineQuit() { }

    /// <summary>
    /// Called instead of <see cref="EngineObject.EngineDestroy"/> if the component was never activated. Other objects may still
    /// have references to it.
    /// </summary>
    protected internal virtual void EngineDiscard() { }
}
