using System.Collections;
using System.Diagnostics.CodeAnalysis;
using System.IO;
using System.Linq;

namespace Gloamcraft.Framework;

/// <summary>The content of one vocabulary file.</summary>
public sealed class Vocabulary : IVocabulary
{
    private Dictionary<string, string> localizations = [];

    /// <summary>Creates an empty vocabulary, which <see cref="Init"/> fills.</summary>
    public Vocabulary() => LanguageInfo = LanguageInfo.Default;

    public Vocabulary(byte[] data, LanguageInfo languageInfo) => Init(data, languageInfo);

    /// <summary>
    /// Reads a vocabulary from a folder of the content. If the folder is missing, the vocabulary is empty and the log says so.
    /// </summary>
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

    /// <summary>Replaces all texts.</summary>
    [MemberNotNull(nameof(LanguageInfo))]
    public void Init(byte[] data, LanguageInfo languageInfo)
    {
        ArgumentNullException.ThrowIfNull(data);
        localizations = LocalizationFileParser.Parse(data);
        LanguageInfo = languageInfo;
    }

    public string? Get(string key) => localizations.GetValueOrDefault(key);

    public bool ContainsKey(string key) => localizations.ContainsKey(key);

    public bool ContainsValue(string value) => localizations.ContainsValue(value);

    public IEnumerator<string> GetEnumerator() => localizations.Keys.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>Joins all files of a language's folder into one vocabulary file.</summary>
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
