namespace Gloamcraft.Platform;

/// <summary>
/// Releases the device's copies of large pictures that were not drawn for a while, such as the backgrounds of screens that the
/// player has left. They are painted again in the background, and stay compressed until they are needed.
/// </summary>
internal sealed class UnusedPictures
{
    private const int LargeFrom = 1 << 20;
    private const double SecondsBetweenChecks = 10;

    /// <summary>The large pictures that the device has. The references are weak, so that pictures can be collected.</summary>
    private readonly List<WeakReference<PaintedTexture>> pictures = [];
    private double nextCheck;

    /// <summary>
    /// Called once for each texture on the device. The painting of a battle's ground is not included, because painting it again
    /// would delay a frame of the battle.
    /// </summary>
    public void Add(Texture texture)
    {
        if (texture is PictureTexture or SheetTexture && sizeof(int) * texture.PixelWidth * texture.PixelHeight >= LargeFrom)
            pictures.Add(new WeakReference<PaintedTexture>((PaintedTexture)texture));
    }

    /// <summary>Called after each drawn frame.</summary>
    public void Release()
    {
        if (Clock.RealTime < nextCheck)
            return;
        nextCheck = Clock.RealTime + SecondsBetweenChecks;
        pictures.RemoveAll(static reference =>
        {
            if (!reference.TryGetTarget(out var picture) || ((IDrawable)picture).DeviceMemory is not GlTexture copy)
                return true;
            if (copy.WasUsed)
            {
                copy.WasUsed = false;
                return false;
            }
            picture.Forget();
            Texture.DrawAhead([picture]);
            return true;
        });
    }
}
