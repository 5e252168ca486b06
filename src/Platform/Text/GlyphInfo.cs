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

    /// <summary>Whether the glyph has its own colours, so that it isn't drawn in the colour of the text.</summary>
    public bool IsColored;

    /// <summary>Whether no font contains the character, so that a replacement character is drawn.</summary>
    public bool IsReplacement;

    /// <summary>The position in the font's texture.</summary>
    public Vector2 UvBottomLeft;
    public Vector2 UvBottomRight;
    public Vector2 UvTopLeft;
    public Vector2 UvTopRight;
}
