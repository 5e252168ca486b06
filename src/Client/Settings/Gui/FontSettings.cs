namespace Gloamcraft.Client;

/// <summary>Names, finds and caches fonts, and holds the table of supported sizes.</summary>
[Shell]
public partial class FontSettings : NSettings<FontSettings>
{
    /// <summary>Ascending, in scaled pixels.</summary>
    [Shell] public IReadOnlyList<int> SupportedFontSizes { get; } = [8, 12, 14, 16, 18, 20, 22, 24, 28, 32, 48, 72, 110, 128];

    [Shell] public UIFont? GetFont(string fontName) => null;

    [Shell] public int SizeInActualPixelsForRelativeFontSize(int size) => (int)(size * Dimension.ScaledPixelScale);

    /// <summary>The largest size with which so many lines fit the height.</summary>
    [Shell] public int BestFontSizeForHeightAndNumberOfLines(float height, int lines) => SupportedFontSizes[0];
}

/// <summary>Finds sprite atlases by name.</summary>
[Shell]
public partial class AtlasSettings : NSettings<AtlasSettings>
{
    [Shell] public UIAtlas? GetAtlas(string? atlasName) => null;
}
