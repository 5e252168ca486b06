using System.Text.RegularExpressions;

namespace Gloamcraft.Base;

/// <summary>
/// Defines the characters that text fields accept and the texts that are valid names. Server and clients use the same rules.
/// </summary>
public static partial class StringValidator
{
    public enum InputFilter
    {
        All = 0,
        OnlyDigits = 1,
        OnlyLetters = 2,
        LettersAndDigits = 3,
    }

    public const string AlwaysForbidden = "\r\n\t\b\v\f";
    public const string Digits = "0123456789";

    /// <summary>Control characters, special characters and some letters that look like them.</summary>
    public const string ForbiddenForTyping =
        "\u0008\u0009\u000a\u000b\u000c\u000d\u0021\u0022\u0023\u0024\u0025\u0026\u0028\u0029\u002a\u002b"
        + "\u002c\u002f\u003a\u003b\u003c\u003d\u003e\u003f\u0040\u005b\u005c\u005d\u005e\u005f\u0060\u007b"
        + "\u007c\u007d\u007e\u00a1\u00a2\u00a3\u00a4\u00a5\u00a6\u00a7\u00a8\u00a9\u00aa\u00ab\u00ac\u00ae"
        + "\u00b0\u00b1\u00b2\u00b3\u00b4\u00b5\u00b6\u00b8\u00b9\u00ba\u00bb\u00be\u00bf\u00c2\u00c3\u00cb"
        + "\u00e0\u00e2\u02c6\u02dc\u2018\u2019\u201a\u201c\u201e\u2020\u2021\u203a\u20ac\u2122\ufffd";

    public const string ForbiddenForTypingAndDigits = Digits + ForbiddenForTyping;
    public const string ConditionalCharacters = " -";
    public const string SpecialCharacters = ConditionalCharacters + ForbiddenForTyping;
    public const string SpecialCharactersAndDigits = Digits + SpecialCharacters;
    public const string ForbiddenFirstCharacters = "'.-";

    private const string NamePunctuation = " _-.'";

    /// <summary>Codes from the private range that macOS sends for function and arrow keys.</summary>
    private const string MacOSKeystrokes =
        "\uf728\uf729\uf72a\uf72b\uf72c\uf72d\uf700\uf701\uf702\uf703\uf746\uf705"
        + "\uf706\uf707\uf708\uf709\uf70a\uf70b\uf70c\uf70d\uf70e\uf70f\uf710";

    private static readonly string X = ForClass(SpecialCharactersAndDigits);
    private static readonly string Y = ForClass(SpecialCharacters);
    private static readonly string First = ForClass(ForbiddenFirstCharacters);

    private static readonly Regex LetterOnlyPattern =
        new($@"\A[^{X}{First}][^{X}]*(?:(?: (?:-\u00b7 ?)?|-\u00b7 ?)[^{X}]+)*\z");

    private static readonly Regex LetterAndDigitsPattern = new($@"\A[^{X}{First}][^{Y}]*(?:(?: (?:- ?)?|- ?)[^{Y}]+)*\z");

    /// <summary>Returns whether a text field with this filter accepts the character.</summary>
    public static bool ValidateCharacter(char c, InputFilter filter) =>
        !MacOSKeystrokes.Contains(c) && filter switch
        {
            InputFilter.OnlyDigits => Digits.Contains(c),
            InputFilter.OnlyLetters => !ForbiddenForTypingAndDigits.Contains(c),
            InputFilter.LettersAndDigits => !ForbiddenForTyping.Contains(c),
            _ => !AlwaysForbidden.Contains(c),
        };

    /// <summary>Returns whether a player's name may contain the character.</summary>
    public static bool IsNameCharacter(char c) =>
        (char.IsLetterOrDigit(c) || NamePunctuation.Contains(c)) && !VisibleText.IsHidden(c);

    public static bool OnlyCharacterValidation(string? text) => text != null && LetterOnlyPattern.IsMatch(text);

    public static bool OnlyCharacterAndNumberValidation(string? text) => text != null && LetterAndDigitsPattern.IsMatch(text);

    private static string ForClass(string characters) =>
        string.Concat(System.Linq.Enumerable.Select(characters, c => $@"\u{(int)c:x4}"));
}
