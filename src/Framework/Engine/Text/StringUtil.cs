/*
 * Formats numbers with an explicit sign, so 5 gives +5, and empties string builders.
 */
using System.Globalization;
using System.Text;

namespace Gloamcraft.Framework;

public static class StringUtil
{
    public static string ToStringWithSign(long amount) => amount.ToString("+0;-0;+0", CultureInfo.InvariantCulture);

    public static void Clear(this StringBuilder builder) => builder.Length = 0;
}
