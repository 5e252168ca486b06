namespace Gloamcraft.Platform;

public abstract partial class Component
{
    /// <summary>Called for each pointer and key event of the frame, in the order in which they happened.</summary>
    protected internal virtual void EngineGuiEvent(GuiEvent happened) { }
}
