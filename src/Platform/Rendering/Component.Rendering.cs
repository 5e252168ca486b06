namespace Gloamcraft.Platform;

public abstract partial class Component
{
    /// <summary>Called when a camera is about to draw this component's object.</summary>
    protected internal virtual void EngineWillBeDrawn(Camera camera) { }

    /// <summary>Called when the camera on this object is about to select the visible objects.</summary>
    protected internal virtual void EngineBeforeCull(Camera camera) { }

    /// <summary>Called when the camera on this object has drawn everything.</summary>
    protected internal virtual void EngineAfterRender(Camera camera) { }

    /// <summary>
    /// Called when the camera's image is complete. An override must write the image to the output, even if it doesn't change it.
    /// </summary>
    protected internal virtual void EngineImageFinished(RenderTarget source, RenderTarget output) { }
}
