namespace Gloamcraft.Framework;

/// <summary>Moves the texture of a renderer. The default is the renderer on the same object.</summary>
public sealed class SimpleAnimateRendererOffset : Component
{
    [Authored] private Vector2 speed;
    [Authored] private Renderer? rendererToAnimate;

    private Material? ownMaterial;
    private Vector2 offset;

    protected override void EngineStart() => ownMaterial = (rendererToAnimate ?? GetComponent<Renderer>())?.Material;

    protected override void EngineUpdate()
    {
        offset = new Vector2((offset.x + speed.x * Clock.FrameTime) % 1, (offset.y + speed.y * Clock.FrameTime) % 1);
        ownMaterial.OrNull()?.MainTextureOffset = offset;
    }

    protected override void EngineDestroy() => Destroy(ownMaterial);
}
