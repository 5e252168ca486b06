using System.Globalization;

namespace Gloamcraft.Framework;

/// <summary>
/// Provides all texts that the player sees, by key. The downloaded vocabulary of the player's language is used first, then the
/// vocabulary that is shipped with the program.
/// </summary>
public partial class NLocalization : GenericSingletonEventDispatcher<NLocalization>
{
    public const char ColonCharacter = ':';

    private Vocabulary? defaultLanguage;
    private Vocabulary? downloadedLanguage;

    // If the program is started again in the same process, it may load other texts.
    protected NLocalization() => NEngineEvents.ApplicationQuitDelegate.Subscribe(int.MaxValue, Forget);

    /// <summary>The culture for formatting all numbers that are displayed to the player.</summary>
    public static CultureInfo Numbers => Instance.CurrentLanguage.LanguageInfo.Numbers;

    public IVocabulary CurrentLanguage => downloadedLanguage ?? DefaultLanguage;

    public Vocabulary DefaultLanguage =>
        defaultLanguage ??= new Vocabulary(LocalizationSettings.Instance.EmbeddedLocalizationResourcePath, LanguageInfo.Default);

    /// <summary>
    /// Returns the text of the key. When it is missing, the fallback is returned, or else an empty text, and the missing key is
    /// reported.
    /// </summary>
    public static string Get(
        string key, IReadOnlyList<string>? parameters = null, string? failSafe = null,
        bool fromDefaultLocale = false, bool addColon = false)
    {
        ArgumentNullException.ThrowIfNull(key, "Key cannot be null.");
        var text = Instance.Find(key, fromDefaultLocale);
        if (text == null && failSafe == null && key != "")
            MissingContent.Report("text", key);
        var isKnown = !string.IsNullOrEmpty(text);
        if (!isKnown)
            text = failSafe;
        if (string.IsNullOrEmpty(text))
            return "";
        if (parameters is { Count: > 0 })
            text = FillIn(text, parameters);
        if (addColon)
            text += ColonCharacter;
        return isKnown && !fromDefaultLocale ? Remember(text, key, parameters, addColon) : text;
    }

    /// <summary>Reads the shipped texts again and drops the downloaded ones.</summary>
    public void Reinitialize()
    {
        Forget();
        NLocalizedLabel.LocalizeAllInstances();
    }

    private string? Find(string key, bool fromDefaultLocale) =>
        !fromDefaultLocale && downloadedLanguage?.Get(key) is { Length: > 0 } text ? text : DefaultLanguage.Get(key);

    private void Forget() => defaultLanguage = downloadedLanguage = null;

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
}
