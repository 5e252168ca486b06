using System.Globalization;
using System.IO;

namespace Gloamcraft.Framework;

/// <summary>
/// Every text that the player reads, by key. The built-in texts are the files under content/Localizations, one "key=text" a
/// line; "\n" in a text is a line break and "#" starts a comment.
/// </summary>
public partial class NLocalization : GenericSingletonEventDispatcher<NLocalization>
{
    public const char ColonCharacter = ':';
    public const string TextFolder = "Localizations";

    public static readonly EventType LanguageChanged = EventManager.CreateEventType();
    public static readonly EventType LanguageChangeFailed = EventManager.CreateEventType();

    private Dictionary<string, string>? texts;

    // The next start in the same process may bring other texts.
    protected NLocalization() => NEngineEvents.ApplicationQuitDelegate.Subscribe(int.MaxValue, () => texts = null);

    /// <summary>The text of the key; without one the fail-safe, else the empty text.</summary>
    public static string Get(
        string key, IReadOnlyList<string>? parameters = null, string? failSafe = null,
        bool fromDefaultLocale = false, bool addColon = false) =>
        Instance.GetImpl(key, parameters, failSafe, fromDefaultLocale, addColon);

    [Shell]
    protected virtual string GetImpl(
        string key, IReadOnlyList<string>? parameters, string? failSafe, bool fromDefaultLocale, bool addColon)
    {
        ArgumentNullException.ThrowIfNull(key, "Key cannot be null.");
        texts ??= ReadBuiltInTexts();
        string? text = texts.GetValueOrDefault(key);
        if (text == null && failSafe == null && key != "")
            MissingContent.Report("text", key);
        if (string.IsNullOrEmpty(text))
            text = failSafe;
        if (string.IsNullOrEmpty(text))
            return "";
        if (parameters is { Count: > 0 })
            text = FillIn(text, parameters);
        return addColon ? text + ColonCharacter : text;
    }

    private static string FillIn(string text, IReadOnlyList<string> parameters)
    {
        try
        {
            return string.Format(CultureInfo.InvariantCulture, text, [.. parameters]);
        }
        catch (FormatException e)
        {
            NLog.FatalError("Exception during localization placeholders replacement.", e);
            return text;
        }
    }

    private static Dictionary<string, string> ReadBuiltInTexts()
    {
        var all = new Dictionary<string, string>();
        foreach (string path in Platform.Content.List(TextFolder))
        {
            using var lines = new StringReader(Platform.Content.Load<string>(path) ?? "");
            while (lines.ReadLine() is { } line)
            {
                int cut = line.LastIndexOf('=');
                if (cut > 0 && line[0] != '#')
                    all[line[..cut]] = line[(cut + 1)..].Replace("\\n", "\n");
            }
        }
        return all;
    }
}
