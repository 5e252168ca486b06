namespace Gloamcraft.Framework;

/// <summary>
/// An atlas to which textures are added at run time, so that many of them can be drawn with one material. Users acquire a sprite
/// for a texture and release it by name. Unused sprites stay until their space is needed.
/// </summary>
public abstract partial class DynamicAtlas : EventDispatcher
{
    /// <summary>The number of pixels around each sprite.</summary>
    public const int Padding = 1;

    /// <summary>Raised when the atlas has a new texture.</summary>
    public static readonly EventType TextureChanged = EventManager.CreateEventType("Dynamic atlas texture changed.");

    /// <summary>Raised when the pixels of all sprites were lost. Users must acquire their textures again.</summary>
    public static readonly EventType TextureLost = EventManager.CreateEventType("Dynamic atlas texture lost");

    protected static readonly NLogger logger = new("DynamicAtlas");

    private static Material? atlasingMaterial;

    private readonly string atlasName;
    private UIAtlas? uiAtlas;

    /// <summary>The number of sprites without references.</summary>
    protected int numberOfUnused;

    protected DynamicAtlas(string atlasName, Vector2 maxSize)
    {
        this.atlasName = atlasName;
        MaxSize = maxSize;
        NEngineEvents.Update += CheckForLoss;
    }

    public string AtlasName => atlasName;
    public Vector2 MaxSize { get; set; }

    /// <summary>Created when it is first used.</summary>
    public UIAtlas UIAtlas
    {
        get
        {
            if (uiAtlas.Alive())
                return uiAtlas;
            uiAtlas = new UIAtlas { spriteMaterial = new Material(GUIShader.VorhaleUnified.EngineShader!) };
            return uiAtlas;
        }
    }

    public static Material AtlasingMaterial =>
        atlasingMaterial.Alive() ? atlasingMaterial : atlasingMaterial = new Material(GUIShader.AtlasingShader.EngineShader!);

    public Texture? AtlasTexture
    {
        get => GetUIAtlas()?.spriteMaterial?.MainTexture.OrNull();
        set => UIAtlas.spriteMaterial!.MainTexture = value;
    }

    public Vector2 TextureSize => AtlasTexture is { } texture ? new Vector2(texture.Width, texture.Height) : default;
    public bool IsEmpty => AtlasTexture == null;
    public int UsedSpriteCount => Sprites.Count - numberOfUnused;

    private protected List<UISpriteData> Sprites => GetUIAtlas()?.spriteList ?? [];

    /// <summary>Returns null if the atlas was not created yet.</summary>
    public UIAtlas? GetUIAtlas() => uiAtlas.OrNull();

    public bool ContainsTexture(string? name) => Find(name) != null;

    /// <summary>Returns false when there is no such sprite or its pixels were lost.</summary>
    public bool AcquireByName(string? name)
    {
        if (Find(name) is not { SpriteLost: false } sprite)
            return false;
        Count(sprite);
        return true;
    }

    public bool Acquire(Texture? texture) => Acquire([texture]);

    /// <summary>
    /// Acquires sprites for the textures, and draws those that are missing in the atlas. Afterwards the list only contains these.
    /// </summary>
    public bool Acquire(List<Texture?>? textures)
    {
        if (textures is not { Count: > 0 })
            return false;
        foreach (var texture in textures)
        {
            if (!texture.Alive() || Find(texture.Name) is not { } sprite)
                continue;
            if (sprite.SpriteLost)
                OverwriteOldTexture(texture);
            else
                Count(sprite);
        }
        textures.RemoveAll(texture => !texture.Alive() || ContainsTexture(texture.Name));
        return textures.Count == 0 || AddTextures(textures!);
    }

    public void Release(string? name)
    {
        if (Find(name) is not { IsUsed: true } sprite)
            return;
        sprite.Release();
        if (!sprite.IsUsed)
            numberOfUnused++;
    }

    public void Release(List<string>? names)
    {
        foreach (var name in names ?? [])
            Release(name);
    }

    public void OverwriteOldTexture(Texture texture) => OverwriteOldTextures([texture]);

    /// <summary>Removes all references, so that every sprite is unused.</summary>
    public void Clear()
    {
        foreach (var data in Sprites)
        {
            if (data is not DynamicSpriteData { IsUsed: true } sprite)
                continue;
            sprite.Reset();
            numberOfUnused++;
        }
    }

    public void Destroy()
    {
        if (GetUIAtlas() is not { } atlas)
            return;
        numberOfUnused = 0;
        atlas.ClearAllSpriteData();
        if (AtlasTexture is not { } texture)
            return;
        texture.Destroy();
        AtlasTexture = null;
    }

    /// <summary>Finds space for new textures and draws them.</summary>
    public abstract bool AddTextures(List<Texture> textures);

    // The name is compared, because the atlas returns its default sprite for an unknown name.
    private protected DynamicSpriteData? Find(string? name) =>
        string.IsNullOrWhiteSpace(name) || GetUIAtlas()?.GetSprite(name) is not DynamicSpriteData sprite || sprite.name != name
            ? null
            : sprite;

    private void Count(DynamicSpriteData sprite)
    {
        if (!sprite.IsUsed)
            numberOfUnused--;
        sprite.Acquire();
    }

    private void CheckForLoss()
    {
        if (AtlasTexture is not RenderTarget { IsCreated: false } texture)
            return;
        texture.Clear(Color.Clear);
        foreach (var data in Sprites)
        {
            if (data is DynamicSpriteData sprite)
            {
                sprite.ReferenceCount = 0;
                sprite.SpriteLost = true;
            }
        }
        numberOfUnused = Sprites.Count;
        DispatchPlain(TextureLost);
    }

    private protected void DispatchPlain(EventType type) => Dispatch(type, new EventArgs(this, false, false));
}
