namespace Gloamcraft.Platform;

/// <summary>
/// The metrics of a character in one size and style. They are in pixels relative to the origin on the baseline, with y pointing
/// up.
/// </summary>
public struct GlyphInfo
{
    /// <summary>The distance to the origin of the next character.</summary>
    public int Advance;
    public int MinX;
    public int MinY;
    public int MaxY;
    public int GlyphWidth;
    public int GlyphHeight;

    /// <summary>The position in the font's texture.</summary>
    public Vector2 UvBottomLeft;
    public Vector2 UvBottomRight;
    public Vector2 UvTopLeft;
    public Vector2 UvTopRight;
}
