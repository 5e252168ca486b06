namespace Gloamcraft.Framework;

/// <summary>Uses another font for one language.</summary>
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

    /// <summary>The code from the table of languages.</summary>
    public string LanguageInfoCode
    {
        get => languageInfoCode;
        set => languageInfoCode = value;
    }
}
