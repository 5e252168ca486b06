using System.Linq;

namespace Gloamcraft.Base;

public static partial class StringExtensions
{
    public static bool HasRightToLeftCharacters(this string text)
    {
        foreach (var c in text)
        {
            if (IsRightToLeftCharacter(c))
                return true;
        }
        return false;
    }

    /// <summary>Includes Hebrew, Arabic and their presentation forms.</summary>
    public static bool IsRightToLeftCharacter(this char c) =>
        c is >= '\u0590' and <= '\u06ff' or >= '\u0750' and <= '\u077f' or >= '\u08a0' and <= '\u08ff'
            or >= '\ufb50' and <= '\ufdff' or >= '\ufe70' and <= '\ufeff';

    /// <summary>Converts a text from reading order to display order and joins its letters.</summary>
    public static string? FixRightToLeftCharactersOrder(this string? text) =>
        string.IsNullOrWhiteSpace(text) || !HasRightToLeftCharacters(text) ? text : RightToLeftConverter.Convert(text);

    public static string? FixRightToLeftWordOrderPerLine(this string? text) =>
        string.IsNullOrWhiteSpace(text) || !HasRightToLeftCharacters(text) ? text : ReverseWordOrderPerLine(text);

    /// <summary>Line breaks are converted to "\n".</summary>
    public static string ReverseWordOrderPerLine(this string text) => string.Join('\n',
        text.Split(NewLineDelimiters, StringSplitOptions.None).Select(line => string.Join(' ', line.Split(' ').Reverse())));
}
