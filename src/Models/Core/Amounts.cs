namespace Gloamcraft.Models;

public static class Amounts
{
    /// <summary>Formats a number with the thousands separators of the player's language, for example "1,400".</summary>
    public static string ToAmountString(this int amount) => amount.ToString("N0", NLocalization.Numbers);
}
