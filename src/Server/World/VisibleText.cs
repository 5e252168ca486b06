using System.Globalization;
using System.Linq;

namespace Gloamcraft.Server;

/// <summary>Keeps names from being invisible, and from changing the direction of the text around them.</summary>
internal static class VisibleText
{
    /// <summary>Unicode counts these as letters or symbols, although they are drawn as nothing.</summary>
    private const string Blanks = "\u115F\u1160\u2800\u3164\uFFA0";

    /// <summary>Some scripts and emojis need them between other characters.</summary>
    private const string Joiners = "\u200C\u200D";

    /// <summary>Whether the character is invisible, or turns the direction of writing.</summary>
    public static bool IsHidden(char sign) => Blanks.Contains(sign) || char.IsControl(sign)
        || char.GetUnicodeCategory(sign) == UnicodeCategory.Format && !Joiners.Contains(sign);

    public static bool IsName(string text) =>
        !text.Any(IsHidden) && text.Any(sign => !char.IsWhiteSpace(sign) && !Joiners.Contains(sign));
}
