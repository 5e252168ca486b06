/*
 * Fits a label's text into its box and caches the result until the label is marked as changed.
 * Text is measured and wrapped at one constant font size. A smaller font or compressed letters
 * exist only as scales, by which the box is divided for wrapping and the measured size is
 * multiplied. Fit first compresses, then shrinks, then accepts overflow, and finally marks a text
 * that is still too long. The getters process the text on demand, and the printing code reads the
 * same text, size and scales.
 */
using System.Globalization;

namespace Gloamcraft.Framework;

/// <summary>Finds the font size and the line breaks with which a text fits.</summary>
public partial class UILabel
{
    private const float ArabicLineSpacing = 1.2f, ThaiLineSpacing = 1.15f;

    /// <summary>If the compression would change by less than this, the text isn't processed again.</summary>
    private const float SmallestSqueeze = 0.0001f;

    private bool mShouldBeProcessed = true;
    private string mProcessedText = "";
    /// <summary>
    /// The size of the text with both scales applied, in actual pixels.
    /// </summary>
    private Vector2 mSize;
    private float verticalScale = 1f;
    /// <summary>
    /// The vertical scale times the compression, so letters are never wider in proportion than the
    /// font intends.
    /// </summary>
    private float horizontalScale = 1f;
    private int printFontSize;

    /// <summary>Whether the text must be processed again.</summary>
    public bool HasChanged { get => mShouldBeProcessed; set => mShouldBeProcessed = value; }

    /// <summary>The text as it is printed, after wrapping, shortening and conversion.</summary>
    public string ProcessedText
    {
        get
        {
            ProcessTextImmediately();
            return mProcessedText;
        }
    }

    public Vector2 PrintedTextSize
    {
        get
        {
            ProcessTextImmediately();
            return mSize;
        }
    }

    /// <summary>
    /// The length of the three dots is subtracted for either ending, so both endings must be
    /// equally long.
    /// </summary>
    public int ProcessedTextLengthWithoutAdditionalCharacters
    {
        get
        {
            var text = ProcessedText;
            return useThreeDots
                && (text.EndsWith(ThreeDots, StringComparison.Ordinal)
                    || text.EndsWith(TwoDotsAndColon, StringComparison.Ordinal))
                ? text.Length - ThreeDots.Length
                : text.Length;
        }
    }

    /// <summary>The relative font size with which the text is printed.</summary>
    public int PrintFontSize { get => printFontSize; private set => printFontSize = value; }

    /// <summary>A font size that replaces the calculated one.</summary>
    public int? ForcedFontSize { get; set; }

    /// <summary>The calculated font size, without regard to <see cref="ForcedFontSize"/>.</summary>
    public int MaxPossiblePrintFontSize { get; set; }
    /// <summary>
    /// Also true if lines were cut off because of the line limit, even if the rest fits.
    /// </summary>
    public bool LastTextDidNotFit { get; set; }

    public void ProcessTextImmediately()
    {
        if (mShouldBeProcessed)
            ProcessText();
    }

    /// <summary>Enlarges the label to the size of its text.</summary>
    public void AssumeNaturalSize()
    {
        if (!uiFont.Alive())
            return;
        ProcessTextImmediately();
        // The label only grows here. A side that is already longer than the text keeps its length.
        Width = MathF.Max(mWidth, MathF.Round(mSize.x));
        Height = MathF.Max(mHeight, MathF.Round(mSize.y));
    }

    private void ProcessText()
    {
        // The label stays marked as changed, so the text is processed once the component and the
        // font exist.
        if (!MyComponentExists || !uiFont.Alive())
            return;
        // Cleared first, so that reading the processed text from a handler of the event below
        // doesn't start the processing again.
        mShouldBeProcessed = false;
        var source = mText ?? "";
        var cut = source.TrimLines(mMaxLineCount);
        // Compared before the case is converted, so that only removed lines count as a cut.
        var wasCut = cut.Length < source.Length;
        var text = ConvertCase(cut).FixRightToLeftCharactersOrder() ?? "";

        var size = FontSizeInActualPixles;
        printFontSize = FontSize;
        AutofitUtil.LayoutAllowsSizeChanges(MyComponent, out var fitWidth, out var fitHeight);
        fitWidth &= fitToTextHorizontally;
        fitHeight &= fitToTextVertically;
        verticalScale = horizontalScale = 1f;
        if (printFontSize < 1)
        {
            Transform.LocalScale = Vector3.One;
            mProcessedText = "";
        }
        else
        {
            // When the height follows the text, a line limit of 0 gives a height of 0, which means
            // no limit. Otherwise the box is at least one font size high, so a label with a height
            // of 10 and a size of 16 gets 16.
            var box = new Box(
                (int)(fitWidth ? maxWidth.ActualValue : mWidth),
                fitHeight ? mMaxLineCount * size : Math.Max((int)mHeight, size));
            Fit(text, size, box, wasCut);
        }
        // Fit leaves the size of the unwrapped text in mSize. That is wrong as soon as line
        // breaks, dots or password characters have changed the text.
        if (mProcessedText != text)
            mSize = Scaled(Measure(mProcessedText, size));
        TakeTextSize(fitWidth, fitHeight);
        Dispatch(TextProcessingFinished, EmptyArgs);
    }

    private void Fit(string text, int size, Box box, bool wasCut)
    {
        // Measuring once is enough, because later attempts only change the scales and not the size
        // at which the text is laid out.
        var natural = Measure(text, size);
        var squeeze = 1f;
        bool fits;
        while (true)
        {
            // The order matters: wrapping needs the new scales, and TrySqueeze reads the wrapped
            // text and mSize. The loop ends because another round requires a stronger compression
            // or a smaller font.
            SetScale(squeeze, size);
            fits = WrapText(text, size, box, false);
            mSize = Scaled(natural);
            if (fits || !TrySqueeze(text, box, ref squeeze) && !TryShrink())
                break;
        }
        // Nothing helped, so the text is wrapped once more with at least one line allowed,
        // whatever the height.
        if (!fits)
            fits = WrapText(text, size, box, true);
        LastTextDidNotFit = !fits || wasCut;
        MaxPossiblePrintFontSize = printFontSize;

        // The result of this wrapping is ignored on purpose: LastTextDidNotFit and
        // MaxPossiblePrintFontSize still describe the calculated size.
        if (ForcedFontSize is { } forced)
        {
            printFontSize = forced;
            SetScale(squeeze, size);
            WrapText(text, size, box, true);
            mSize = Scaled(natural);
        }
        if (LastTextDidNotFit && !string.IsNullOrWhiteSpace(mProcessedText))
            ShowThatItDoesNotFit(size, box);
    }

    private void SetScale(float squeeze, int size)
    {
        // If the full size is 20 pixels and the current one is 15, the scale is 0.75.
        verticalScale = (float)FontSettings.Instance.SizeInActualPixelsForRelativeFontSize(printFontSize) / size;
        horizontalScale = squeeze * verticalScale;
    }

    /// <summary>
    /// Compresses the letters horizontally, down to the limit in the font settings. Returns whether the text must be processed
    /// again.
    /// </summary>
    private bool TrySqueeze(string text, Box box, ref float squeeze)
    {
        var settings = FontSettings.Instance;
        var limit = settings.HorizontalCompressionLimit;
        // If the widest unwrapped line already fits the width, compression can't save a line.
        if (!settings.HorizontalCompressionEnabled || !horizontalCompressionAllowed || squeeze <= limit || mSize.x <= box.Width)
            return false;
        // Without added line breaks, the needed compression can be calculated: a width of 125 in a
        // box of 100 turns 1 into 0.8. With added breaks the effect on the wrapping is unknown, so
        // it is approached in steps.
        var wrapAddedNoLine = mProcessedText.LastIndexOf('\n') == text.LastIndexOf('\n');
        var next = wrapAddedNoLine ? squeeze * box.Width / mSize.x : squeeze - HorizontalCompressionStep;
        next = Math.Clamp(next, limit, 1f);
        if (next > squeeze - SmallestSqueeze)
            return false;
        squeeze = next;
        return true;
    }

    private bool TryShrink()
    {
        // Works on a copy, so that printFontSize keeps its value if the next size is refused.
        var smaller = printFontSize;
        if (!fontSizeShrinkingAllowed || !GuiUtil.GetSmallerFontSizeInActualPixels(ref smaller) || smaller < smallestFontSize)
            return false;
        printFontSize = smaller;
        return true;
    }

    private bool WrapText(string text, int size, Box box, bool allowOverflow)
    {
        var width = box.EquivalentWidth(horizontalScale);
        var height = box.EquivalentHeight(verticalScale);
        var encoding = mEncoding;
        if (mPassword)
        {
            // The hidden text replaces the converted one and is wrapped in the label's own size.
            // Tags are turned off, so a bracket in the password is an ordinary character.
            text = string.IsNullOrWhiteSpace(mText) ? "" : mText.ToPasswordString(mShowLastChar);
            width = (int)mWidth;
            height = (int)mHeight;
            encoding = false;
        }
        // Words stay whole while a smaller font could still help. They may be broken in the
        // overflow pass if there is a smallest font size and no line limit.
        var keepsWords = fontSizeShrinkingAllowed && !(allowOverflow && smallestFontSize > 0 && mMaxLineCount == 0);
        return uiFont!.WrapText(
            text, size, fontStyle, out mProcessedText, width, height, mMaxLineCount, encoding, keepsWords, Placeholders,
            allowOverflow, HorizontalSpacing(text, size), VerticalSpacing(size));
    }

    private void ShowThatItDoesNotFit(int size, Box box)
    {
        // The label hides itself, and the replacement is shown if there is one.
        if (replaceIfDoesntFit)
        {
            IsVisible = false;
            if (replacementComponent.Alive())
                replacementComponent.Visible = true;
            return;
        }
        // Without the setting, dots are left out only on mobile platforms or for fewer than 6
        // characters.
        if (!useThreeDots && (PlatformInfo.IsMobilePlatform || mProcessedText.Length < 6))
            return;
        // The dots are measured without scale, so the box width is converted to the same measure
        // before subtracting.
        var room = box.EquivalentWidth(horizontalScale) - uiFont!.GetThreeDotsWidth(size, fontStyle);
        if (room < 1)
        {
            mProcessedText = "";
            return;
        }
        var dots = Text is [.., ColonSign] ? TwoDotsAndColon : ThreeDots;
        mProcessedText =
            uiFont.ClipLastLineToWidth(mProcessedText.TrimEnd(), size, fontStyle, room, mEncoding, placeholders) + dots;
    }

    private Vector2 Measure(string text, int size) => uiFont!.CalculatePrintedSize(
        text, size, fontStyle, mEncoding, Placeholders, HorizontalSpacing(text, size), VerticalSpacing(size));

    private Vector2 Scaled(Vector2 size) => new(size.x * horizontalScale, size.y * verticalScale);

    /// <summary>Arabic letters are joined, so extra space between them would separate them.</summary>
    private int HorizontalSpacing(string text, int size) =>
        LanguageUtil.IsArabicLanguageActive && text.HasRightToLeftCharacters() ? 0 : (int)((letterSpacing - 1f) * size);

    /// <summary>
    /// A line spacing of 1 adds nothing. With 1.25 and a size of 20, 5 pixels are added; in Arabic,
    /// a spacing of 1 becomes 1.2 and adds 4. Fractions are dropped.
    /// </summary>
    private int VerticalSpacing(int size)
    {
        var spacing = lineSpacing;
        if (LanguageUtil.IsArabicLanguageActive)
            spacing *= ArabicLineSpacing;
        else if (LanguageUtil.IsUserPlayingInThaiLanguage)
            spacing *= ThaiLineSpacing;
        return (int)((spacing - 1f) * size);
    }

    private string ConvertCase(string text)
    {
        switch (textCase)
        {
            case Case.TitleCapitalization:
                try
                {
                    // Words that are entirely in capitals are left as they are by ToTitleCase. If
                    // it fails, the text is shown unconverted.
                    return CultureInfo.CurrentCulture.TextInfo.ToTitleCase(text);
                }
                catch (Exception e)
                {
                    NLog.FatalError("System.Globalization not fully supported.", e);
                    return text;
                }
            case Case.Uppercase:
                return text.ToUpper(LanguageUtil.GetCachedLanguageCode());
            case Case.Lowercase:
                return text.ToLower();
            default:
                return text;
        }
    }

    private void TakeTextSize(bool fitWidth, bool fitHeight)
    {
        // The fields are set directly, because the properties would make the label process its text again.
        if (fitWidth)
            mWidth = (int)mSize.x;
        if (fitHeight)
            mHeight = (int)mSize.y;
        if (fitWidth || fitHeight)
            UpdateNLabelSize();
    }

    private void UpdateNLabelSize()
    {
        var component = MyComponent;
        // Without this check, the parent would be laid out again after each processing, even if
        // the size is the same.
        if (MathUtil.Approximately(component.Width, mWidth) && MathUtil.Approximately(component.Height, mHeight))
            return;
        component.Resize(mWidth, mHeight);
        component.Parent.OrNull()?.ForceResize();
    }

    /// <summary>The available size in actual pixels. 0 means that there is no limit.</summary>
    private readonly record struct Box(int Width, int Height)
    {
        public int EquivalentWidth(float scale) => Equivalent(Width, scale);

        public int EquivalentHeight(float scale) => Equivalent(Height, scale);

        /// <summary>
        /// Converts a length to the unscaled measure of the font: 100 at a scale of 0.5 becomes
        /// 200. The cap keeps the result within the range of an int when the scale is tiny.
        /// </summary>
        private static int Equivalent(int length, float scale) =>
            length == 0 ? int.MaxValue : (int)MathF.Min(MathF.Round(length / scale), 1e9f);
    }
}
