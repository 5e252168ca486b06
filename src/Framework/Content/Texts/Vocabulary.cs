using System.IO;
using System.Linq;

namespace Gloamcraft.Framework;

/// <summary>The texts of one language, by key.</summary>
public sealed class Vocabulary(byte[] data, LanguageInfo languageInfo)
{
    private readonly Dictionary<string, string> localizations = LocalizationFileParser.Parse(data);

    public LanguageInfo LanguageInfo => languageInfo;

    public IReadOnlyCollection<string> Keys => localizations.Keys;

    public string? this[string key] => Get(key);

    public string? Get(string key) => localizations.GetValueOrDefault(key);

    public bool ContainsKey(string key) => localizations.ContainsKey(key);

    /// <summary>
    /// In the content a language is a folder with a file for each subject; together they are its vocabulary file.
    /// </summary>
    public static byte[] Gather(string folder)
    {
        var all = new MemoryStream();
        foreach (var file in Platform.Content.List(folder).Select(Platform.Content.Load<byte[]>))
        {
            all.Write(file);
            all.WriteByte((byte)'\n');
        }
        return all.ToArray();
    }
}
