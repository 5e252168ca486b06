namespace Gloamcraft.Platform;

/// <summary>How richly everything is drawn.</summary>
public static class Quality
{
    private static int sampleCount;
    private static bool verticalSync = true;

    /// <summary>Samples a pixel for smooth edges on the screen; 0 for none.</summary>
    public static int SampleCount
    {
        get => sampleCount;
        set
        {
            if (sampleCount == value)
                return;
            sampleCount = Math.Max(value, 0);
            Screen.FollowSampleCount();
        }
    }

    /// <summary>Textures with smaller versions are drawn this many steps smaller; each step halves them.</summary>
    public static int TextureReduction { get; set; }

    /// <summary>
    /// Ground and props are drawn once for each place of the camera. No wind moves them then, and no light or shadow passes over.
    /// </summary>
    public static bool FreezesScenery { get; set; }

    /// <summary>
    /// A texture that is drawn between two of its sizes shows both, and not only the nearest one. For a processor, that is a
    /// fifth of the GUI's cost.
    /// </summary>
    internal static bool BlendsSizes => !FreezesScenery;

    /// <summary>Pictures wait for the display.</summary>
    public static bool VerticalSync
    {
        get => verticalSync;
        set
        {
            verticalSync = value;
            Window.FollowVerticalSync();
        }
    }
}
