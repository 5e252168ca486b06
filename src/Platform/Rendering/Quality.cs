namespace Gloamcraft.Platform;

/// <summary>The rendering quality.</summary>
public static class Quality
{
    private static int sampleCount;
    private static bool verticalSync = true;

    /// <summary>The number of samples per pixel for anti-aliasing on the screen. 0 disables it.</summary>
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

    /// <summary>The number of steps by which textures with mipmaps are reduced. Each step halves their size.</summary>
    public static int TextureReduction { get; set; }

    /// <summary>
    /// Whether the ground and props are cached while the camera doesn't move. They then show neither wind nor moving lights and
    /// shadows.
    /// </summary>
    public static bool FreezesScenery { get; set; }

    /// <summary>
    /// Whether textures are interpolated between two mipmap levels. With a software renderer, this takes a fifth of the time for
    /// the GUI.
    /// </summary>
    internal static bool BlendsSizes => !FreezesScenery;

    /// <summary>Whether frames are synchronised with the display.</summary>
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
