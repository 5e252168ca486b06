/*
 * Escapes text for JSON strings so that the output is pure printable ASCII. EscapeJsonString
 * collects in memory what WriteEscaped sends straight to a writer, and IntToHex supplies the
 * digits of the numeric escapes.
 */
using System.Globalization;
using System.IO;

namespace Gloamcraft.Base;

public static class JsonUtil
{
    /// <summary>Escapes a text for use inside a JSON string. The quotation marks aren't added.</summary>
    public static string EscapeJsonString(string value)
    {
        var result = new StringWriter(CultureInfo.InvariantCulture);
        WriteEscaped(result, value);
        return result.ToString();
    }

    /// <inheritdoc cref="EscapeJsonString"/>
    public static void WriteEscaped(TextWriter output, string value)
    {
        Span<char> digits = stackalloc char[4];
        foreach (var c in value)
        {
            var escape = c switch
            {
                '\b' => 'b',
                '\t' => 't',
                '\n' => 'n',
                '\f' => 'f',
                '\r' => 'r',
                '"' or '\\' => c,
                _ => '\0',
            };
            if (escape != '\0')
            {
                output.Write('\\');
                output.Write(escape);
            }
            else if (c is >= ' ' and <= '~')
            {
                output.Write(c);
            }
            else
            {
                IntToHex(c, digits);
                output.Write("\\u");
                output.Write(digits);
            }
        }
    }

    /// <summary>Writes the lowest 16 bits as four hexadecimal digits.</summary>
    public static void IntToHex(int n, Span<char> buffer)
    {
        // Fills the buffer from the last digit to the first, so 0x2B gives 002B. The buffer must
        // have room for at least four characters.
        for (var i = 3; i >= 0; i--, n >>= 4)
            buffer[i] = "0123456789ABCDEF"[n & 15];
    }
}
