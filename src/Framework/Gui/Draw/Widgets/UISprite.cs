/*
 * Finds a sprite by name in an atlas and keeps the result until the name or atlas changes. The
 * setters only drop the cached sprite, and GetSpriteData looks it up again when it is next called.
 * mSprite and mSpriteSet belong together and are written by SetAtlasSprite and ResetSpriteData.
 * Material and scales come from the atlas, so they change with it.
 */
namespace Gloamcraft.Framework;

/// <summary>Draws a named sprite of an atlas.</summary>
public partial class UISprite : UIImageWidget
{
    [Authored] private UIAtlas? atlas;
    [Authored] private string? atlasName;
    [Authored] private string? mSpriteName = GuiSettings.Instance.DefaultSpriteName;

    /// <summary>Whether <see cref="UIImageWidget.mSprite"/> matches the current name.</summary>
    private bool mSpriteSet;
    private SpriteNameAnimation? spriteNameAnimation;

    public override Material? material => atlas.OrNull()?.spriteMaterial;
    public override float ResolutionScale => atlas.OrNull()?.AtlasResolutionScale ?? base.ResolutionScale;
    public override float PixelScale => atlas.OrNull()?.pixelSize ?? 1f;

    public UIAtlas? Atlas
    {
        get => atlas;
        set
        {
            if (ReferenceEquals(value, atlas))
                return;
            if (panel.Alive())
            {
                // The draw call belongs to the previous atlas's material, so the widget lets go of
                // it before the atlas is exchanged.
                MarkAsChanged(true);
                DrawCall = null;
            }

            atlas = value;
            ResetSpriteData();
            if (string.IsNullOrEmpty(mSpriteName))
                TakeFirstSprite();
            // TakeFirstSprite may have set this. Clearing it makes GetSpriteData look up the name
            // in the new atlas again.
            mSpriteSet = false;
            MarkAsChanged(true);
        }
    }

    /// <summary>Setting the name loads the atlas from the atlas settings.</summary>
    public string? AtlasName
    {
        get => atlasName;
        set
        {
            if (value == atlasName)
                return;
            Atlas = AtlasSettings.Instance.GetAtlas(value);
            atlasName = value;
            if (MyComponentExists)
                MyComponent.PanelThatDrawsMe.OrNull()?.SetDirty();
        }
    }

    public string? SpriteName
    {
        get => mSpriteName;
        set
        {
            // Null and the empty string count as the same name.
            if (string.IsNullOrEmpty(value) ? string.IsNullOrEmpty(mSpriteName) : value == mSpriteName)
                return;
            mSpriteName = value ?? "";
            ResetSpriteData();
            MarkAsChanged(true);
        }
    }

    /// <summary>
    /// The animation that changes the sprite's name. It is stopped when another one is set and when the sprite is destroyed.
    /// </summary>
    public SpriteNameAnimation? SpriteNameAnimation
    {
        get => spriteNameAnimation;
        set
        {
            if (ReferenceEquals(value, spriteNameAnimation))
                return;
            if (spriteNameAnimation is { IsPlaying: true })
                spriteNameAnimation.Stop(false);
            spriteNameAnimation = value;
        }
    }

    /// <summary>
    /// The Atlas setter leaves atlasName alone, so this method is the way to keep both in step.
    /// </summary>
    public void SetAtlas(UIAtlas? value)
    {
        Atlas = value;
        atlasName = value.OrNull()?.Name;
    }

    /// <summary>Clears the cached sprite without marking the widget as changed.</summary>
    public void ResetSpriteData()
    {
        mSpriteSet = false;
        mSprite = null;
    }

    public override UISpriteData? GetSpriteData()
    {
        if (mSpriteSet && mSprite != null)
            return mSprite;
        if (!mSpriteSet)
            mSprite = null;
        // mSprite is null at this point, either just cleared or never found.
        if (!atlas.Alive())
            return mSprite;
        if (!string.IsNullOrEmpty(mSpriteName))
        {
            // A failed lookup ends here and leaves the name as it is. The first sprite is only a
            // substitute for an empty name.
            if (atlas.GetSprite(mSpriteName) is not { } sprite)
                return null;
            // The atlas can answer with a sprite of another name. This has to be reported before
            // SetAtlasSprite replaces the wanted name with the found one, and a difference in case
            // alone isn't reported.
            if (!sprite.name.Equals(mSpriteName, StringComparison.OrdinalIgnoreCase))
                MissingContent.Report("sprite", $"{atlasName}/{mSpriteName}");
            SetAtlasSprite(sprite);
        }

        if (mSprite == null)
            TakeFirstSprite();
        return mSprite;
    }

    protected override void OnAwake() => InitAtlas();

    protected override void OnAwakeEditMode() => InitAtlas();

    protected override void EngineDestroy()
    {
        if (spriteNameAnimation is { IsPlaying: true })
            spriteNameAnimation.Stop(true);
        spriteNameAnimation = null;
        base.EngineDestroy();
        // The field is cleared directly, because the setter would mark a widget as changed that is
        // being destroyed.
        atlas = null;
    }

    private void InitAtlas()
    {
        if (!string.IsNullOrWhiteSpace(atlasName))
            Atlas = AtlasSettings.Instance.GetAtlas(atlasName);
        // The common atlas is used only for the default sprite name, since another name belongs to
        // the atlas it was chosen from.
        if (!atlas.Alive() && mSpriteName == GuiSettings.Instance.DefaultSpriteName)
            Atlas = GuiSettings.Instance.CommonAtlas;
    }

    private void TakeFirstSprite()
    {
        if (atlas.Alive() && atlas.spriteList is [{ } first, ..])
            SetAtlasSprite(first);
    }

    private void SetAtlasSprite(UISpriteData sprite)
    {
        MarkAsChanged(true);
        mSpriteSet = true;
        mSprite = sprite;
        // The SpriteName setter would clear the sprite that was just stored, so the field is
        // written instead.
        mSpriteName = sprite.name;
    }
}
