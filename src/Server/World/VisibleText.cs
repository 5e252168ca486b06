using System.Globalization;
using System.Linq;

namespace Gloamcraft.Server;

/// <summary>Detects invisible characters in names, and those that change the direction of the text around them.</summary>
internal static class VisibleText
{
    /// <summary>Unicode classifies these characters as letters or symbols, but they are drawn as nothing.</summary>
    private const string Blanks = "\u115F\u1160\u2800\u3164\uFFA0";

    /// <summary>Some scripts and emojis need these characters between others.</summary>
    private const string Joiners = "\u200C\u200D";

    /// <summary>Whether the character is invisible or changes the writing direction.</summary>
    public static bool IsHidden(char sign) => Blanks.Contains(sign) || char.IsControl(sign)
        || char.GetUnicodeCategory(sign) == UnicodeCategory.Format && !Joiners.Contains(sign);

    public static bool IsName(string text) =>
        !text.Any(IsHidden) && text.Any(sign => !char.IsWhiteSpace(sign) && !Joiners.Contains(sign));
}
