namespace Gloamcraft.Framework;

/// <summary>Finds sprite atlases by name, and knows the file names of their resolutions.</summary>
[InjectInstantiator(InjectionOrder.Util)]
public class AtlasSettings : NSettings<AtlasSettings>
{
    public const string AtlasDataSufixWithoutExtension = "AtlasData";
    public const string AtlasDataSufix = "AtlasData.txt";

    /// <summary>Cleared when a scene is unloaded.</summary>
    private static readonly Dictionary<string, UIAtlas> CachedAtlases = [];
    private Dictionary<int, int>? cachedSizesToTheirIndex;
    private int? usedSizeForDevice;

    static AtlasSettings() => NEngineEvents.ApplicationQuitDelegate.Subscribe(int.MaxValue, CachedAtlases.Clear);

    public List<int>? AtlasSizes { get; protected set; }
    public List<AtlasInfo>? AtlasesList { get; protected set; }
    public string? AtlasImagesLocation { get; protected set; }
    public string? AtlasesLocation { get; protected set; }
    public string? MaterialLocation { get; protected set; }
    public string ReferenceAtlasNameTemplate { get; protected set; } = "{0}ReferenceAtlas";
    public string ResourcesPath { get; protected set; } = "{0}";
    public string NormalAtlasSuffix { get; protected set; } = "Atlas{0}px";
    public string MaterialSuffix { get; protected set; } = "Atlas{0}px";
    public virtual bool ResetReplacementAtlasesBeforeBuild => true;
    public virtual bool UseBytesFilesForTextures => true;

    /// <summary>Determined once, when it is first read.</summary>
    public int UsedSizeForDevice => usedSizeForDevice ??= DetermineUsedSizeForDevice();

    public UIAtlas? GetAtlas(string? atlasName)
    {
        if (atlasName == null)
            return null;
        if (atlasName == GuiSettings.Instance.CommonAtlasName)
            return GuiSettings.Instance.CommonAtlas;
        if (CachedAtlases.TryGetValue(atlasName, out var known) && known.Alive())
            return known;
        var path = ResourcesPath.SwapPlaceholders(atlasName);
        var atlas = NResources.Load<UIAtlas>(path)
            ?? throw new InvalidOperationException($"Could not load atlas prefab {atlasName} {path}");
        // All subscriptions are removed when the program quits, so this is repeated whenever the cache is empty.
        if (CachedAtlases.Count == 0)
        {
            Scenes.SceneUnloaded -= Forget;
            Scenes.SceneUnloaded += Forget;
        }
        return CachedAtlases[atlasName] = atlas;
    }

    /// <summary>Returns -1 when there is no such size.</summary>
    public int GetSizeIndex(int size)
    {
        if (cachedSizesToTheirIndex == null)
        {
            var indices = new Dictionary<int, int>();
            for (var i = 0; i < AtlasSizes?.Count; i++)
                indices.Add(AtlasSizes[i], i);
            cachedSizesToTheirIndex = indices;
        }
        return cachedSizesToTheirIndex.GetValueOrDefault(size, -1);
    }

    /// <summary>Returns the middle one of the available sizes.</summary>
    protected virtual int DetermineUsedSizeForDevice() => AtlasSizes is { Count: > 0 } sizes ? sizes[sizes.Count / 2] : -1;

    public virtual string? GetAtlasBundleUrl(string nameOfRealAtlas, int version) => null;

    public virtual string? GetAtlasMappingUrl(string nameOfRealAtlas, int version) => null;

    public virtual string? GetAtlasMappingUrlWithoutVersion(string nameOfRealAtlas) => null;

    public virtual string? GetAtlasTextureUrl(string nameOfRealAtlas, int version) => null;

    public virtual string? GetAtlasTextureUrlWithoutVersion(string nameOfRealAtlas) => null;

    private static void Forget(Scene scene) => CachedAtlases.Clear();
}
