using System.Globalization;
using System.Linq;

namespace Gloamcraft.Framework;

/// <summary>
/// A label whose text comes from a localization key or from a function. Both the key and the text can have parameters. The text
/// is updated when the language changes.
/// </summary>
public class NLocalizedLabel : NLabel
{
    public const string KeyTemplateSufix = "_alt";

    private static NumberFormatInfo numbersOnLabels = NumberFormatInfo.InvariantInfo;

    [Authored] private string? keyTemplate;
    [Authored] private string? keyTemplateAlternative;
    [Authored] private bool useAlternativeKeyTemplateIfStringDontFit;
    [Authored] private List<PlaceholderParameter>? localizationParameters;
    [Authored] private List<string>? keyParameters;
    private Func<string>? localizationMethod;
    [Authored] private bool addColon;

    /// <summary>The key, or a format string when the key has parameters.</summary>
    public string? KeyTemplate
    {
        get => keyTemplate;
        set
        {
            localizationMethod = null;
            Change(ref keyTemplate, value);
        }
    }

    /// <summary>
    /// The key of a shorter text, which is used when the normal one doesn't fit. The default is the key template with a suffix.
    /// </summary>
    public string? KeyTemplateAlternative
    {
        get => keyTemplateAlternative;
        set
        {
            localizationMethod = null;
            Change(ref keyTemplateAlternative, value);
        }
    }

    /// <summary>Returns the complete text. If it is set, the key is ignored.</summary>
    public Func<string>? LocalizationMethod
    {
        get => localizationMethod;
        set
        {
            keyTemplate = null;
            localizationMethod = value;
            Localize();
        }
    }

    public bool AddColon
    {
        get => addColon;
        set => Change(ref addColon, value);
    }

    public bool UseAlternativeKeyIfStringDontFit
    {
        get => useAlternativeKeyTemplateIfStringDontFit;
        set => Change(ref useAlternativeKeyTemplateIfStringDontFit, value);
    }

    /// <summary>
    /// Updates all labels after a change of the language, including those that were only given a text or a number. An error in
    /// one label doesn't affect the others.
    /// </summary>
    public static void LocalizeAllInstances()
    {
        var written = numbersOnLabels;
        var numbers = NLocalization.Numbers.NumberFormat;
        numbersOnLabels = numbers;
        foreach (var label in FindObjectsOfType<UILabel>())
        {
            var given = label.OriginalText;
            if ((NLocalization.GetAgain(given) ?? NumberTexts.Rewrite(given, written, numbers)) is { } text)
                label.Text = text;
        }
        foreach (var label in FindObjectsOfType<NLocalizedLabel>())
        {
            try
            {
                label.LocalizeOwnText();
            }
            catch (Exception e)
            {
                NLog.FatalError($"Localizing {label.Name} failed", e, label);
            }
        }
    }

    /// <summary>The lists are not copied. A text function that was set before remains in use.</summary>
    public void SetLocalizationSettings(
        string? keyTemplate, List<PlaceholderParameter>? localizationParameters, List<string>? keyParameters = null)
    {
        this.keyTemplate = keyTemplate;
        this.localizationParameters = localizationParameters;
        this.keyParameters = keyParameters;
        Localize();
    }

    public void SetLocalizationSettings(string? keyTemplate, params string[] parameters) =>
        SetLocalizationSettings(keyTemplate, parameters.Select(parameter => new PlaceholderParameter(parameter, false)).ToList());

    public void Clear()
    {
        keyTemplate = null;
        keyTemplateAlternative = null;
        localizationMethod = null;
        localizationParameters = null;
        keyParameters = null;
        SetText(null);
    }

    public void Localize()
    {
        if (localizationMethod != null)
        {
            SetText(localizationMethod());
            return;
        }

        SetText(SimpleLocalization(keyTemplate));
        if (!useAlternativeKeyTemplateIfStringDontFit || Label is not { } label)
            return;
        label.ProcessTextImmediately();
        if (label.LastTextDidNotFit)
            SetText(AlternativeLocalization());
    }

    protected override void OnStart()
    {
        base.OnStart();
        LocalizeOwnText();
    }

    /// <summary>A label without a key or function keeps the text that was assigned to it.</summary>
    private void LocalizeOwnText()
    {
        if (localizationMethod != null || !string.IsNullOrEmpty(keyTemplate))
            Localize();
    }

    private string AlternativeLocalization()
    {
        var template = string.IsNullOrEmpty(keyTemplateAlternative) ? keyTemplate + KeyTemplateSufix : keyTemplateAlternative;
        var text = SimpleLocalization(template);
        return text.Length > 0 ? text : SimpleLocalization(keyTemplate);
    }

    private string SimpleLocalization(string? template)
    {
        var key = template ?? "";
        if (keyParameters is { Count: > 0 })
            key = string.Format(key, [.. keyParameters]);
        var text = NLocalization.Get(key, addColon: addColon);
        return localizationParameters is { Count: > 0 }
            ? string.Format(text, [.. localizationParameters.Select(parameter => parameter.LocalizedValue)])
            : text;
    }

    private void SetText(string? text)
    {
        if (Label is { } label)
            label.Text = text;
    }

    private void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Localize();
    }
}
