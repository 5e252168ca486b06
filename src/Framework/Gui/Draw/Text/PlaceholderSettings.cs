namespace Gloamcraft.Framework;

/// <summary>A string that labels replace by a small picture.</summary>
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

    /// <summary>The width of the gap in the text, divided by its height.</summary>
    public float AspectRatio { get; } = aspectRatio;

    /// <summary>The height of the gap, divided by the font size.</summary>
    public float HeightMultiplier { get; } = heightMultiplier;

    /// <summary>The margin on each side, divided by the font size.</summary>
    public float RelativeHorizontalPadding { get; } = relativeHorizontalPadding;

    public bool ChangesSpriteWhenDisabled => SpriteName != DisabledSpriteName;
}
