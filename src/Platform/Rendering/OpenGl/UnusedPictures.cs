namespace Gloamcraft.Platform;

/// <summary>
/// Releases the device's copies of pictures as large as the screen that were not drawn for a while. These are the backgrounds of
/// screens that the player has left. They are painted again in the background, and stay compressed until they are needed.
/// </summary>
internal sealed class UnusedPictures
{
    private const double SecondsBetweenChecks = 10;

    /// <summary>The pictures that the device has. The references are weak, so that pictures can be collected.</summary>
    private readonly List<WeakReference<PictureTexture>> pictures = [];
    private double nextCheck;

    /// <summary>Called once for each texture on the device.</summary>
    public void Add(Texture texture)
    {
        if (texture is PictureTexture { IsAsLargeAsTheScreen: true } picture)
            pictures.Add(new WeakReference<PictureTexture>(picture));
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
