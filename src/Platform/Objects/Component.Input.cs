namespace Gloamcraft.Platform;

public abstract partial class Component
{
    /// <summary>Input, in the order it happened, before the updates.</summary>
    protected internal virtual void EngineGuiEvent(GuiEvent guiEvent) { }
}
