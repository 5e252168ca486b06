namespace Gloamcraft.Framework;

/// <summary>Shows a long text as a list of lines, of which only the visible ones are drawn.</summary>
public class NLongTextArea : NScrollableList
{
    /// <summary>Lines are broken as if the letters were larger by this factor, so that no line exceeds its renderer.</summary>
    private const float WrappingReserve = 1.2f;

    [Authored] private Color color = Color.White;
    [Authored] private string fontName = FontSettings.Instance.DefaultFontName;
    [Authored] private FontStyle fontStyle;
    [Authored] private int originalFontSize = FontSettings.Instance.DefaultFontSize;
    [Authored] private Pivot pivot = Pivot.Left;
    [Authored] private string? text;

    /// <summary>The width for which the text was broken into lines.</summary>
    private int brokenWidth;

    public string? Text
    {
        get => text;
        set
        {
            if (value == text)
                return;
            text = value;
            BreakLines();
        }
    }

    public int OriginalFontSize
    {
        get => originalFontSize;
        set
        {
            if (value == originalFontSize)
                return;
            originalFontSize = value;
            UpdateLineHeight();
        }
    }

    public int FontSizeInActualPixels => FontSettings.Instance.SizeInActualPixelsForRelativeFontSize(originalFontSize);

    /// <summary>Changes to this property and the next three affect only lines that are created later.</summary>
    public string FontName { get => fontName; set => fontName = value; }
    public FontStyle FontStyle { get => fontStyle; set => fontStyle = value; }
    public Color Color { get => color; set => color = value; }
    public Pivot Pivot { get => pivot; set => pivot = value; }

    /// <summary>In pixels.</summary>
    protected virtual int LineWidth => (int)MainPanel.ContentWidth;

    protected virtual string[] GetDataProviderFromText()
    {
        if (string.IsNullOrEmpty(text) || FontSettings.Instance.GetFont(fontName) is not { } font)
            return (text ?? "").Split('\n');
        font.WrapText(
            text, (int)(FontSizeInActualPixels * WrappingReserve), fontStyle, out var wrapped, LineWidth, int.MaxValue, 0,
            encoding: true, isFontShrinking: false, null, allowVerticalTextOverflow: true);
        return wrapped.Split('\n');
    }

    protected override void OnStart()
    {
        base.OnStart();
        UpdateLineHeight();
    }

    /// <summary>Breaks the lines again when the width has changed, because lines that are too long would be cut off.</summary>
    protected override void SizeChanged()
    {
        base.SizeChanged();
        if (!string.IsNullOrEmpty(text) && LineWidth != brokenWidth)
            BreakLines();
    }

    protected override void CreateContent()
    {
        base.CreateContent();
        ListOrientation = Orientation.Vertical;
        Gap = new Vector2(0f, 2f);
        RenderersPerSecondaryAxis = 1;
        SecondaryAxisResizeStrategy = SecondaryAxisResizeStrategyType.ResizeRenderers;
        ReturnRenderersToPool = true;
    }

    /// <summary>Sets everything but the font size, which the template defines.</summary>
    protected override NRenderer? CreateRenderer()
    {
        var template = NResources.Load<SceneObject>(SkinSettings.Instance.TextLineRenderePath)?.GetComponent<NRenderer>();
        var renderer = InstantiateRenderer(MainPanel.ContentGroup!, template);
        if (renderer is NTextLineRenderer line)
        {
            line.FontName = fontName;
            line.FontStyle = fontStyle;
            line.Color = color;
            line.Pivot = pivot;
        }
        return renderer;
    }

    private void BreakLines()
    {
        brokenWidth = LineWidth;
        DataProvider = GetDataProviderFromText();
    }

    private void UpdateLineHeight() => DesiredRendererSize = new Vector2(DesiredRendererSize.x, FontSizeInActualPixels);
}

/// <summary>A line of a long text.</summary>
public class NTextLineRenderer : NRenderer
{
    public int OriginalFontSize { set => Line.OriginalFontSize = value; }
    public string FontName { set => Line.FontName = value; }
    public FontStyle FontStyle { set => Line.FontStyle = value; }
    public Color Color { set => Line.Color = value; }
    public Pivot Pivot { set => Line.pivot = value; }

    private UILabel Line => MainLabel!.Label!;

    protected override void DataChanged()
    {
        base.DataChanged();
        if (Data is string text)
            Line.Text = text;
    }
}
