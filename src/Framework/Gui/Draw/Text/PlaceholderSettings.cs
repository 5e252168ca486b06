namespace Gloamcraft.Framework;

/// <summary>A fixed string of label texts that is drawn as a small picture.</summary>
public sealed class PlaceholderSettings(
    string placeholder, string spriteName, string disabledSpriteName, float aspectRatio, float heightMultiplier,
    float relativeHorizontalPadding)
{
    public PlaceholderSettings(
        string placeholder, string spriteName, float aspectRatio, float heightMultiplier, float relativeHorizontalPadding)
        : this(placeholder, spriteName, spriteName, aspectRatio, heightMultiplier, relativeHorizontalPadding)
    {
    }

    public string Placeholder { get; } = placeholder;
    public string SpriteName { get; } = spriteName;
    public string DisabledSpriteName { get; } = disabledSpriteName;

    /// <summary>Width of the gap by its height.</summary>
    public float AspectRatio { get; } = aspectRatio;

    /// <summary>Height of the gap by the font size.</summary>
    public float HeightMultiplier { get; } = heightMultiplier;

    /// <summary>Margin at each side by the font size.</summary>
    public float RelativeHorizontalPadding { get; } = relativeHorizontalPadding;

    public bool ChangesSpriteWhenDisabled => SpriteName != DisabledSpriteName;
}
