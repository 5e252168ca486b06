/*
 * Turns font names into loaded fonts and relative font sizes into pixels. GetFont follows a name
 * through fontTemplatesLocations to a resource path, loads and initialises the font, and keeps it
 * in cachedFonts, which UpdateFonts later walks. Size queries share one table of dimensions, which
 * the virtual GenerateSupportedFontList builds on first use. Assigning SystemFontNames pushes
 * family names into the matching fonts at once, loading them if needed.
 */
namespace Gloamcraft.Framework;

/// <summary>Finds and caches fonts by name, and contains the table of supported sizes.</summary>
[InjectInstantiator(InjectionOrder.Util)]
public class FontSettings : NSettings<FontSettings>
{
    private const string BaseFontName = "Base Font";
    private const string LanguagesKey = "LanguagesForWhichFontShouldBeFetched";
    private const float SmallScreenHeight = 55f;

    protected Dictionary<string, string> fontTemplatesLocations = new() { [BaseFontName] = BaseFontName };
    protected List<string> availableFonts = [BaseFontName];
    private readonly Dictionary<string, UIFont> cachedFonts = [];
    private Dictionary<string, List<string>>? systemFontNames;
    private Dictionary<int, Dimension>? supportedFontDimensions;
    private List<int>? supportedFontSizes;
    private List<string>? languages;

    public string DefaultFontName { get; protected set; } = BaseFontName;
    public int DefaultFontSize { get; protected set; } = 16;

    /// <summary>The lowest factor by which letters may be compressed horizontally. 1 disables the compression.</summary>
    public float HorizontalCompressionLimit { get; protected set; } = 1f;

    /// <summary>As a fraction of the font size.</summary>
    public float RelativeBaselineOffset { get; protected set; } = 0.08f;

    /// <summary>The system fonts that a dynamic font uses.</summary>
    public Dictionary<string, List<string>>? SystemFontNames
    {
        get => systemFontNames;
        set
        {
            // The field must be set first, because UpdateSystemFonts reads it. Editing the
            // dictionary in place applies nothing until it is assigned again.
            systemFontNames = value;
            UpdateSystemFonts();
        }
    }

    /// <summary>Stored in the preferences.</summary>
    public List<string>? LanguagesForWhichFontShouldBeFetched
    {
        // Read from the preferences on first use and then kept. Changes made inside the returned
        // list aren't stored until a list is assigned.
        get => languages ??= [.. PlayerPrefsArray.GetStringArray(LanguagesKey, "", 0)];
        set
        {
            languages = value;
            PlayerPrefsArray.SetStringArray(LanguagesKey, value?.ToArray());
        }
    }

    /// <summary>The sizes by their relative value.</summary>
    public IReadOnlyDictionary<int, Dimension> SupportedFontDimensions => Dimensions;

    /// <summary>In scaled pixels and ascending order.</summary>
    public IReadOnlyList<int> SupportedFontSizes
    {
        get
        {
            if (supportedFontSizes != null)
                return supportedFontSizes;
            supportedFontSizes = [.. Dimensions.Keys];
            supportedFontSizes.Sort();
            return supportedFontSizes;
        }
    }

    /// <summary>
    /// True for limits strictly between 0 and 1, such as 0.8. A value within rounding error of
    /// either bound counts as that bound.
    /// </summary>
    public bool HorizontalCompressionEnabled =>
        HorizontalCompressionLimit > 0f && !MathUtil.Approximately(HorizontalCompressionLimit, 0f)
        && HorizontalCompressionLimit < 1f && !MathUtil.Approximately(HorizontalCompressionLimit, 1f);

    /// <summary>The default font comes first.</summary>
    public IReadOnlyList<string> SupportedFontNames
    {
        get
        {
            availableFonts ??= [];
            // With "Base Font" as the default, ["A", "Base Font"] gives place 1, so the name is
            // removed and inserted again at 0. A missing name gives -1 and is just inserted. The
            // shared list itself is reordered.
            var place = availableFonts.IndexOf(DefaultFontName);
            if (place == 0)
                return availableFonts;
            if (place > 0)
                availableFonts.RemoveAt(place);
            availableFonts.Insert(0, DefaultFontName);
            return availableFonts;
        }
    }

    private Dictionary<int, Dimension> Dimensions => supportedFontDimensions ??= GenerateSupportedFontList();

    /// <summary>Returns null when there is no template with this name.</summary>
    public UIFont? GetFont(string? fontName)
    {
        if (fontName == null)
            return null;
        if (cachedFonts.TryGetValue(fontName, out var known))
        {
            if (known.Alive())
                return known;
            // The dead entry must go before the reload, because CacheFont uses Add, which throws
            // for a name that is still present.
            cachedFonts.Remove(fontName);
        }
        if (!fontTemplatesLocations.TryGetValue(fontName, out var path))
            return null;
        var font = NResources.Load<UIFont>(path)
            ?? throw new InvalidOperationException($"Could not load font {fontName} prefab on path {path}");
        // Initialised before it is cached, so a font whose InitFont throws isn't returned by later
        // calls.
        font.InitFont();
        CacheFont(fontName, font);
        return font;
    }

    public void CacheFont(string fontName, UIFont? font)
    {
        if (!font.Alive())
            throw new ArgumentException($"Can not cache null UIFont with name: {fontName}");
        cachedFonts.Add(fontName, font);
    }

    /// <summary>Updates the layout of all labels.</summary>
    public void UpdateFonts()
    {
        // Loops over a copy, because a font added to the cache while MarkAsDirty runs would
        // otherwise break the enumeration.
        foreach (var font in new List<UIFont>(cachedFonts.Values))
        {
            if (!font.Alive())
                throw new InvalidOperationException("UpdateFonts failed - font should not be null!");
            font.MarkAsDirty();
        }
    }

    public int SizeInActualPixelsForRelativeFontSize(int size)
    {
        // A size outside the table, such as 17, is first rounded down to an allowed one, which
        // must be a key of the table or the lookup throws. MathF.Round takes halves to the even
        // number, so 12.5 becomes 12.
        if (!Dimensions.TryGetValue(size, out var dimension))
            dimension = Dimensions[GuiUtil.RoundDownToClosestAllowedFontSize(size)];
        return (int)MathF.Round(dimension.ActualValue);
    }

    /// <summary>Returns the largest font size with which the given number of lines fits the height.</summary>
    public int BestFontSizeForHeightAndNumberOfLines(float height, int lines)
    {
        var lineHeight = height / Math.Max(lines, 1);
        // Walks from the largest size down, so the first match is the best one. A height of 60
        // with 3 lines leaves 20 for each line. Zero or negative line counts are treated as 1, and
        // if nothing fits, the smallest size is returned.
        for (var i = SupportedFontSizes.Count - 1; i >= 0; i--)
        {
            if (Dimensions[SupportedFontSizes[i]].ActualValue <= lineHeight)
                return SupportedFontSizes[i];
        }
        return SupportedFontSizes[0];
    }

    protected virtual Dictionary<int, Dimension> GenerateSupportedFontList()
    {
        // Chooses between the two minimums below: size 8 gets 1.6 on a small screen and 2
        // otherwise. From size 20 up both are equal. The table is cached, so a later change of the
        // screen height has no effect on it.
        var isSmall = Dimension.ScreenHeightInMillimeters < SmallScreenHeight;
        var sizes = new Dictionary<int, Dimension>();
        void Add(int size, float minimumOnSmallScreen, float minimum) =>
            sizes[size] = new Dimension(size, isSmall ? minimumOnSmallScreen : minimum);
        Add(8, 1.6f, 2f);
        Add(12, 1.8f, 2.2f);
        Add(14, 2f, 2.3f);
        Add(16, 2.2f, 2.4f);
        Add(18, 2.4f, 2.5f);
        Add(20, 2.6f, 2.6f);
        Add(22, 2.8f, 2.8f);
        Add(24, 3f, 3f);
        Add(28, 3.5f, 3.5f);
        Add(32, 4f, 4f);
        Add(48, 6.5f, 6.5f);
        Add(72, 8f, 8f);
        Add(110, 14f, 14f);
        Add(128, 15f, 15f);
        return sizes;
    }

    public virtual void FetchLanguageSpecificFontsFromWeb(string languageCode, Action successCallback, Action errorCallback) =>
        throw new NotImplementedException();

    public virtual bool IsLanguageSpecificFontCached(string languageCode) => throw new NotImplementedException();

    public virtual UIFont? GetReferenceFontByDownloadedFontName(string downloadedFontName) => GetFont(DefaultFontName);

    /// <summary>Returns false when the font must be downloaded before the language can be used.</summary>
    public virtual bool FontExists(string languageCode) => true;

    private void UpdateSystemFonts()
    {
        foreach (var (name, families) in systemFontNames ?? [])
        {
            // Skips names without a template, fonts without a dynamic font, and fonts that already
            // have these families in the same order. A skipped entry leaves the fonts of its
            // strategies untouched too.
            if (GetFont(name) is not { } font || font.dynamicFont is not { } dynamicFont
                || dynamicFont.FamilyNames.AsSpan().SequenceEqual(families.ToArray()))
            {
                continue;
            }
            dynamicFont.FamilyNames = [.. families];
            foreach (var strategy in font.FontStrategies)
            {
                if (strategy.UIFont.OrNull()?.dynamicFont is { } other)
                    other.FamilyNames = [.. families];
            }
        }
    }
}
