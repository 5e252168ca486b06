namespace Gloamcraft.Framework;

/// <summary>A value for a localized text; it can be the key of another one.</summary>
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
