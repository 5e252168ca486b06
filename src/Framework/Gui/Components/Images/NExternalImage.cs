namespace Gloamcraft.Framework;

/// <summary>Shows a picture from the network, with a spinner until it is there.</summary>
public class NExternalImage : NExternalPicture
{
    private static Texture? defaultEmptyUrlTexture;

    /// <summary>After a failed download, show the placeholder in place of nothing.</summary>
    [Authored] public bool ForceEmptyTextureOnFail;
    [Authored] private string? imageUrl;

    /// <summary>What the widget showed before any picture came.</summary>
    private Texture? emptyUrlTexture;

    /// <summary>The address whose texture the widget shows: held until the next one is there.</summary>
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
        // The last picture stays under the spinner.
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

    /// <summary>The picture that is still on its way is not wanted any more. One that shows is held on.</summary>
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
