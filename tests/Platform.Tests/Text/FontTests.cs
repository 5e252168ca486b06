/*
 * Checks glyph measures, emoji, and the texture into which a font draws its glyphs. The tests ask
 * a new Font for single glyphs, mostly through the Glyph helper, and compare measures with each
 * other or with pixels at the glyph's texture coordinates. TextureRebuilt is a static event, so
 * the handlers count only their own font and are removed again.
 */
namespace Gloamcraft.Platform.Tests;

public class FontTests
{
    /// <summary>
    /// Fails with the character's code, such as 0048 for H, since some characters cannot be seen in
    /// a message.
    /// </summary>
    private static GlyphInfo Glyph(Font font, char character, int size, FontStyle style = FontStyle.Normal)
    {
        Assert.True(font.Glyph(character, size, style, out var glyph), $"no glyph for {(int)character:x4}");
        return glyph;
    }

    [Fact]
    public void Glyph_measures_grow_with_the_font_size()
    {
        var font = new Font();
        var small = Glyph(font, 'H', 20);
        var large = Glyph(font, 'H', 40);
        // Measures may be rounded at each size, so doubling the size can be off by one.
        Assert.InRange(large.Advance, 2 * small.Advance - 1, 2 * small.Advance + 1);
        // H stands on the baseline, and j reaches below it.
        Assert.Equal(0, large.MinY);
        Assert.True(Glyph(font, 'j', 40).MinY < 0);
        Assert.True(Glyph(font, 'i', 40, FontStyle.Bold).GlyphWidth > Glyph(font, 'i', 40).GlyphWidth);
        Assert.Equal((0, true), (Glyph(font, ' ', 40).GlyphWidth, Glyph(font, ' ', 40).Advance > 0));
        // A combining accent is drawn over the letter before it, so it must not move the pen.
        Assert.Equal(0, Glyph(font, '\u0301', 40).Advance);
        // U+FDD0 is never assigned to a character, and a line break has no picture, so neither
        // yields a glyph.
        Assert.False(font.Glyph('\uFDD0', 40, FontStyle.Normal, out _));
        Assert.False(font.Glyph('\n', 40, FontStyle.Normal, out _));
    }

    /// <summary>.ci/packages contains a font with coloured emoji. Without one, they are white or missing.</summary>
    [Theory]
    [InlineData("😀")]
    [InlineData("❤️")]
    [InlineData("👋🏽")]
    [InlineData("🇻🇳")]
    [InlineData("👨‍👩‍👧")]
    [InlineData("1️⃣")]
    public void Emoji_are_one_picture_with_colours(string emoji)
    {
        var font = new Font();
        // The emoji is passed as a whole string, because most of these consist of several code
        // points that must become one picture.
        Assert.True(font.Glyph(emoji, 40, FontStyle.Bold, out var glyph));
        Assert.Equal(SystemFonts.Emoji != null, glyph.IsColored);
        if (!glyph.IsColored)
            return;
        Assert.InRange(glyph.Advance, 35, 50);
        Assert.InRange(glyph.GlyphHeight, 30, 46);
        // White at full strength has equal red and alpha, so a difference points to a real colour.
        Assert.Contains(font.Texture.Pixels.ToArray(), pixel => pixel.r != pixel.a);
    }

    [Fact]
    public void Font_texture_contains_the_glyph_at_its_texture_coordinates()
    {
        var font = new Font();
        // Other glyphs go into the texture first, so the wanted one is not simply the first.
        font.Request("The quick brown fox", 32);
        var glyph = Glyph(font, 'I', 64, FontStyle.Bold);
        // Rounded, because the product can lie just below the whole number and a plain cast would
        // then pick the pixel before.
        var x = (int)MathF.Round(glyph.UvBottomLeft.x * font.Texture.PixelWidth);
        var y = (int)MathF.Round(glyph.UvBottomLeft.y * font.Texture.PixelHeight);
        Color32 At(int column, int row) => font.Texture.Pixels[(y + row) * font.Texture.PixelWidth + x + column];
        Assert.Equal(new Color32(255, 255, 255, 255), At(glyph.GlyphWidth / 2, glyph.GlyphHeight / 2));
        Assert.Equal(0, At(-1, glyph.GlyphHeight / 2).a);
        Assert.Equal(0, At(glyph.GlyphWidth / 2, glyph.GlyphHeight).a);
        Assert.All([0, glyph.GlyphHeight - 1], row => Assert.NotEqual(0, At(glyph.GlyphWidth / 2, row).a));
    }

    [Fact]
    public void Full_font_texture_is_rebuilt_and_raises_an_event()
    {
        using var host = TestHost.Start();
        var font = new Font();
        var told = 0;
        void Count(Font rebuilt) => told += rebuilt == font ? 1 : 0;
        Font.TextureRebuilt += Count;
        // 75 sizes of 26 letters are 1950 pictures, far more than fit at once even at the largest
        // width of 4096.
        for (var size = 100; size < 400; size += 4)
            font.Request("ABCDEFGHIJKLMNOPQRSTUVWXYZ", size);
        Font.TextureRebuilt -= Count;
        Assert.Equal(4096, font.Texture.PixelWidth);
        Assert.InRange(told, 4, 30);
        // The character that was requested last is available.
        Assert.True(Glyph(font, 'Z', 396).UvTopRight.x > 0);
    }

    [Fact]
    public void Changing_the_font_family_rebuilds_the_texture()
    {
        var font = new Font();
        Glyph(font, 'A', 20);
        var told = false;
        void Note(Font rebuilt) => told |= rebuilt == font;
        Font.TextureRebuilt += Note;
        // The unknown family is skipped and the second name is used, which gives the same advance
        // as a new font.
        font.FamilyNames = ["No Such Family", "Inter"];
        Font.TextureRebuilt -= Note;
        Assert.True(told);
        Assert.Equal(Glyph(new Font(), 'A', 20).Advance, Glyph(font, 'A', 20).Advance);
    }
}
