namespace Gloamcraft.Framework;

/// <summary>A gap in a text that another component fills.</summary>
public class UIFontPlaceholderProperties
{
    public string Placeholder;

    /// <summary>Shown in the gap.</summary>
    public NComponent? Content;

    /// <summary>Width by height.</summary>
    public float DesiredRatio = 1f;

    /// <summary>Height, and the margin on each side, by font size.</summary>
    public float HeightMultiplier = 1f;
    public float RelativeHorizontalPadding;

    /// <summary>The gap as it was printed, in label space from its top left.</summary>
    [NonSerialized] public float X, Y, Width, Height;
    [NonSerialized] public bool ContentVisible;
}
