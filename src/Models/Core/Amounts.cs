using System.Globalization;

namespace Gloamcraft.Models;

public static class Amounts
{
    /// <summary>For a number that grows large: "1,400".</summary>
    public static string ToAmountString(this int amount) => amount.ToString("N0", CultureInfo.InvariantCulture);
}
