namespace Gloamcraft.Framework;

/// <summary>
/// Shares textures from the network among those who show them: one download for each address, and a few textures that nobody
/// holds any more stay for a while.
/// </summary>
public class TextureProvider : GenericSingleton<TextureProvider>
{
    /// <summary>A texture counts eight for each pixel.</summary>
    public const double MaxUnusedTextures = 4194304.0;

    private readonly Dictionary<Url, TextureInfo> textureDictionary = [];
    private readonly LimitedSizeDictionary<Url, Texture> currentlyUnusedTextures = new(
        (float)MaxUnusedTextures, static texture => texture.Width * texture.Height * 8f, static texture => texture.Destroy());

    protected TextureProvider() => NEngineEvents.ApplicationQuitDelegate.Subscribe(int.MaxValue, ClearAll);

    /// <summary>True when the listener has been called already. It gets no texture when the download fails.</summary>
    public bool Acquire(Url? url, Action<Texture?>? listener, bool cacheOnWebGL = false)
    {
        if (listener == null || url.IsNullOrWhiteSpace())
            return true;
        if (!textureDictionary.TryGetValue(url, out var info))
            textureDictionary[url] = info = new TextureInfo { Texture = currentlyUnusedTextures.Remove(url) };
        info.ReferenceCount++;
        if (info.Texture.Alive())
        {
            listener(info.Texture);
            return true;
        }
        // With nobody waiting, no download is under way: it is the first, or the last one has failed.
        var isUnderWay = info.Listeners != null;
        info.Listeners += listener;
        if (!isUnderWay)
            AddRequest(url, cacheOnWebGL);
        return false;
    }

    /// <summary>Ends one hold.</summary>
    public void Release(Url? url, Action<Texture?>? listener)
    {
        if (listener == null || url.IsNullOrWhiteSpace() || !textureDictionary.TryGetValue(url, out var info))
            return;
        info.Listeners -= listener;
        if (--info.ReferenceCount > 0)
            return;
        textureDictionary.Remove(url);
        if (info.Texture.Alive())
            Keep(url, info.Texture);
        else if (info.RequestId is { } request)
            GuiSettings.Instance.StopDownload(request);
    }

    public void ClearAll()
    {
        ClearTextureDictionary();
        ClearListOfUnusedTextures();
    }

    public void ClearTextureDictionary()
    {
        foreach (var info in textureDictionary.Values)
        {
            info.Texture.Destroy();
            (info.Texture, info.ReferenceCount, info.Listeners) = (null, 0, null);
        }
        textureDictionary.Clear();
    }

    public void ClearListOfUnusedTextures() => currentlyUnusedTextures.Clear();

    public void AddRequest(Url url, bool cacheOnWebGL)
    {
        textureDictionary.TryGetValue(url, out var info);
        var request = GuiSettings.Instance.DownloadAndGetTexture(url, texture => Receive(url, texture), cacheOnWebGL);
        if (info != null)
            info.RequestId = request;
    }

    private void Receive(Url url, Texture? texture)
    {
        if (!textureDictionary.TryGetValue(url, out var info))
        {
            Keep(url, texture);
            return;
        }
        (info.Texture, info.RequestId) = (texture, null);
        if (info.Listeners is { } waiting)
        {
            info.Listeners = null;
            waiting(texture);
            return;
        }
        textureDictionary.Remove(url);
        Keep(url, texture);
    }

    private void Keep(Url url, Texture? texture)
    {
        if (texture.Alive() && !currentlyUnusedTextures.Put(url, texture))
            texture.Destroy();
    }

    private sealed class TextureInfo
    {
        /// <summary>None while it is on its way, and after a failure.</summary>
        public Texture? Texture;
        public int ReferenceCount;
        public Action<Texture?>? Listeners;

        /// <summary>Of the running download.</summary>
        public int? RequestId;
    }
}
