namespace Gloamcraft.Framework;

/// <summary>An atlas with its material. An atlas of the type Reference forwards all calls to its replacement.</summary>
public partial class UIAtlas : BaseAtlas
{
    public enum AtlasType
    {
        Normal = 0,
        Reference = 1,
    }

    /// <summary>Says where the texture comes from.</summary>
    public enum AtlasTextureSource
    {
        /// <summary>The texture is stored with the atlas.</summary>
        Serialized = 0,
        /// <summary>The texture is loaded from a file by other code, which then sets it.</summary>
        BytesFile = 1,
        /// <summary>The texture is created at run time.</summary>
        TextureProvider = 2,
    }

    private const float SmallestPixelSize = 0.25f;
    private const float LargestPixelSize = 4f;

    [Authored] private protected Material? material;
    [Authored] private UIAtlas? mReplacement;
    [Authored] private UIAtlas? mainAtlas;
    [Authored] private AtlasType type;
    [Authored] private bool keepInMemory;
    [Authored] private AtlasTextureSource textureSource;

    /// <summary>The pictures from which the atlas is created when its sprites aren't listed.</summary>
    [Authored] private Sheet? sheet;
    private bool? mPMA;

    public AtlasType Type => type;
    public bool KeepInMemory => keepInMemory;
    public UIAtlas? MainAtlas => mainAtlas;

    public UIAtlas? replacement
    {
        get => type == AtlasType.Reference && !mReplacement.Alive() && NApplication.IsPlaying
            ? throw new InvalidOperationException("Atlas failed loading texture.")
            : mReplacement;
        set
        {
            if (ReferenceEquals(value, this))
                value = null;
            if (ReferenceEquals(value, mReplacement))
                return;
            if (value.Alive() && ReferenceEquals(value.mReplacement, this))
                value.mReplacement = null;
            if (mReplacement.Alive())
                MarkAsDirty();
            mReplacement = value;
            MarkAsDirty();
        }
    }

    public Material? spriteMaterial
    {
        get => End.material;
        set
        {
            var end = End;
            if (end.material == null)
            {
                end.mPMA = false;
                end.material = value;
                return;
            }

            end.MarkAsDirty();
            end.mPMA = null;
            end.material = value;
            end.MarkAsDirty();
        }
    }

    public bool premultipliedAlpha =>
        End is var end && (end.mPMA ??= end.material?.Shader.Name.Contains("Premultiplied") == true);

    public Texture? Texture => End.material.OrNull()?.MainTexture;

    /// <summary>The size of a sprite's pixel in GUI units.</summary>
    public float pixelSize
    {
        get => End.mPixelSize;
        set
        {
            var end = End;
            value = Scalar.Clamp(value, SmallestPixelSize, LargestPixelSize);
            if (value == end.mPixelSize)
                return;
            end.mPixelSize = value;
            end.MarkAsDirty();
        }
    }

    /// <summary>The atlas at the end of the chain of references.</summary>
    private UIAtlas End
    {
        get
        {
            var atlas = this;
            while (atlas.Replacing is { } next)
                atlas = next;
            return atlas;
        }
    }

    /// <summary>The atlas to which this one refers, or null for a normal atlas.</summary>
    private UIAtlas? Replacing => type == AtlasType.Reference ? replacement : null;

    /// <summary>Returns whether the two are the same atlas or one refers to the other.</summary>
    public static bool CheckIfRelated(UIAtlas? a, UIAtlas? b) =>
        a.Alive() && b.Alive() && (ReferenceEquals(a, b) || a.References(b) || b.References(a));

    /// <summary>Updates the geometry of all sprites that use this atlas.</summary>
    public void MarkAsDirty()
    {
        foreach (var sprite in SceneObject.FindComponents<UISprite>())
        {
            if (!CheckIfRelated(this, sprite.Atlas))
                continue;
            TextureMemoryLock.Atlasses.SuspendAtlasUnloading();
            sprite.MarkAsChanged(true);
            TextureMemoryLock.Atlasses.ResumeAtlasUnloading();
        }
    }

    protected override void EngineFieldsSet()
    {
        if (!sheet.Alive())
            return;
        atlasResolutionHeight = sheet.ResolutionHeight;
        mSprites.Clear();
        foreach (var picture in sheet.Pictures)
            mSprites.Add(SpriteOf(picture));
        if (!material.Alive() && GUIShader.VorhaleUnified.EngineShader is { } shader)
            material = new Material(shader) { Name = Name, MainTexture = sheet.Texture };
    }

    private static UISpriteData SpriteOf(SheetPicture picture) => new()
    {
        name = picture.Name,
        x = picture.X,
        y = picture.Y,
        width = picture.Width,
        height = picture.Height,
        borderLeft = picture.BorderLeft,
        borderRight = picture.BorderRight,
        borderTop = picture.BorderTop,
        borderBottom = picture.BorderBottom,
        expandToLeft = picture.ExpandLeft,
        expandToRight = picture.ExpandRight,
        expandToTop = picture.ExpandTop,
        expandToBottom = picture.ExpandBottom,
    };
}
