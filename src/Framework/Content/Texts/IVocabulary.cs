namespace Gloamcraft.Framework;

/// <summary>The texts of one language by key. It enumerates the keys.</summary>
public interface IVocabulary : IEnumerable<string>
{
    LanguageInfo LanguageInfo { get; }

    string? this[string key] { get; }

    string? Get(string key);

    bool ContainsKey(string key);

    bool ContainsValue(string value);
}
