namespace Gloamcraft.Platform;

/// <summary>A pool of render targets for cameras with image effects. Their colours can be brighter than white.</summary>
internal static class ImageBuffers
{
    private const int DepthBits = 24;
    private static readonly List<RenderTarget> Spare = [];

    /// <param name="drawnInto">Whether a camera renders to it. In this case it gets the same anti-aliasing as the model.</param>
    public static RenderTarget Take(RenderTarget model, bool drawnInto = false)
    {
        var samples = drawnInto ? model.Samples : 0;
        for (var i = Spare.Count - 1; i >= 0; i--)
        {
            var target = Spare[i];
            if (target.PixelWidth != model.PixelWidth || target.PixelHeight != model.PixelHeight || target.Samples != samples)
                continue;
            Spare.RemoveAt(i);
            return target;
        }
        return new RenderTarget(model.PixelWidth, model.PixelHeight, DepthBits, "Camera image")
        {
            IsDeep = true,
            Samples = samples,
        };
    }

    public static void Return(RenderTarget target)
    {
        Spare.Add(target);
        // The oldest targets are destroyed, because their size may no longer be needed.
        if (Spare.Count <= 4)
            return;
        EngineObject.DestroyNow(Spare[0]);
        Spare.RemoveAt(0);
    }

    /// <summary>Destroys the targets, because they need much memory and the next scene may have no effects.</summary>
    public static void Forget()
    {
        Spare.ForEach(EngineObject.DestroyNow);
        Spare.Clear();
    }
}
