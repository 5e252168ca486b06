using System.IO;
using System.Linq;

namespace Gloamcraft.Platform.Tests;

public class BuiltInFontTests
{
    /// <summary>
    /// Only the built-in font is used, because this machine's other fonts would hide missing characters that a player's machine
    /// lacks.
    /// </summary>
    [Theory]
    [InlineData(FontStyle.Normal)]
    [InlineData(FontStyle.Bold)]
    public void Built_in_font_has_every_character_of_the_games_texts(FontStyle style)
    {
        var face = BuiltInFonts.Find(Font.DefaultFamily, style)!;
        var folder = Path.Combine(Repository.Content, "Localizations");
        var texts = string.Concat(
            Directory.EnumerateFiles(folder, "*.txt", SearchOption.AllDirectories).SelectMany(File.ReadLines));
        Assert.NotEmpty(texts);
        Assert.All((texts + texts.ToUpperInvariant()).Distinct(), character => Assert.NotEqual(0, face.GlyphOf(character)));
    }
}
