using System.Globalization;
using System.Linq;

namespace Gloamcraft.Framework;

/// <summary>Formats numbers for the screens.</summary>
public static class NumbersUtil
{
    public const long Thousand = 1000;
    public const long Million = 1000000;
    public const long Billion = 1000000000;
    public static readonly string ThousandChar = "K";
    public static readonly string MillionChar = "M";
    public static readonly string BillionChar = "B";

    /// <summary>Shortens numbers from ten thousand on to K, from ten million on to M and from ten billion on to B.</summary>
    public static string ConvertNumberToKMBString(long number)
    {
        var size = number < 0 ? (ulong)-(number + 1) + 1 : (ulong)number;
        var (divisor, unit) = size switch
        {
            < 10 * Thousand => (1UL, ""),
            < 10 * Million => ((ulong)Thousand, ThousandChar),
            < 10 * Billion => ((ulong)Million, MillionChar),
            _ => ((ulong)Billion, BillionChar),
        };
        return string.Create(CultureInfo.InvariantCulture, $"{(number < 0 ? "-" : "")}{size / divisor}{unit}");
    }

    /// <summary>Returns a text such as 1,234,567. Negative numbers get no separators.</summary>
    public static string NumberToStringWithSeparators(long number, char separator)
    {
        var digits = number.ToString(CultureInfo.InvariantCulture);
        for (var at = digits.Length - 3; number >= Thousand && at > 0; at -= 3)
            digits = digits.Insert(at, separator.ToString());
        return digits;
    }

    public static int NumberWithoutTrailingZeros(int number)
    {
        while (number != 0 && number % 10 == 0)
            number /= 10;
        return number;
    }

    /// <summary>Checks a number's last digit by the Luhn algorithm.</summary>
    public static bool LuhnCheck(string text) =>
        text.Length > 0 && GetCheckValue([.. text.Reverse().Select(digit => digit - '0')]) == 0;

    public static bool LuhnCheck(long number) => LuhnCheck(number.ToString(CultureInfo.InvariantCulture));

    /// <summary>Calculates the Luhn checksum. The last digit comes first in the array.</summary>
    public static int GetCheckValue(int[] digits) =>
        digits.Select((digit, at) => at % 2 == 0 ? digit : digit < 5 ? 2 * digit : 2 * digit - 9).Sum() % 10;
}
