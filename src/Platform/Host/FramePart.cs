namespace Gloamcraft.Platform;

/// <summary>
/// A subsystem of the engine that is called at certain steps of each frame. The host has one instance of each, and calls them in
/// the order of <see cref="Host.Parts"/>.
/// </summary>
internal abstract class FramePart
{
    /// <summary>Called before the program's own start-up code.</summary>
    public virtual void Start(HostOptions options) { }

    /// <summary>Called every few milliseconds while the host waits for the next frame.</summary>
    public virtual void Idle() { }

    /// <summary>
    /// Step 2: checks the window's size, its focus and whether it was closed. Changes are reported by
    /// <see cref="Host.NotifyFocus"/> and <see cref="Host.Quit"/>.
    /// </summary>
    public virtual void Notices() { }

    /// <summary>Step 3: reads the input devices once and delivers events by <see cref="Host.Deliver"/>.</summary>
    public virtual void Input() { }

    /// <summary>Step 8: updates animations, particles and trails.</summary>
    public virtual void Animate() { }

    /// <summary>Step 11: renders the frame.</summary>
    public virtual void Render() { }

    /// <summary>Called after step 13 to show the picture in the window.</summary>
    public virtual void Present() { }

    /// <summary>Called when the program ends.</summary>
    public virtual void Stop() { }
}
