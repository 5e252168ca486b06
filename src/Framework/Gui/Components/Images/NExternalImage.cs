namespace Gloamcraft.Framework;

/// <summary>Shows a picture from the network, and a spinner until it is loaded.</summary>
public class NExternalImage : NExternalPicture
{
    private static Texture? defaultEmptyUrlTexture;

    /// <summary>Whether the placeholder is shown after a failed download. If false, nothing is shown.</summary>
    [Authored] public bool ForceEmptyTextureOnFail;
    [Authored] private string? imageUrl;

    /// <summary>The texture that the widget had before the first picture.</summary>
    private Texture? emptyUrlTexture;

    /// <summary>The address of the visible texture. The texture is kept until the next one has arrived.</summary>
    private string? shownUrl;

    public static Texture? DefaultEmptyUrlTexture =>
        defaultEmptyUrlTexture.Alive() ? defaultEmptyUrlTexture : defaultEmptyUrlTexture = NResources.Load<Texture>("Empty1x1");

    public virtual Texture? EmptyUrlTexture => emptyUrlTexture.Alive() ? emptyUrlTexture : DefaultEmptyUrlTexture;

    public string? ImageUrl
    {
        get => imageUrl;
        set
        {
            if (value == imageUrl)
                return;
            ReleaseWaiting();
            imageUrl = value;
            Acquire();
        }
    }

    protected override void CreateContent()
    {
        base.CreateContent();
        SetWidget<UITexture>();
    }

    protected override void OnAwake()
    {
        base.OnAwake();
        emptyUrlTexture = Texture?.mainTexture;
    }

    protected override void OnStart()
    {
        base.OnStart();
        if (!ImageShown && shownUrl == null)
            Show(EmptyUrlTexture);
    }

    protected override void EngineDestroy()
    {
        base.EngineDestroy();
        ReleaseWaiting();
        ReleaseShown();
    }

    private void Acquire()
    {
        if (string.IsNullOrWhiteSpace(imageUrl))
        {
            Show(EmptyUrlTexture);
            ReleaseShown();
            HideSpinner();
            return;
        }
        if (TextureProvider.Instance.Acquire(imageUrl, TextureReceived) || ImageShown)
            return;
        // The last picture stays visible behind the spinner.
        if (shownUrl == null)
            Show(EmptyUrlTexture);
        ShowSpinner();
    }

    private void TextureReceived(Texture? texture)
    {
        HideSpinner();
        Show(texture ?? (ForceEmptyTextureOnFail ? EmptyUrlTexture : null));
        ReleaseShown();
        shownUrl = imageUrl;
        ImageShown = true;
    }

    private void Show(Texture? texture)
    {
        if (Texture is { } widget)
            widget.mainTexture = texture;
    }

    /// <summary>Cancels the request for a picture that has not arrived. A visible picture is kept.</summary>
    private void ReleaseWaiting()
    {
        if (!ImageShown)
            TextureProvider.Instance.Release(imageUrl, TextureReceived);
        ImageShown = false;
    }

    private void ReleaseShown()
    {
        TextureProvider.Instance.Release(shownUrl, TextureReceived);
        shownUrl = null;
    }
}
