namespace Gloamcraft.Platform;

public abstract partial class Component
{
    /// <summary>A camera is about to draw this component's object.</summary>
    protected internal virtual void EngineWillBeDrawn(Camera camera) { }

    /// <summary>The camera on this object is about to choose what it draws.</summary>
    protected internal virtual void EngineBeforeCull(Camera camera) { }

    /// <summary>The camera on this object has drawn everything.</summary>
    protected internal virtual void EngineAfterRender(Camera camera) { }

    /// <summary>
    /// The camera's image is finished. A component that overrides this puts the image it was given into the
    /// output, changed or not.
    /// </summary>
    protected internal virtual void EngineImageFinished(RenderTarget source, RenderTarget output) { }
}
