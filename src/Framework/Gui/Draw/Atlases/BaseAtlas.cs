namespace Gloamcraft.Framework;

/// <summary>A collection of sprites that share one texture. Sprites are found by name.</summary>
public abstract partial class BaseAtlas : DataAsset
{
    [Authored] private protected List<UISpriteData> mSprites = [];
    [Authored] private protected float mPixelSize = 1f;
    private protected Dictionary<string, UISpriteData>? spriteDictionary;
    [Authored] private protected string defaultSpriteName = "default";
    [Authored] private protected int atlasResolutionHeight = 800;

    public virtual List<UISpriteData> spriteList { get => mSprites; set => mSprites = value; }

    /// <summary>The height of the screen for which the sprites were drawn.</summary>
    public virtual int AtlasResolutionHeight { get => atlasResolutionHeight; set => atlasResolutionHeight = value; }

    /// <summary>The factor for borders, tiles and margins on this screen.</summary>
    public virtual float AtlasResolutionScale => DisplayChangeMonitor.ScreenHeight / (float)atlasResolutionHeight;

    /// <summary>Created at the first access.</summary>
    private protected Dictionary<string, UISpriteData> Index
    {
        get
        {
            if (spriteDictionary != null)
                return spriteDictionary;
            var index = new Dictionary<string, UISpriteData>(mSprites.Count);
            foreach (var sprite in mSprites)
                index.Add(sprite.name, sprite);
            return spriteDictionary = index;
        }
    }

    public virtual bool References(BaseAtlas? atlas) => ReferenceEquals(atlas, this);

    /// <summary>Returns the default sprite when there is no sprite with this name.</summary>
    public virtual UISpriteData? GetSprite(string? name) =>
        !string.IsNullOrWhiteSpace(name) && Index.TryGetValue(name, out var sprite)
            ? sprite
            : Index.GetValueOrDefault(defaultSpriteName);

    public virtual void RemoveSprite(UISpriteData? sprite)
    {
        if (sprite == null)
            return;
        Index.Remove(sprite.name);
        mSprites.Remove(sprite);
    }

    public virtual void ClearAllSpriteData()
    {
        spriteDictionary = null;
        mSprites.Clear();
    }

    public virtual void RemoveAllSpriteData(Predicate<UISpriteData>? predicate)
    {
        if (predicate == null)
            return;
        foreach (var sprite in mSprites)
        {
            if (predicate(sprite))
                Index.Remove(sprite.name);
        }
        mSprites.RemoveAll(predicate);
    }

    public virtual void RenameSprite(string oldName, string newName)
    {
        if (!Index.Remove(oldName, out var sprite))
            return;
        Index[newName] = sprite;
        sprite.name = newName;
    }

    /// <summary>Returns false when the name is already used.</summary>
    public virtual bool AddSprite(UISpriteData? sprite)
    {
        if (sprite == null || !Index.TryAdd(sprite.name, sprite))
            return false;
        mSprites.Add(sprite);
        return true;
    }
}
