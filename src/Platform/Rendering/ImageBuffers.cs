namespace Gloamcraft.Platform;

/// <summary>
/// Render targets for cameras whose image goes through effects, kept for the next frame. Their colours may be brighter than
/// white.
/// </summary>
internal static class ImageBuffers
{
    private const int DepthBits = 24;
    private static readonly List<RenderTarget> Spare = [];

    /// <param name="drawnInto">By a camera, and not only copied into: its edges are as smooth as the model's.</param>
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

    public static void GiveBack(RenderTarget target)
    {
        Spare.Add(target);
        // Targets of a size that is not used any more go, oldest first.
        if (Spare.Count <= 4)
            return;
        EngineObject.DestroyNow(Spare[0]);
        Spare.RemoveAt(0);
    }

    /// <summary>They are large, and the next scene may have no effects.</summary>
    public static void Forget()
    {
        Spare.ForEach(EngineObject.DestroyNow);
        Spare.Clear();
    }
}
