namespace Gloamcraft.Client;

public static class RomanStrings
{
    private static readonly string[] Numerals = ["I", "II", "III", "IV", "V", "VI", "VII", "VIII", "IX", "X", "XI", "XII"];

    /// <summary>Supports 1 to 12. Other numbers are returned as digits.</summary>
    public static string ToRomanString(this int value) =>
        value >= 1 && value <= Numerals.Length ? Numerals[value - 1] : value.ToStringLookup();
}
