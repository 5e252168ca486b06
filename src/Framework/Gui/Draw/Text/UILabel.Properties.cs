namespace Gloamcraft.Framework;

/// <summary>The properties of a label. Setting one only marks the text for processing.</summary>
public partial class UILabel
{
    [Authored] private int originalFontSize;
    [Authored] private bool fontSizeDependsOnLabelHeight;
    [Authored] private float labelHeightToFontSizeModifier;
    [Authored] private Dimension maxWidth;
    [Authored] private bool fitToTextVertically;
    [Authored] private bool fitToTextHorizontally;
    [Authored] private bool horizontalCompressionAllowed = true;
    [Authored] private bool fontSizeShrinkingAllowed;
    [Authored] private int smallestFontSize;
    [Authored] private bool useThreeDots;
    [Authored] private Case textCase;
    [Authored] private FontStyle fontStyle;
    [Authored] private string? mText = "New Label";
    [Authored] private bool mEncoding = true;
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
    private string? originalText;

    public virtual string? Text
    {
        get => mText;
        set
        {
            originalText = value;
            if (string.IsNullOrEmpty(value))
            {
                mText = "";
                MarkAsChanged(true);
                return;
            }
            if (value == mText)
                return;
            mText = FormatPlaceholdersText(value);
            MarkAsChanged(true);
            if (uiFont.Alive())
                uiFont.Request(value, FontSizeInActualPixles, fontStyle);
        }
    }

    /// <summary>The text as it was assigned.</summary>
    public string? OriginalText => originalText ?? mText;

    /// <summary>The relative font size. It is slightly smaller for Arabic text.</summary>
    public int FontSize
    {
        get
        {
            var size = originalFontSize;
            if (fontSizeDependsOnLabelHeight)
            {
                var height = labelHeightToFontSizeModifier > 0f ? mHeight * labelHeightToFontSizeModifier : mHeight;
                size = FontSettings.Instance.BestFontSizeForHeightAndNumberOfLines(height, mMaxLineCount);
            }
            return LanguageUtil.IsArabicLanguageActive ? (int)(size * 0.95f) : size;
        }
    }

    public int FontSizeInActualPixles => FontSettings.Instance.SizeInActualPixelsForRelativeFontSize(FontSize);
    public int OriginalFontSize { get => originalFontSize; set => Change(ref originalFontSize, value); }
    public FontStyle FontStyle { get => fontStyle; set => Change(ref fontStyle, value); }
    public Case TextCase { get => textCase; set => Change(ref textCase, value); }
    public bool FitToTextHorizontally { get => fitToTextHorizontally; set => Change(ref fitToTextHorizontally, value); }
    public bool FitToTextVertically { get => fitToTextVertically; set => Change(ref fitToTextVertically, value); }
    public bool FontSizeShrinkingAllowed { get => fontSizeShrinkingAllowed; set => Change(ref fontSizeShrinkingAllowed, value); }

    /// <summary>
    /// The smallest readable font size, or 0. If a text needs a smaller one, it is cut off, or its words are broken when the
    /// number of lines is not limited.
    /// </summary>
    public int SmallestFontSize { get => smallestFontSize; set => Change(ref smallestFontSize, value); }
    public bool HorizontalCompressionAllowed
    {
        get => horizontalCompressionAllowed;
        set => Change(ref horizontalCompressionAllowed, value);
    }
    public bool ClipWithThreeDots { get => useThreeDots; set => Change(ref useThreeDots, value); }
    public bool FontSizeDependsOnLabelHeight
    {
        get => fontSizeDependsOnLabelHeight;
        set => Change(ref fontSizeDependsOnLabelHeight, value);
    }
    public bool ReplaceIfDoesntFit { get => replaceIfDoesntFit; set => Change(ref replaceIfDoesntFit, value); }
    public bool ShowLastPasswordChar { get => mShowLastChar; set => Change(ref mShowLastChar, value); }
    public Effect EffectStyle { get => mEffectStyle; set => Change(ref mEffectStyle, value); }
    public Color EffectColor { get => mEffectColor; set => Change(ref mEffectColor, value); }
    public Vector2 EffectDistance { get => mEffectDistance; set => Change(ref mEffectDistance, value); }
    public float LabelHeightToFontSizeModifier
    {
        get => labelHeightToFontSizeModifier;
        set => ChangeClearly(ref labelHeightToFontSizeModifier, value);
    }

    /// <summary>A factor of the font size, which is at least 1.</summary>
    public float LetterSpacing { get => letterSpacing; set => ChangeClearly(ref letterSpacing, MathF.Max(value, 1f)); }
    public float LineSpacing { get => lineSpacing; set => ChangeClearly(ref lineSpacing, MathF.Max(value, 1f)); }

    /// <summary>The maximum width in actual pixels of a label that adapts to its text. 0 means that there is no limit.</summary>
    public float MaxWidth
    {
        get => maxWidth;
        set
        {
            if (MathUtil.Approximately(value, maxWidth.ActualValue))
                return;
            maxWidth = value;
            MarkAsChanged(true);
        }
    }

    /// <summary>0 means that there is no limit.</summary>
    public int MaxLineCount
    {
        get => mMaxLineCount;
        set
        {
            if (value == mMaxLineCount)
                return;
            mMaxLineCount = Math.Max(value, 0);
            mPassword &= value == 1;
            MarkAsChanged(true);
        }
    }

    public bool MultiLine
    {
        get => mMaxLineCount != 1;
        set
        {
            mMaxLineCount = value ? 0 : 1;
            mPassword &= !value;
            mShouldBeProcessed = true;
        }
    }

    /// <summary>A password is masked, has only one line and can't contain tags.</summary>
    public bool Password
    {
        get => mPassword;
        set
        {
            if (value == mPassword)
                return;
            mPassword = value;
            if (value)
            {
                mMaxLineCount = 1;
                mEncoding = false;
            }
            MarkAsChanged(true);
        }
    }

    /// <summary>Whether tags for colours and bold text are interpreted.</summary>
    public bool SupportEncoding
    {
        get => mEncoding;
        set
        {
            if (value == mEncoding)
                return;
            mEncoding = value;
            mShouldBeProcessed = true;
            mPassword &= !value;
        }
    }

    public bool UsesPlaceholders
    {
        get => usesPlaceholders;
        set
        {
            if (value == usesPlaceholders)
                return;
            usesPlaceholders = value;
            MarkAsChanged(true);
            if (!value)
                ForEachContent(static content => content.VisibleAndEnabled = false);
        }
    }

    public List<UIFontPlaceholderProperties>? Placeholders
    {
        get => usesPlaceholders ? placeholders : null;
        set => placeholders = value ?? [];
    }

    /// <summary>The component that is shown instead of a text that doesn't fit.</summary>
    public NComponent? ReplacementComponent { get => replacementComponent; set => replacementComponent = value; }

    /// <summary>
    /// Replaces each placeholder's name by its index in braces. If several placeholders have the same name, they are used in
    /// turn.
    /// </summary>
    private string FormatPlaceholdersText(string text)
    {
        for (var i = 0; i < placeholders.Count; i++)
        {
            var name = placeholders[i].Placeholder;
            var place = string.IsNullOrEmpty(name) ? -1 : text.IndexOf(name, StringComparison.Ordinal);
            if (place >= 0)
                text = $"{text.AsSpan(0, place)}{{{i}}}{text.AsSpan(place + name.Length)}";
        }
        return text;
    }

    private void ChangeClearly(ref float field, float value)
    {
        if (MathUtil.Approximately(field, value))
            return;
        field = value;
        MarkAsChanged(true);
    }
}
