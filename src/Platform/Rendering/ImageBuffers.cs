namespace Gloamcraft.Platform;

/// <summary>Render targets for cameras whose image goes through effects, kept for the next frame.</summary>
internal static class ImageBuffers
{
    private const int DepthBits = 24;
    private static readonly List<RenderTarget> Spare = [];

    public static RenderTarget Take(RenderTarget model)
    {
        for (var i = Spare.Count - 1; i >= 0; i--)
        {
            var target = Spare[i];
            if (target.PixelWidth != model.PixelWidth || target.PixelHeight != model.PixelHeight)
                continue;
            Spare.RemoveAt(i);
            return target;
        }
        return new RenderTarget(model.PixelWidth, model.PixelHeight, DepthBits, "Camera image");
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
}
