/*
 * Appends four vertices, UVs and colours for each printed glyph to the caller's lists. Print has
 * RequestForPrint create the glyphs and set the line metrics, then PrintLines walks the text once
 * and handles line breaks, tags, placeholders and glyphs. FindPlaceholder and TryGlyph leave their
 * result in the static field mChar, which must be used before the next lookup. FinishLine aligns a
 * line once its width is known. The colours, the placeholders of the line and the vertical offset
 * are stored in the font, so one print must end before the next begins.
 */
namespace Gloamcraft.Framework;

/// <summary>Converts texts to quads.</summary>
public partial class UIFont
{
    /// <summary>The colours of nested tags while a text is printed. The last one is used.</summary>
    private readonly List<Color> mColors = [];
    /// <summary>
    /// The gaps of the current line, kept until FinishLine knows how far alignment moves them.
    /// </summary>
    private readonly List<UIFontPlaceholderProperties> placeholdersOfLine = [];

    /// <summary>Adds four vertices for each character.</summary>
    public void Print(
        string? text, int fontSize, FontStyle fontStyle, Color color, Color32 colorOver, BetterList<Vector3> verts,
        BetterList<Vector2> uvs, BetterList<Color32> cols, BetterList<Vector2> colorsOver, bool encoding, Alignment alignment,
        int lineWidth, bool premultiply, List<UIFontPlaceholderProperties>? placeholders, int spacingX = 0, int spacingY = 0)
    {
        var font = Actual;
        if (text == null)
            return;
        if (!font.isValid)
        {
            NLog.FatalError("Attempting to print using an invalid font!", font);
            return;
        }
        try
        {
            font.RequestForPrint(text, fontSize, fontStyle, encoding);
            font.mColors.Clear();
            font.mColors.Add(color);
            font.PrintLines(
                text, fontSize, fontStyle, colorOver, new Quads(verts, uvs, cols, colorsOver, premultiply), encoding, alignment,
                lineWidth, premultiply,
                placeholders, spacingX, fontSize + spacingY);
        }
        catch (Exception e)
        {
            NLog.FatalError("Error printing string in UIFont method.", e);
        }
    }

    /// <summary>Moves the vertices of a line horizontally, beginning with the given index, and returns the distance.</summary>
    public static float Align(BetterList<Vector3> verts, int indexOffset, Alignment alignment, int textWidth, int lineWidth)
    {
        // The distance is limited to 0 or more, so a text wider than its line isn't moved to the
        // left. A text of 41 centred in a line of 101 moves by 30 plus the half pixel for odd line
        // widths.
        var shift = alignment switch
        {
            Alignment.Right => Math.Max(lineWidth - textWidth, 0),
            Alignment.Center => MathF.Max(MathF.Round((lineWidth - textWidth) * 0.5f), 0f) + (lineWidth % 2 == 1 ? 0.5f : 0f),
            _ => 0f,
        };
        if (shift != 0f)
        {
            for (var i = indexOffset; i < verts.size; i++)
                verts.buffer![i].x += shift;
        }
        return shift;
    }

    private static bool IsBold(FontStyle style) => (style & FontStyle.Bold) != 0;

    private void RequestForPrint(string text, int fontSize, FontStyle fontStyle, bool encoding)
    {
        RequestGlyphs(text, fontSize, fontStyle);
        // PrintLines looks up bold glyphs as soon as a tag turns bold on, so they are requested
        // too. A style that is already bold is covered by the request above.
        if (encoding && !IsBold(fontStyle) && text.Contains('['))
            mDynamicFont!.Request(GuiUtil.GetBoldedCharacters(text), fontSize, fontStyle | FontStyle.Bold);
        RequestGlyphs(" ", fontSize, fontStyle);
    }

    private void PrintLines(
        string text, int fontSize, FontStyle fontStyle, Color32 colorOver, Quads quads, bool encoding, Alignment alignment,
        int lineWidth, bool premultiply, List<UIFontPlaceholderProperties>? placeholders, int spacingX, int lineHeight)
    {
        var isRightToLeft = encoding && text.HasRightToLeftCharacters();
        var tagStyle = fontStyle;
        Color32 current = mColors[0];
        int x = 0, y = 0, lineStart = quads.Verts.size;
        // An exception during an earlier print can leave entries here, which would be moved with
        // this text's first line.
        placeholdersOfLine.Clear();
        for (var i = 0; i < text.Length; i++)
        {
            var character = text[i];
            if (character == '\n')
            {
                FinishLine(quads.Verts, lineStart, alignment, x, lineWidth);
                x = 0;
                y += lineHeight;
                lineStart = quads.Verts.size;
                continue;
            }
            if (HasNoWidth(character))
                continue;
            if (encoding && IsBracket(character))
            {
                // In a right-to-left text, tags are skipped but not applied, so colour and style
                // stay as they were at the start.
                var tag = isRightToLeft
                    ? VelkTools.SkipTag(text, i)
                    : VelkTools.ParseTag(text, i, ref tagStyle, mColors, premultiply);
                if (tag > 0)
                {
                    current = mColors[^1];
                    i += tag - 1;
                    continue;
                }
            }

            var margin = 0;
            var length = FindPlaceholder(text, fontSize, i, placeholders, ref mChar, out var index);
            if (length > 0)
            {
                margin = PlacePlaceholder(placeholders![index], fontSize, fontStyle, ref x, y);
                i += length - 1;
            }
            else if (!TryGlyph(text, ref i, fontSize, IsBold(tagStyle) ? fontStyle | FontStyle.Bold : fontStyle))
            {
                // TryGlyph has already moved the index to the end of the symbol, so a symbol
                // without a glyph is skipped as a whole.
                continue;
            }
            // At font size 20, with a 'j' that reaches 5 below the baseline, the offset is 15: the
            // first baseline is at -15 and the 'j' ends at -20.
            quads.Add(mChar, x, y + mDynamicFontOffset, current, colorOver);
            x += spacingX + margin + mChar.Advance;
        }
        // A line with nothing but a placeholder is aligned too, because the gap's empty glyph also
        // adds four vertices.
        if (quads.Verts.size > lineStart)
            FinishLine(quads.Verts, lineStart, alignment, x, lineWidth);
    }

    /// <summary>Stores the position of the gap and returns the margin after it.</summary>
    private int PlacePlaceholder(UIFontPlaceholderProperties placeholder, int fontSize, FontStyle fontStyle, ref int x, int y)
    {
        placeholder.Width = mChar.Advance;
        placeholder.Height = fontSize * placeholder.HeightMultiplier;
        // The glyph is discarded because mChar must keep the gap, whose advance PrintLines still
        // adds to x.
        var margin = mDynamicFont!.Glyph('0', fontSize, fontStyle, out _)
            ? (int)MathF.Ceiling(fontSize * placeholder.RelativeHorizontalPadding)
            : 0;
        // A gap at the start of a line has no margin before it. With x at 30, a margin of 5 and a
        // width of 60, the gap is at 35 and the next character, without spacing, at 100.
        if (x != 0)
            x += margin;
        placeholder.X = x;
        // Centres the gap on the font size: at size 20 and a multiplier of 1.5, it is 30 high and
        // begins 5 above the line.
        placeholder.Y = y + fontSize * 0.5f * (1f - placeholder.HeightMultiplier);
        placeholder.ContentVisible = true;
        placeholdersOfLine.Add(placeholder);
        return margin;
    }

    private void FinishLine(BetterList<Vector3> verts, int lineStart, Alignment alignment, int textWidth, int lineWidth)
    {
        if (alignment != Alignment.Left)
        {
            var shift = Align(verts, lineStart, alignment, textWidth, lineWidth);
            foreach (var placeholder in placeholdersOfLine)
                placeholder.X += shift;
        }
        placeholdersOfLine.Clear();
    }

    private readonly record struct Quads(
        BetterList<Vector3> Verts, BetterList<Vector2> Uvs, BetterList<Color32> Cols, BetterList<Vector2> ColorsOver,
        bool IsPremultiplied)
    {
        private readonly bool hasColorOver = GuiSettings.Instance.ColorOverEnabled;

        /// <summary>
        /// Glyphs with their own colours take only the alpha of the text: 128 gives 128 in all four
        /// channels when premultiplied, otherwise white with an alpha of 128.
        /// </summary>
        private Color32 OnlyAlphaOf(Color32 color) =>
            IsPremultiplied ? new Color32(color.a, color.a, color.a, color.a) : new Color32(255, 255, 255, color.a);

        public void Add(in GlyphInfo glyph, int x, int y, Color32 color, Color32 colorOver)
        {
            float left = x + glyph.MinX, right = left + glyph.GlyphWidth;
            // PrintLines counts y downwards while vertices count upwards, hence the subtraction.
            // The UVs below must keep the same order of corners as the vertices.
            float top = glyph.MaxY - y, bottom = top - glyph.GlyphHeight;
            Verts.Add(new Vector3(right, top));
            Verts.Add(new Vector3(left, top));
            Verts.Add(new Vector3(left, bottom));
            Verts.Add(new Vector3(right, bottom));
            Uvs.Add(glyph.UvTopRight);
            Uvs.Add(glyph.UvTopLeft);
            Uvs.Add(glyph.UvBottomLeft);
            Uvs.Add(glyph.UvBottomRight);
            Cols.AddRange(glyph.IsColored ? OnlyAlphaOf(color) : color, 4);
            if (hasColorOver)
                ColorsOver.AddRange(colorOver.PackToVector2(), 4);
        }
    }
}
