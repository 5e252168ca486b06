using System.Linq;

namespace Gloamcraft.Framework;

/// <summary>
/// A label whose text comes from a localization key, with parameters for key and text, or from a function. It follows a
/// change of language.
/// </summary>
public class NLocalizedLabel : NLabel
{
    public const string KeyTemplateSufix = "_alt";

    [Authored] private string? keyTemplate;
    [Authored] private string? keyTemplateAlternative;
    [Authored] private bool useAlternativeKeyTemplateIfStringDontFit;
    [Authored] private List<PlaceholderParameter>? localizationParameters;
    [Authored] private List<string>? keyParameters;
    private Func<string>? localizationMethod;
    [Authored] private bool addColon;

    /// <summary>The key, or its composite format when there are key parameters.</summary>
    public string? KeyTemplate
    {
        get => keyTemplate;
        set
        {
            localizationMethod = null;
            Change(ref keyTemplate, value);
        }
    }

    /// <summary>Looked up when the text does not fit; without one it is the key template and a suffix.</summary>
    public string? KeyTemplateAlternative
    {
        get => keyTemplateAlternative;
        set
        {
            localizationMethod = null;
            Change(ref keyTemplateAlternative, value);
        }
    }

    /// <summary>Gives the whole text; the key is ignored.</summary>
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
    /// After a change of language, also labels that were only given a text. A faulty text of one leaves the others alone.
    /// </summary>
    public static void LocalizeAllInstances()
    {
        foreach (var label in FindObjectsOfType<UILabel>())
        {
            if (NLocalization.GetAgain(label.OriginalText) is { } text)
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

    /// <summary>Keeps the lists themselves, and a text function stays in force.</summary>
    public void SetLocalizationSettings(
        string? keyTemplate, List<PlaceholderParameter>? localizationParameters, List<string>? keyParameters = null)
    {
        (this.keyTemplate, this.localizationParameters, this.keyParameters) =
            (keyTemplate, localizationParameters, keyParameters);
        Localize();
    }

    public void SetLocalizationSettings(string? keyTemplate, params string[] parameters) =>
        SetLocalizationSettings(keyTemplate, parameters.Select(parameter => new PlaceholderParameter(parameter, false)).ToList());

    public void Clear()
    {
        (keyTemplate, keyTemplateAlternative, localizationMethod) = (null, null, null);
        (localizationParameters, keyParameters) = (null, null);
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

    /// <summary>Without a source of its own the label keeps the text that somebody gave it directly.</summary>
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
