namespace Gloamcraft.Platform;

/// <summary>
/// A subsystem of the engine that takes its turns in the frame. The host owns one of each and calls them in the order in
/// which <see cref="Host.Parts"/> lists them.
/// </summary>
internal abstract class FramePart
{
    /// <summary>Before the program's own start-up code.</summary>
    public virtual void Start(HostOptions options) { }

    /// <summary>Every few milliseconds while the next frame's turn has not come.</summary>
    public virtual void Idle() { }

    /// <summary>
    /// Step 2: window size, focus, closing. Report through <see cref="Host.NotifyFocus"/> and <see cref="Host.Quit"/>.
    /// </summary>
    public virtual void Notices() { }

    /// <summary>Step 3: read devices once, deliver events through Host.Deliver.</summary>
    public virtual void Input() { }

    /// <summary>Step 8: animation, particles, trails.</summary>
    public virtual void Animate() { }

    /// <summary>Step 11.</summary>
    public virtual void Render() { }

    /// <summary>After step 13: the picture goes to the window.</summary>
    public virtual void Present() { }

    /// <summary>The program ends.</summary>
    public virtual void Stop() { }
}
