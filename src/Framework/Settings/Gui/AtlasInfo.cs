namespace Gloamcraft.Framework;

/// <summary>Says whether an atlas exists in a resolution, and where it is stored.</summary>
public enum Existence
{
    DoesntExist = 0,
    Embedded = 1,
    Downloadable = 2,
}

/// <summary>An atlas and its available resolutions.</summary>
public struct AtlasInfo
{
    private readonly Existence[]? sizes;
    private readonly string? folder;
    private readonly string? materialFolder;

    /// <param name="sizes">One value for each entry of the atlas sizes in the settings.</param>
    public AtlasInfo(string name, Existence[]? sizes, string? fallbackAtlasName, string? folderFormat, string? materialFormat)
    {
        Name = name;
        this.sizes = sizes;
        FallbackAtlasName = fallbackAtlasName;
        folder = folderFormat?.SwapPlaceholders(name);
        materialFolder = materialFormat?.SwapPlaceholders(name);
    }

    public string Name { get; private set; }
    public string? FallbackAtlasName { get; private set; }
    public readonly IReadOnlyList<Existence>? Sizes => sizes;

    public readonly string Folder => folder ?? Format(AtlasSettings.Instance.AtlasesLocation, Name);
    public readonly string MaterialFolder => materialFolder ?? Format(AtlasSettings.Instance.MaterialLocation, Name);

    public readonly string FileName(int size) => Name + Format(AtlasSettings.Instance.NormalAtlasSuffix, size);

    public readonly string MaterialName(int size) => Name + Format(AtlasSettings.Instance.MaterialSuffix, size);

    public readonly string TextureLocation(int size) => Folder + MaterialName(size) + ".png";

    public readonly string TextureLocationForBuild(int size) => Folder + "Resources/" + FileName(size) + ".bytes";

    public readonly string SpriteDataLocation(int size) => Folder + FileName(size) + AtlasSettings.AtlasDataSufix;

    public readonly string SpriteDataLocationForBuild(int size) =>
        Folder + "Resources/" + FileName(size) + AtlasSettings.AtlasDataSufix;

    /// <summary>
    /// Returns the device's own resolution if it exists. Otherwise it is the closest one before it in the list, or else the
    /// closest one after it.
    /// </summary>
    public readonly int? GetAtlasSizeForDevice(bool getJustEmbedded)
    {
        if (sizes is not { Length: > 0 })
            return null;
        var settings = AtlasSettings.Instance;
        var own = settings.GetSizeIndex(settings.UsedSizeForDevice);
        for (var i = Math.Min(own, sizes.Length - 1); i >= 0; i--)
        {
            if (Fits(sizes[i], getJustEmbedded))
                return settings.AtlasSizes![i];
        }
        for (var i = own + 1; i < sizes.Length; i++)
        {
            if (Fits(sizes[i], getJustEmbedded))
                return settings.AtlasSizes![i];
        }
        return null;
    }

    private static bool Fits(Existence existence, bool getJustEmbedded) =>
        getJustEmbedded ? existence == Existence.Embedded : existence != Existence.DoesntExist;

    private static string Format(string? format, object value) => format?.SwapPlaceholders(value) ?? "";
}
