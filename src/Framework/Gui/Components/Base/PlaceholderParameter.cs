namespace Gloamcraft.Framework;

/// <summary>A parameter of a localized text. It can be a localization key itself.</summary>
public class PlaceholderParameter(string value, bool isLocalized)
{
    public string value = value;
    public bool isLocalized = isLocalized;

    public PlaceholderParameter()
        : this("", false)
    {
    }

    public string Value
    {
        get => value;
        set => this.value = value;
    }

    public bool IsLocalized
    {
        get => isLocalized;
        set => isLocalized = value;
    }

    public string LocalizedValue => isLocalized ? NLocalization.Get(value) : value;
}
