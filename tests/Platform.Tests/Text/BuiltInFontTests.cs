using System.IO;
using System.Linq;
using System.Runtime.CompilerServices;

namespace Gloamcraft.Platform.Tests;

public class BuiltInFontTests
{
    /// <summary>The machine's other fonts would hide a gap here, and leave it open on the player's.</summary>
    [Theory]
    [InlineData(FontStyle.Normal)]
    [InlineData(FontStyle.Bold)]
    public void The_font_has_every_character_of_the_games_texts(FontStyle style)
    {
        var face = BuiltInFonts.Find(Font.DefaultFamily, style)!;
        var files = Directory.EnumerateFiles(Texts(), "*.txt", SearchOption.AllDirectories);
        var texts = string.Concat(files.SelectMany(File.ReadLines));
        Assert.NotEmpty(texts);
        Assert.All((texts + texts.ToUpperInvariant()).Distinct(), character => Assert.NotEqual(0, face.GlyphOf(character)));
    }

    private static string Texts([CallerFilePath] string thisFile = "") =>
        Path.GetFullPath(Path.Combine(thisFile, "../../../../content/Localizations"));
}
