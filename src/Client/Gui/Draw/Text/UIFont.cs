namespace Gloamcraft.Client;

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

/// <summary>Measures, wraps and prints texts with a dynamic font. Other languages may have another one.</summary>
public partial class UIFont : SceneBehaviourEventDispatcher
{
    public enum Alignment
    {
        Left = 0,
        Center = 1,
        Right = 2,
    }

    public const char ZeroWidthSpace = '\u200B';

    [Authored] private Material? mMat;
    [Authored] private Font? mDynamicFont;
    [Authored] private UIFont? defaultFont;

    [Shell] public Font? dynamicFont { get => mDynamicFont; set => mDynamicFont = value; }
    [Shell] public Material? material { get => mMat ?? mDynamicFont?.Material; set => mMat = value; }
    [Shell] public UIFont? DefaultFont { get => defaultFont; set => defaultFont = value; }
    [Shell] public bool isValid => mDynamicFont.Alive();

    [Shell]
    public void Request(string? text, int fontSize, FontStyle fontStyle)
    {
    }

    [Shell]
    public Vector2 CalculatePrintedSize(
        string text, int fontSize, FontStyle fontStyle, bool encoding, List<UIFontPlaceholderProperties>? placeholders,
        float spacingX, float spacingY) => default;

    /// <summary>False when the text did not fit.</summary>
    [Shell]
    public bool WrapText(
        string text, int fontSize, FontStyle fontStyle, out string finalText, float width, float height, int maxLines, bool encoding,
        bool isFontShrinking, List<UIFontPlaceholderProperties>? placeholders, bool allowVerticalTextOverflow, float spacingX, float spacingY)
    {
        finalText = text;
        return true;
    }
}
