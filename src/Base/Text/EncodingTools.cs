/*
 * Converts text to Base64 through its UTF-8 bytes and back, where malformed Base64 throws a
 * FormatException.
 */
using System.Text;

namespace Gloamcraft.Base;

public static class EncodingTools
{
    public static string StringToBase64(string text) => Convert.ToBase64String(Encoding.UTF8.GetBytes(text));

    public static string Base64ToString(string base64String) => Encoding.UTF8.GetString(Convert.FromBase64String(base64String));
}
