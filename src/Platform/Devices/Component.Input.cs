namespace Gloamcraft.Platform;

public abstract partial class Component
{
    /// <summary>
    /// A pointer or a key did something. Every event of the frame comes once, in the order in which they happened.
    /// </summary>
    protected internal virtual void EngineGuiEvent(GuiEvent happened) { }
}
