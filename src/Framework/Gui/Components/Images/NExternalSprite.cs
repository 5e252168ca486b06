namespace Gloamcraft.Framework;

/// <summary>
/// Shows a picture from the network as a sprite of an atlas that is built at run time, so that many pictures need only one draw
/// call.
/// </summary>
public partial class NExternalSprite : NExternalPicture
{
    [Authored] private string? imageUrl;
    [Authored] private string dynamicAtlasName = "";
    [Authored] private bool releaseOnVisibilityChange;
    private DynamicAtlas? dynamicAtlas;
    private Action<Texture?>? textureAcquiredListener;

    /// <summary>The address, which is also the sprite's name in the atlas.</summary>
    public string? SpriteUrl
    {
        get => imageUrl;
        set
        {
            if (value == imageUrl)
                return;
            ReleaseSprite();
            imageUrl = value;
            ImageShown = false;
            AcquireSprite();
        }
    }

    public string DynamicAtlasName
    {
        get => dynamicAtlasName;
        set
        {
            if (value == dynamicAtlasName)
                return;
            dynamicAtlasName = value;
            DynamicAtlas = DynamicAtlasManager.Instance.GetAtlasByName(value);
        }
    }

    public DynamicAtlas? DynamicAtlas
    {
        get => dynamicAtlas;
        set
        {
            if (ReferenceEquals(value, dynamicAtlas))
                return;
            ReleaseSprite();
            dynamicAtlas = value;
            AcquireSprite();
        }
    }

    /// <summary>Whether the sprite is removed from the atlas while the component is hidden.</summary>
    public virtual bool ReleaseOnVisibilityChange { get => releaseOnVisibilityChange; set => releaseOnVisibilityChange = value; }
    public bool ShouldAcquireImage => GlobalVisible || !ReleaseOnVisibilityChange;
    public virtual bool GeneratingInProgress => textureAcquiredListener != null;

    public override bool GlobalVisible
    {
        get => base.GlobalVisible;
        set
        {
            var before = base.GlobalVisible;
            base.GlobalVisible = value;
            if (!ReleaseOnVisibilityChange || value == before)
                return;
            if (value && !ImageShown && !GeneratingInProgress)
                AcquireSprite();
            else if (!value && ImageShown)
                ReleaseSprite();
        }
    }

    /// <summary>Requests the picture. The callback gets null when it can't be loaded.</summary>
    protected virtual void GenerateTexture(Action<Texture?>? callback)
    {
        if (callback == null)
            return;
        var url = imageUrl;
        void Receive(Texture? texture)
        {
            callback(texture);
            TextureProvider.Instance.Release(url, Receive);
            if (textureAcquiredListener == Receive)
                textureAcquiredListener = null;
        }
        textureAcquiredListener = Receive;
        TextureProvider.Instance.Acquire(url, Receive);
        if (ImageShown || !GeneratingInProgress)
            return;
        ShowNothing();
        ShowSpinner();
    }

    protected virtual void CancelGenerating()
    {
        if (textureAcquiredListener is not { } listener)
            return;
        textureAcquiredListener = null;
        TextureProvider.Instance.Release(imageUrl, listener);
    }

    protected override void CreateContent()
    {
        base.CreateContent();
        SetWidget<UISprite>();
    }

    protected override void OnAwake()
    {
        base.OnAwake();
        dynamicAtlas ??= DynamicAtlasManager.Instance.GetAtlasByName(dynamicAtlasName);
    }

    protected override void OnStart()
    {
        base.OnStart();
        if (!ImageShown && !GeneratingInProgress)
            ShowNothing();
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        ReleaseSprite();
    }
}
