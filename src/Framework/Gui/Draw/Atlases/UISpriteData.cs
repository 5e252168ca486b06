namespace Gloamcraft.Framework;

/// <summary>A sprite: its rectangle in the atlas texture, in pixels from the top left corner, and its margins.</summary>
public partial class UISpriteData
{
    public string name = "Sprite";
    public int x, y, width, height;

    /// <summary>Transparent margins that were removed when the atlas was packed.</summary>
    public int trimmedLeft, trimmedRight, trimmedTop, trimmedBottom;

    /// <summary>Borders that are not stretched. They are measured on the untrimmed picture.</summary>
    public int borderLeft, borderRight, borderTop, borderBottom;

    /// <summary>Margins that are drawn outside the component's area, such as a shadow.</summary>
    public int expandToLeft, expandToRight, expandToTop, expandToBottom;

    public int WidthWithTrims => width + trimmedLeft + trimmedRight;
    public int HeightWithTrims => height + trimmedTop + trimmedBottom;
    public int BorderLeftInActualPixelsAfterTrimming => Math.Max(0, borderLeft - trimmedLeft);
    public int BorderRightInActualPixelsAfterTrimming => Math.Max(0, borderRight - trimmedRight);
    public int BorderTopInActualPixelsAfterTrimming => Math.Max(0, borderTop - trimmedTop);
    public int BorderBottomInActualPixelsAfterTrimming => Math.Max(0, borderBottom - trimmedBottom);
    public bool hasBorder => (borderLeft | borderRight | borderTop | borderBottom) != 0;

    public int BorderLeftInActualPixels { get => borderLeft; set => borderLeft = value; }
    public int BorderRightInActualPixels { get => borderRight; set => borderRight = value; }
    public int BorderTopInActualPixels { get => borderTop; set => borderTop = value; }
    public int BorderBottomInActualPixels { get => borderBottom; set => borderBottom = value; }

    public void SetRect(int newX, int newY, int newWidth, int newHeight)
    {
        x = newX;
        y = newY;
        width = newWidth;
        height = newHeight;
    }

    public void SetRect(Rect rect) => SetRect(
        Scalar.RoundToInt(rect.x), Scalar.RoundToInt(rect.y), Scalar.RoundToInt(rect.width), Scalar.RoundToInt(rect.height));

    /// <summary>Sets the rectangle without the padding on each side.</summary>
    public void SetRect(Rect rect, float padding) =>
        SetRect(new Rect(rect.x + padding, rect.y + padding, rect.width - padding * 2f, rect.height - padding * 2f));

    public Rect GetRect() => new(x, y, width, height);

    public void SetBorder(int left, int bottom, int right, int top)
    {
        borderLeft = left;
        borderBottom = bottom;
        borderRight = right;
        borderTop = top;
    }

    public void CopyFrom(UISpriteData other)
    {
        name = other.name;
        SetRect(other.x, other.y, other.width, other.height);
        trimmedLeft = other.trimmedLeft;
        trimmedRight = other.trimmedRight;
        trimmedTop = other.trimmedTop;
        trimmedBottom = other.trimmedBottom;
        CopyBorderFrom(other);
        CopyExpandFrom(other);
    }

    public void CopyBorderFrom(UISpriteData other) =>
        SetBorder(other.borderLeft, other.borderBottom, other.borderRight, other.borderTop);

    public void CopyExpandFrom(UISpriteData other)
    {
        expandToLeft = other.expandToLeft;
        expandToRight = other.expandToRight;
        expandToTop = other.expandToTop;
        expandToBottom = other.expandToBottom;
    }
}
