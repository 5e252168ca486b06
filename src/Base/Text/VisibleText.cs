using System.Globalization;
using System.Linq;
using System.Text;

namespace Gloamcraft.Base;

/// <summary>Detects invisible characters, and those that change the direction of the text around them.</summary>
public static class VisibleText
{
    /// <summary>Unicode classifies these characters as letters or symbols, but they are drawn as nothing.</summary>
    private const string Blanks = "\u115F\u1160\u2800\u3164\uFFA0";

    /// <summary>Some scripts and emojis need these characters between others.</summary>
    private const string Joiners = "\u200C\u200D";

    /// <summary>Whether the character is invisible or changes the writing direction.</summary>
    public static bool IsHidden(char sign) => Blanks.Contains(sign) || char.IsControl(sign)
        || char.GetUnicodeCategory(sign) == UnicodeCategory.Format && !Joiners.Contains(sign);

    /// <summary>Whether players can see the text and all of its characters, so that nobody can imitate another name.</summary>
    public static bool IsName(string text) => !text.Any(IsHidden) && IsVisible(text);

    /// <summary>Returns false when the text consists only of white space and invisible characters.</summary>
    public static bool IsVisible(string text) => text.EnumerateRunes().Any(IsVisible);

    /// <summary>Returns false for white space, and for characters that only change others.</summary>
    public static bool IsVisible(Rune sign) =>
        !Rune.IsWhiteSpace(sign) && !(sign.IsBmp && Blanks.Contains((char)sign.Value))
        && Rune.GetUnicodeCategory(sign) is not (UnicodeCategory.Control or UnicodeCategory.Format
            or UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark);
}
