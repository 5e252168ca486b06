using System.Text;

namespace Gloamcraft.Framework;

/// <summary>
/// Parses vocabulary files. Each line has the form "key=text" and is split at its last "=", without trimming. "\n" in a text
/// means a line break, and lines that begin with "#" are comments. If a key occurs twice, the later line is used.
/// </summary>
public static class LocalizationFileParser
{
    public const char EqualCharacter = '=';
    public const char CommentCharacter = '#';

    public static Dictionary<string, string> Parse(ReadOnlySpan<byte> file)
    {
        var texts = new Dictionary<string, string>(file.Length / 30);
        foreach (var range in file.SplitAny("\r\n"u8))
        {
            var line = file[range];
            if (line.LastIndexOf((byte)EqualCharacter) is > 0 and var cut && line[0] != CommentCharacter)
                texts[Encoding.Latin1.GetString(line[..cut])] = Encoding.UTF8.GetString(line[(cut + 1)..]).Replace(@"\n", "\n");
        }
        return texts;
    }
}
