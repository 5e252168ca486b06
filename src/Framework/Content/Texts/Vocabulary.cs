using System.Collections;
using System.Diagnostics.CodeAnalysis;
using System.IO;
using System.Linq;

namespace Gloamcraft.Framework;

/// <summary>A vocabulary file that has been read.</summary>
public sealed class Vocabulary : IVocabulary
{
    private Dictionary<string, string> localizations = [];

    /// <summary>Empty, until <see cref="Init"/>.</summary>
    public Vocabulary() => LanguageInfo = LanguageInfo.Default;

    public Vocabulary(byte[] data, LanguageInfo languageInfo) => Init(data, languageInfo);

    /// <summary>From a folder of the content. Without one it is empty, and the log says so.</summary>
    public Vocabulary(string resourcePath, LanguageInfo languageInfo)
    {
        if (string.IsNullOrEmpty(resourcePath))
            throw new ArgumentException("Bad resources path.");
        var data = Gather(resourcePath);
        if (data.Length == 0)
        {
            EngineLog.Warning(
                $"Cannot find Default Localization on path {resourcePath}. You should probably run Embed Localizations.");
        }
        Init(data, languageInfo);
    }

    public LanguageInfo LanguageInfo { get; set; }

    public IReadOnlyCollection<string> Keys => localizations.Keys;

    public string? this[string key] => Get(key);

    /// <summary>In place of all that it held.</summary>
    [MemberNotNull(nameof(LanguageInfo))]
    public void Init(byte[] data, LanguageInfo languageInfo)
    {
        ArgumentNullException.ThrowIfNull(data);
        (localizations, LanguageInfo) = (LocalizationFileParser.Parse(data), languageInfo);
    }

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
