/*
 * Keeps the text, font, fitting and effect options of a label in authored fields, and exposes them
 * through properties that mostly read and write those fields directly. The text is held twice, as
 * the current string and as the one last assigned, and assigning Text sets both. Some properties
 * are views of a shared field: MultiLine is derived from the maximum line count, and several font
 * sizes come from the original size. Placeholders are handed out only while their switch is on.
 */
namespace Gloamcraft.Client;

/// <summary>
/// Draws a text. It is laid out at one base size and scaled to what fits: wrapped, squeezed, shown smaller, cut with dots, or
/// replaced. That work waits until somebody needs its result.
/// </summary>
public partial class UILabel : UIWidget
{
    /// <summary>
    /// Unspecified is zero, so a label whose case was never set has this value.
    /// </summary>
    public enum Case
    {
        Unspecified = 0,
        TitleCapitalization = 1,
        Uppercase = 2,
        Lowercase = 3,
    }

    /// <summary>
    /// None is zero and therefore the default, although the effect colour and distance already
    /// start with usable values.
    /// </summary>
    public enum Effect
    {
        None = 0,
        Shadow = 1,
        Outline = 2,
    }

    public const float HorizontalCompressionStep = 0.05f;
    public const string ThreeDots = "...";
    public const string TwoDotsAndColon = "..:";
    public const char ColonSign = ':';

    public static readonly EventType TextProcessingFinished = EventManager.CreateEventType();

    /// <summary>
    /// The one stored base size. FontSize and PrintFontSize only read it; OriginalFontSize is the
    /// property that changes it.
    /// </summary>
    [Authored] private int originalFontSize;
    [Authored] private bool fontSizeDependsOnLabelHeight;
    [Authored] private float labelHeightToFontSizeModifier;
    [Authored] private Dimension maxWidth;
    [Authored] private bool fitToTextVertically;
    [Authored] private bool fitToTextHorizontally;
    /// <summary>
    /// Squeezing is the only fitting aid that is on from the start; shrinking, dots and replacement
    /// must be switched on.
    /// </summary>
    [Authored] private bool horizontalCompressionAllowed = true;
    [Authored] private bool fontSizeShrinkingAllowed;
    [Authored] private bool useThreeDots;
    [Authored] private Case textCase;
    [Authored] private string fontName = "Base Font";
    [Authored] private FontStyle fontStyle;
    [Authored] private string? mText = "New Label";
    [Authored] private bool mEncoding = true;
    /// <summary>
    /// Zero by default, which MultiLine reads as several lines allowed.
    /// </summary>
    [Authored] private int mMaxLineCount;
    [Authored] private bool mPassword;
    [Authored] private bool mShowLastChar;
    [Authored] private Effect mEffectStyle;
    [Authored] private Color mEffectColor = Color.Black;
    [Authored] private Vector2 mEffectDistance = Vector2.One;
    [Authored] private bool usesPlaceholders;
    [Authored] private List<UIFontPlaceholderProperties> placeholders = [];
    [Authored] private float letterSpacing = 1f;
    [Authored] private float lineSpacing = 1f;
    [Authored] private bool replaceIfDoesntFit;
    [Authored] private NComponent? replacementComponent;

    /// <summary>
    /// Null until Text is first assigned, because the starting value of mText doesn't pass through
    /// the setter. OriginalText falls back to mText in that case.
    /// </summary>
    private string? originalText;
    private UIFont? uiFont;

    /// <summary>
    /// Runs after the base constructor, so this depth replaces whatever the base class had set.
    /// </summary>
    public UILabel() => mDepth = 100;

    /// <summary>
    /// Sets both copies, so an earlier original is lost. Assigning null clears both, and
    /// OriginalText then gives null as well.
    /// </summary>
    [Shell] public virtual string? Text { get => mText; set => originalText = mText = value; }

    /// <summary>As last assigned.</summary>
    public string? OriginalText => originalText ?? mText;
    [Shell] public string? ProcessedText => mText;
    [Shell] public Vector2 PrintedTextSize => default;
    [Shell] public bool LastTextDidNotFit { get; set; }
    /// <summary>
    /// The font object and the font name are stored separately; assigning one here leaves the other
    /// as it was.
    /// </summary>
    [Shell] public UIFont? Font { get => uiFont; set => uiFont = value; }
    [Shell] public string FontName { get => fontName; set => fontName = value; }
    [Shell] public int FontSize => originalFontSize;
    /// <summary>
    /// The stored size is relative; FontSettings converts it to pixels on each read, so nothing is
    /// cached here.
    /// </summary>
    [Shell] public int FontSizeInActualPixles => FontSettings.Instance.SizeInActualPixelsForRelativeFontSize(FontSize);
    [Shell] public int OriginalFontSize { get => originalFontSize; set => originalFontSize = value; }
    [Shell] public int PrintFontSize => originalFontSize;

    /// <summary>Imposed from outside after fitting.</summary>
    [Shell] public int? ForcedFontSize { get; set; }

    /// <summary>Where the last fitting ended, before any forced size.</summary>
    [Shell] public int MaxPossiblePrintFontSize { get; set; }
    [Shell] public FontStyle FontStyle { get => fontStyle; set => fontStyle = value; }
    [Shell] public Case TextCase { get => textCase; set => textCase = value; }
    [Shell] public bool FitToTextHorizontally { get => fitToTextHorizontally; set => fitToTextHorizontally = value; }
    [Shell] public bool FitToTextVertically { get => fitToTextVertically; set => fitToTextVertically = value; }
    [Shell] public bool FontSizeShrinkingAllowed { get => fontSizeShrinkingAllowed; set => fontSizeShrinkingAllowed = value; }
    [Shell] public bool HorizontalCompressionAllowed { get => horizontalCompressionAllowed; set => horizontalCompressionAllowed = value; }
    [Shell] public bool ClipWithThreeDots { get => useThreeDots; set => useThreeDots = value; }
    [Shell] public bool FontSizeDependsOnLabelHeight { get => fontSizeDependsOnLabelHeight; set => fontSizeDependsOnLabelHeight = value; }
    [Shell] public float LabelHeightToFontSizeModifier { get => labelHeightToFontSizeModifier; set => labelHeightToFontSizeModifier = value; }
    [Shell] public float MaxWidth { get => maxWidth; set => maxWidth = value; }
    [Shell] public int MaxLineCount { get => mMaxLineCount; set => mMaxLineCount = value; }
    /// <summary>
    /// Any count but 1 reads as true. Setting true writes 0 and so discards an existing limit: with
    /// MaxLineCount 3, assigning true turns 3 into 0, though MultiLine was already true.
    /// </summary>
    [Shell] public bool MultiLine { get => mMaxLineCount != 1; set => mMaxLineCount = value ? 0 : 1; }
    [Shell] public bool Password { get => mPassword; set => mPassword = value; }
    [Shell] public bool ShowLastPasswordChar { get => mShowLastChar; set => mShowLastChar = value; }

    /// <summary>Whether colour and bold tags in the text are read.</summary>
    [Shell] public bool SupportEncoding { get => mEncoding; set => mEncoding = value; }
    [Shell] public Effect EffectStyle { get => mEffectStyle; set => mEffectStyle = value; }
    [Shell] public Color EffectColor { get => mEffectColor; set => mEffectColor = value; }
    [Shell] public Vector2 EffectDistance { get => mEffectDistance; set => mEffectDistance = value; }
    [Shell] public float LetterSpacing { get => letterSpacing; set => letterSpacing = value; }
    [Shell] public float LineSpacing { get => lineSpacing; set => lineSpacing = value; }
    [Shell] public bool UsesPlaceholders { get => usesPlaceholders; set => usesPlaceholders = value; }
    /// <summary>
    /// A list assigned while UsesPlaceholders is off is kept, but reads as null until the switch is
    /// on. Null is stored as an empty list, so the field stays usable. The getter returns the
    /// label's own list, not a copy, so changes to it reach the label without passing the setter.
    /// </summary>
    [Shell] public List<UIFontPlaceholderProperties>? Placeholders { get => usesPlaceholders ? placeholders : null; set => placeholders = value ?? []; }
    [Shell] public bool ReplaceIfDoesntFit { get => replaceIfDoesntFit; set => replaceIfDoesntFit = value; }
    [Shell] public NComponent? ReplacementComponent { get => replacementComponent; set => replacementComponent = value; }
    /// <summary>
    /// Starts true, so a new label counts as changed before anything is assigned to it.
    /// </summary>
    [Shell] public bool HasChanged { get; set; } = true;

    [Shell]
    public void ProcessTextImmediately()
    {
    }

    [Shell]
    public void AssumeNaturalSize()
    {
    }

    [Shell]
    public override void OnFill(
        BetterList<Vector3> verts, BetterList<Vector2> uvs, BetterList<Color32> cols, BetterList<Vector2> uvs2, BetterList<Vector2> uvs3)
    {
    }
}
