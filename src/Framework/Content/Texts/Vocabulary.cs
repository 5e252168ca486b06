using System.Collections;
using System.IO;
using System.Linq;

namespace Gloamcraft.Framework;

/// <summary>A vocabulary file that has been read.</summary>
public sealed class Vocabulary(byte[] data, LanguageInfo languageInfo) : IVocabulary
{
    private readonly Dictionary<string, string> localizations = LocalizationFileParser.Parse(data);

    public LanguageInfo LanguageInfo => languageInfo;

    public IReadOnlyCollection<string> Keys => localizations.Keys;

    public string? this[string key] => Get(key);

    public string? Get(string key) => localizations.GetValueOrDefault(key);

    public bool ContainsKey(string key) => localizations.ContainsKey(key);

    public bool ContainsValue(string value) => localizations.ContainsValue(value);

    public IEnumerator<string> GetEnumerator() => localizations.Keys.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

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
