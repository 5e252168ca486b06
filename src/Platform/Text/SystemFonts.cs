/*
 * Finds installed typefaces by family or by character and returns null if there is none.
 * SkiaSharp's font manager is asked before the font files, which are listed only under Linux and
 * ordered so that plain fonts come first. Opened files and the results for characters are kept,
 * including failures. The lock on Matches guards all of this state, so the private methods that
 * use it expect their caller to hold the lock.
 */
using System.Globalization;
using System.IO;
using SkiaSharp;

namespace Gloamcraft.Platform;

/// <summary>
/// The fonts of the operating system. If the graphics library can't list them, which is the case under Linux without fontconfig,
/// their folders are searched.
/// </summary>
internal static class SystemFonts
{
    /// <summary>Fonts whose file names contain one of these words are used last.</summary>
    private static readonly string[] Special =
        ["bold", "italic", "oblique", "light", "thin", "black", "condensed", "mono", "serif", "emoji", "symbol", "math"];

    private static readonly Dictionary<string, SKTypeface?> Opened = new();
    private static readonly Dictionary<int, SKTypeface?> Matches = new();
    private static readonly Lazy<string[]> Files = new(FindFiles);
    /// <summary>
    /// It needs no thread safety of its own, because its value is read only under the lock on
    /// Matches.
    /// </summary>
    private static readonly Lazy<SKTypeface?> EmojiFont = new(FindEmoji, isThreadSafe: false);

    /// <summary>The system's font for emoji, or null when it has none with colours.</summary>
    public static SKTypeface? Emoji
    {
        get
        {
            // Match gets here with the lock already held, which works because a thread can enter
            // its own lock again.
            lock (Matches)
                return EmojiFont.Value;
        }
    }

    /// <summary>Returns a typeface that contains the character, or null.</summary>
    public static SKTypeface? FindFor(int character)
    {
        lock (Matches)
        {
            // Null is stored too, so that a character without a font is searched for only once.
            if (!Matches.TryGetValue(character, out var match))
                Matches[character] = match = Match(character);
            return match;
        }
    }

    public static SKTypeface? Find(string family, FontStyle style)
    {
        var weight = style.HasFlag(FontStyle.Bold) ? SKFontStyleWeight.Bold : SKFontStyleWeight.Normal;
        var slant = style.HasFlag(FontStyle.Italic) ? SKFontStyleSlant.Italic : SKFontStyleSlant.Upright;
        if (SKFontManager.Default.FontFamilyCount > 0)
        {
            var found = SKFontManager.Default.MatchFamily(family, new SKFontStyle(weight, SKFontStyleWidth.Normal, slant));
            // The manager may offer a substitute from another family. It is rejected, so that the
            // caller can go on to its next family.
            if (found != null && found.FamilyName.Equals(family, StringComparison.OrdinalIgnoreCase))
                return found;
        }
        lock (Matches)
            return Best(family, style);
    }

    private static SKTypeface? FindEmoji()
    {
        const int Smile = 0x1F600;
        if (SKFontManager.Default.MatchCharacter(Smile) is { } found && found.IsColored())
            return found;
        // The file name is checked first, so that only likely files are opened. A font without a
        // colour glyph for the smile doesn't count.
        var file = Array.Find(Files.Value, file => Path.GetFileName(file).Contains("emoji", StringComparison.OrdinalIgnoreCase)
            && Open(file) is { } face && Has(face, Smile) && face.IsColored());
        return file == null ? null : Open(file);
    }

    /// <summary>
    /// Goes from the cheapest source to the dearest: the emoji font for symbols, typefaces already
    /// in use, the font manager, then each file. Matches is being enumerated here, so nothing
    /// called from the loop may add to it; FindFor stores the result afterwards.
    /// </summary>
    private static SKTypeface? Match(int character)
    {
        // Other fonts contain many emoji too, but without colours.
        var isSymbol = CharUnicodeInfo.GetUnicodeCategory(character) == UnicodeCategory.OtherSymbol;
        if (isSymbol && Emoji is { } emoji && Has(emoji, character))
            return emoji;
        // Fonts that were already used are tried first, because they usually contain the next character too.
        foreach (var known in Matches.Values)
        {
            if (known != null && Has(known, character))
                return known;
        }
        if (SKFontManager.Default.MatchCharacter(character) is { } found)
            return found;
        foreach (var file in Files.Value)
        {
            if (Open(file) is { } face && Has(face, character))
                return face;
        }
        return null;
    }

    /// <summary>
    /// Accepts Arabic presentation forms that can be shaped from normal letters, as
    /// FontFaces.Matches does, so that both agree on what a typeface can draw.
    /// </summary>
    private static bool Has(SKTypeface face, int character) =>
        face.GlyphOf(character) != 0 || ArabicPresentationForms.GlyphOf(face, character) != 0;

    /// <summary>
    /// Weight counts more than slant. For bold italic, an exact file scores 3, a bold one 2, an
    /// italic one 1 and a regular one 0, which still beats the initial -1. On a tie the earlier
    /// file wins, which is the one with the lower rank.
    /// </summary>
    private static SKTypeface? Best(string family, FontStyle style)
    {
        SKTypeface? best = null;
        var bestScore = -1;
        var compact = family.Replace(" ", "");
        foreach (var file in Files.Value)
        {
            // "Noto Sans" is searched for as "NotoSans", which also fits NotoSansArabic.ttf, so
            // the family name in the file decides. Comparing the file name first avoids opening
            // every font.
            if (!Path.GetFileName(file).StartsWith(compact, StringComparison.OrdinalIgnoreCase)
                || Open(file) is not { } face || !face.FamilyName.Equals(family, StringComparison.OrdinalIgnoreCase))
            {
                continue;
            }
            var score = (face.IsBold == style.HasFlag(FontStyle.Bold) ? 2 : 0)
                + (face.IsItalic == style.HasFlag(FontStyle.Italic) ? 1 : 0);
            if (score <= bestScore)
                continue;
            best = face;
            bestScore = score;
        }
        return best;
    }

    /// <summary>
    /// A file that can't be opened is stored as null, so it isn't tried again.
    /// </summary>
    private static SKTypeface? Open(string file)
    {
        if (!Opened.TryGetValue(file, out var face))
            Opened[file] = face = SKTypeface.FromFile(file);
        return face;
    }

    private static string[] FindFiles()
    {
        if (!OperatingSystem.IsLinux())
            return [];
        var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        var found = new List<string>();
        string[] folders = ["/usr/share/fonts", "/usr/local/share/fonts", $"{home}/.local/share/fonts", $"{home}/.fonts"];
        var options = new EnumerationOptions { RecurseSubdirectories = true, IgnoreInaccessible = true };
        foreach (var folder in folders)
        {
            if (Directory.Exists(folder))
            {
                foreach (var file in Directory.EnumerateFiles(folder, "*.?t?", options))
                {
                    // The pattern also matches endings such as .ttx, so the extension is checked
                    // exactly.
                    if (Path.GetExtension(file).ToLowerInvariant() is ".ttf" or ".otf" or ".ttc")
                        found.Add(file);
                }
            }
        }
        // Equal ranks are ordered by path, so that the choice of font doesn't depend on the order
        // in which the folders are listed.
        found.Sort((a, b) => (Rank(a), a).CompareTo((Rank(b), b)));
        return found.ToArray();
    }

    /// <summary>
    /// Counts the special words in the file name: NotoSans-Regular.ttf has 0 and
    /// DejaVuSansMono-Bold.ttf has 2, so the first is tried earlier.
    /// </summary>
    private static int Rank(string file)
    {
        var rank = 0;
        foreach (var word in Special)
        {
            if (Path.GetFileName(file).Contains(word, StringComparison.OrdinalIgnoreCase))
                rank++;
        }
        return rank;
    }
}
