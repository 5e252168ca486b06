/*
 * Lays out one line of bold glyphs in whole pixels and turns them into a mesh with one quad for
 * each visible glyph. Fill runs when the screen size changes and when the font rebuilds its
 * texture, not every frame. It measures the line with Width, then Add appends the quads to the
 * four lists, which must stay in step because triangles refer to vertices by index.
 */
namespace Gloamcraft.Client;

/// <summary>A centred line of text, drawn without scaling.</summary>
public sealed class TitleText : TitleLayer
{
    [Authored] private Font? font;
    [Authored] private string text = "";
    [Authored] private float size = 0.1f;
    [Authored] private float spacing;
    [Authored] private Color top = new(1, 1, 1, 1);
    [Authored] private Color bottom = new(1, 1, 1, 1);

    private readonly List<Vector3> positions = new();
    private readonly List<Vector2> corners = new();
    private readonly List<Color32> colors = new();
    private readonly List<int> triangles = new();

    protected override Material MakeMaterial()
    {
        // A rebuilt font texture can move the glyphs, which makes the stored texture corners
        // wrong. The event is static, so EngineDestroy has to unsubscribe.
        Font.TextureRebuilt += FillAgain;
        return font!.Material;
    }

    protected override void EngineDestroy()
    {
        Font.TextureRebuilt -= FillAgain;
        base.EngineDestroy();
    }

    protected override void Fill()
    {
        positions.Clear();
        corners.Clear();
        colors.Clear();
        triangles.Clear();
        var pixels = (int)MathF.Round(size * Screen.Height);
        var gap = (int)MathF.Round(spacing * pixels);
        // The glyphs must be requested at this size and style before Width and the loop below can
        // look them up.
        font!.Request(text, pixels, FontStyle.Bold);
        var x = -Width(pixels, gap) / 2;
        foreach (var character in text)
        {
            if (font.Glyph(character, pixels, FontStyle.Bold, out var glyph))
            {
                Add(glyph, x, pixels);
                x += glyph.Advance + gap;
            }
        }
        Mesh.SetPositions(positions.ToArray());
        Mesh.SetTexCoords(0, corners.ToArray());
        Mesh.SetColors(colors.ToArray());
        Mesh.SetTriangles(triangles.ToArray());
        Mesh.RecalculateBounds();
    }

    private void FillAgain(Font rebuilt)
    {
        // The event is raised for other fonts too. Add divides by the screen height, so it must
        // not be zero.
        if (rebuilt == font && Screen.Height > 0)
            Fill();
    }

    private int Width(int pixels, int gap)
    {
        // Starts at minus one gap because the loop adds a gap after the last glyph too: three
        // glyphs of 10 with a gap of 2 give -2 + 36 = 34.
        var width = -gap;
        foreach (var character in text)
        {
            if (font!.Glyph(character, pixels, FontStyle.Bold, out var glyph))
                width += glyph.Advance + gap;
        }
        return width;
    }

    private void Add(in GlyphInfo glyph, int x, int pixels)
    {
        // A glyph without width, such as a space, needs no quad; Fill still advances past it.
        if (glyph.GlyphWidth == 0)
            return;
        var first = positions.Count;
        // The baseline is a third of the font height below the centre.
        var lift = -pixels / 3;
        var unit = 1f / Screen.Height;
        float left = (x + glyph.MinX) * unit, right = left + glyph.GlyphWidth * unit;
        float low = (glyph.MinY + lift) * unit, high = low + glyph.GlyphHeight * unit;
        positions.AddRange([new(left, low, 0), new(left, high, 0), new(right, high, 0), new(right, low, 0)]);
        corners.AddRange([glyph.UvBottomLeft, glyph.UvTopLeft, glyph.UvTopRight, glyph.UvBottomRight]);
        Color32 below = Shade(glyph.MinY, pixels), above = Shade(glyph.MaxY, pixels);
        colors.AddRange([below, above, above, below]);
        triangles.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
    }

    /// <summary>
    /// The gradient is measured from the baseline, not from each glyph's own box, so letters of
    /// different heights match. At 100 pixels, y = 0 gives the bottom colour and y = 75 the top
    /// colour.
    /// </summary>
    private Color32 Shade(int y, int pixels) => Color.Lerp(bottom, top, y / (pixels * 0.75f));
}
