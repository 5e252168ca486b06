using System.Collections.Concurrent;
using System.IO;
using System.Linq;
using Gloamcraft.Platform;

namespace Gloamcraft.Game;

/// <summary>
/// What the content network holds beside bundles: vocabularies, and all below "Served", such as the pictures of offers.
/// </summary>
internal static class ServedFiles
{
    public const string Folder = "Served/";

    /// <summary>With a folder for each language's code.</summary>
    public const string Translations = "Translations/";

    private static readonly DateTime FirstVersion = new(2020, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    /// <summary>However many ask for a file, it is made and in memory once.</summary>
    private static readonly ConcurrentDictionary<(string Name, long Version), byte[]> kept = new();

    public static IEnumerable<string> Languages =>
        Content.List(Translations).Select(path => path.Split('/')[1]).Distinct().Prepend(LanguageInfo.AmericanEnglish.Code);

    /// <summary>Clients keep a vocabulary by its version, so it rises with every change of a text.</summary>
    public static int VocabularyVersion => Content.Files
        .Where(file => file.IsBelow(LocalizationSettings.DefaultEmbeddedPath + "/") || file.IsBelow(Translations))
        .Select(file => (int)(File.GetLastWriteTimeUtc(file.DiskPath!) - FirstVersion).TotalSeconds)
        .Append(1).Max();

    /// <summary>
    /// By its path on the network; null when there is none. Whatever version is asked for gets the newest texts.
    /// </summary>
    public static byte[]? Read(string path) => path.Split('/') is ["locales", _, "wizards", var archive]
        ? Languages.Where(code => archive == code + ".zip").Select(VocabularyOf).FirstOrDefault()
        : Content.Files.FirstOrDefault(file => file.IsBelow(Folder) && file.Path + file.Extension == Folder + path) is { } file
            ? kept.GetOrAdd((path, File.GetLastWriteTimeUtc(file.DiskPath!).Ticks), _ => file.ReadBytes())
            : null;

    /// <summary>Looks a text up by language and key. English stands in for a language or a text that there is not.</summary>
    public static Func<string, string, string?> ReadTexts()
    {
        var texts = Languages.ToDictionary(code => code, code => LocalizationFileParser.Parse(Gather(code)));
        var english = texts[LanguageInfo.AmericanEnglish.Code];
        return (code, key) => texts.GetValueOrDefault(code)?.GetValueOrDefault(key) ?? english.GetValueOrDefault(key);
    }

    private static byte[] VocabularyOf(string code) =>
        kept.GetOrAdd((code, VocabularyVersion), _ => BundleWriter.Write([(code + ".txt", Gather(code))]));

    private static byte[] Gather(string code) => Vocabulary.Gather(
        code == LanguageInfo.AmericanEnglish.Code ? LocalizationSettings.DefaultEmbeddedPath : Translations + code);
}
