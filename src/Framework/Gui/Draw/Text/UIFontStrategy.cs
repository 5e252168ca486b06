namespace Gloamcraft.Framework;

/// <summary>Another font for one language.</summary>
public class UIFontStrategy
{
    [Authored] private UIFont? uiFont;
    [Authored] private string languageInfoCode = "";

    public UIFontStrategy()
    {
    }

    public UIFontStrategy(string languageInfoCode) => this.languageInfoCode = languageInfoCode;

    public UIFont? UIFont
    {
        get => uiFont;
        set => uiFont = value;
    }

    /// <summary>The code of the language table.</summary>
    public string LanguageInfoCode
    {
        get => languageInfoCode;
        set => languageInfoCode = value;
    }
}
