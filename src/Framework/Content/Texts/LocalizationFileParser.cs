using System.Text;

namespace Gloamcraft.Framework;

/// <summary>
/// A vocabulary file has one "key=text" a line, cut at its last "=", with nothing trimmed. "\n" in a text is a line break, "#"
/// begins a line of comment, and of two lines with one key the later wins.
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
