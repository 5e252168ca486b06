namespace Gloamcraft.Framework;

public static partial class TextureExtensions
{
    /// <summary>Returns whether the texture format with this number has an alpha channel.</summary>
    public static bool HasAlpha(int textureFormat) => textureFormat
        is 1 or 2 or 4 or 5 or 12 or 13 or 14 or 17 or 20 or 31 or 33 or 36 or 46 or 47 or (>= 54 and <= 59) or 61;
}
