/*
 * Adds search, slicing and replacement to StringBuilder, with the index rules of the matching
 * string methods.
 */
using System.Text;

namespace Gloamcraft.Base;

public static class StringBuilderExtensions
{
    public static int IndexOf(this StringBuilder builder, char c)
    {
        for (var i = 0; i < builder.Length; i++)
        {
            if (builder[i] == c)
                return i;
        }
        return -1;
    }

    public static string Substring(this StringBuilder builder, int startIndex, int length) =>
        builder.ToString(startIndex, length);

    public static string Substring(this StringBuilder builder, int startIndex) =>
        builder.ToString(startIndex, builder.Length - startIndex);

    [return: System.Diagnostics.CodeAnalysis.NotNullIfNotNull(nameof(builder))]
    public static StringBuilder? ReplaceFirstOccurence(this StringBuilder? builder, string oldValue, string newValue)
    {
        // The index -1 also stands for a null builder and an empty old value, so both come back
        // unchanged. Otherwise the same instance is edited in place: replacing "b" with "X" in
        // "abcb" gives "aXcb".
        var index = builder == null || oldValue.Length == 0 ? -1 : builder.ToString().IndexOf(oldValue, StringComparison.Ordinal);
        return index < 0 ? builder : builder!.Remove(index, oldValue.Length).Insert(index, newValue);
    }
}
