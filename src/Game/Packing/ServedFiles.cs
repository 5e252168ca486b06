using System.Collections.Concurrent;
using System.IO;
using System.Linq;
using Gloamcraft.Platform;

namespace Gloamcraft.Game;

/// <summary>
/// The files of the content server apart from bundles: localized texts, and everything below "Served", such as the pictures
/// of offers.
/// </summary>
internal static class ServedFiles
{
    public const string Folder = "Served/";

    /// <summary>Contains a folder per language code.</summary>
    public const string Translations = "Translations/";

    private static readonly DateTime FirstVersion = new(2020, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    /// <summary>Each file is created and kept in memory only once, however many clients request it.</summary>
    private static readonly ConcurrentDictionary<(string Name, long Version), byte[]> kept = new();

    public static IEnumerable<string> Languages =>
        Content.List(Translations).Select(path => path.Split('/')[1]).Distinct().Prepend(LanguageInfo.AmericanEnglish.Code);

    /// <summary>Clients cache the texts by this version, so it must increase with every change of a text.</summary>
    public static int VocabularyVersion => Content.Files
        .Where(file => file.IsBelow(LocalizationSettings.DefaultEmbeddedPath + "/") || file.IsBelow(Translations))
        .Select(file => (int)(File.GetLastWriteTimeUtc(file.DiskPath!) - FirstVersion).TotalSeconds)
        .Append(1).Max();

    /// <summary>
    /// Returns the file for a network path, or null if it does not exist. The newest texts are returned whatever version is
    /// requested.
    /// </summary>
    public static byte[]? Read(string path) => path.Split('/') is ["locales", _, "wizards", var archive]
        ? Languages.Where(code => archive == code + ".zip").Select(VocabularyOf).FirstOrDefault()
        : Content.Files.FirstOrDefault(file => file.IsBelow(Folder) && file.Path + file.Extension == Folder + path) is { } file
            ? kept.GetOrAdd((path, File.GetLastWriteTimeUtc(file.DiskPath!).Ticks), _ => file.ReadBytes())
            : null;

    /// <summary>
    /// Returns a function that finds a text by language and key. English is used if the language or the text does not exist.
    /// </summary>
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
