namespace Gloamcraft.Framework;

/// <summary>A gap in a text that is filled by another component.</summary>
public class UIFontPlaceholderProperties
{
    public string Placeholder;

    /// <summary>The component that is shown in the gap.</summary>
    public NComponent? Content;

    /// <summary>The width divided by the height.</summary>
    public float DesiredRatio = 1f;

    /// <summary>
    /// The height divided by the font size. The next field is the margin on each side, divided by the font size.
    /// </summary>
    public float HeightMultiplier = 1f;
    public float RelativeHorizontalPadding;

    /// <summary>The position and size of the printed gap, relative to the label's top left corner.</summary>
    [NonSerialized] public float X, Y, Width, Height;
    [NonSerialized] public bool ContentVisible;
}
