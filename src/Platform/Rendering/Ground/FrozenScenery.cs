namespace Gloamcraft.Platform;

/// <summary>
/// Colour and depth of what stands still before a camera, kept for as long as the camera rests. Scenery fills the screen and has
/// half of all triangles; copying it costs a software renderer a tenth of drawing it.
/// </summary>
internal sealed class FrozenScenery
{
    private RenderTarget? picture;
    private int lastSight;
    private bool isTaken;

    /// <summary>What is seen now has been seen a frame ago too, so it is worth keeping.</summary>
    public bool Rests(RenderTarget target, in Matrix4x4 viewProjection, DrawQueue scenery)
    {
        var sight = HashCode.Combine(
            target.PixelWidth, target.PixelHeight, HashOf(viewProjection), scenery.Fingerprint(), Quality.TextureReduction);
        var rests = sight == lastSight;
        lastSight = sight;
        isTaken &= rests;
        return rests;
    }

    /// <summary>False when there is nothing to put back, and the scenery must be drawn.</summary>
    public bool Restore(RenderTarget target)
    {
        if (isTaken)
            Graphics.Device.Copy(picture!, target);
        return isTaken;
    }

    public void Take(RenderTarget target)
    {
        picture ??= new RenderTarget(target.PixelWidth, target.PixelHeight, target.DepthBits, "Frozen scenery");
        if (picture.PixelWidth != target.PixelWidth || picture.PixelHeight != target.PixelHeight)
            picture.ChangeSize(target.PixelWidth, target.PixelHeight);
        Graphics.Device.Copy(target, picture);
        isTaken = true;
    }

    public void Release()
    {
        EngineObject.DestroyNow(picture);
        (picture, isTaken) = (null, false);
    }

    public static int HashOf(in Matrix4x4 matrix)
    {
        var hash = new HashCode();
        foreach (var element in Matrix4x4.Elements(matrix))
            hash.Add(element);
        return hash.ToHashCode();
    }
}
