namespace Gloamcraft.Client;

/// <summary>One sprite: its rectangle in the atlas texture in pixels from the top left, and its margins.</summary>
public partial class UISpriteData
{
    public string name = "Sprite";
    public int x, y, width, height;

    /// <summary>Transparent margins that were cut away when the atlas was packed.</summary>
    public int trimmedLeft, trimmedRight, trimmedTop, trimmedBottom;

    /// <summary>Borders that keep their size, measured on the untrimmed image.</summary>
    public int borderLeft, borderRight, borderTop, borderBottom;

    /// <summary>Margins, like a shadow, that are drawn outside the nominal rectangle.</summary>
    public int expandToLeft, expandToRight, expandToTop, expandToBottom;
}
