namespace Gloamcraft.Platform;

/// <summary>
/// A character as a font draws it at one size and style, in whole pixels around its origin on the base line, y upwards.
/// </summary>
public struct GlyphInfo
{
    /// <summary>From this origin to the next one.</summary>
    public int Advance;
    public int MinX;
    public int MinY;
    public int MaxY;
    public int GlyphWidth;
    public int GlyphHeight;

    /// <summary>Where the picture lies in the font's texture.</summary>
    public Vector2 UvBottomLeft;
    public Vector2 UvBottomRight;
    public Vector2 UvTopLeft;
    public Vector2 UvTopRight;
}
