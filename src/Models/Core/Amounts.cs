using System.Globalization;

namespace Gloamcraft.Models;

public static class Amounts
{
    /// <summary>Formats a number with thousands separators, for example "1,400".</summary>
    public static string ToAmountString(this int amount) => amount.ToString("N0", CultureInfo.InvariantCulture);
}
