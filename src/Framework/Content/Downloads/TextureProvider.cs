namespace Gloamcraft.Framework;

/// <summary>
/// Shares downloaded textures between their users, so that each address is downloaded once. A limited amount of unused textures
/// stays in memory.
/// </summary>
public class TextureProvider : GenericSingleton<TextureProvider>
{
    /// <summary>The limit for unused textures. Each pixel of a texture counts as 8.</summary>
    public const double MaxUnusedTextures = 4194304.0;

    private readonly Dictionary<Url, TextureInfo> textureDictionary = [];
    private readonly LimitedSizeDictionary<Url, Texture> currentlyUnusedTextures = new(
        (float)MaxUnusedTextures, static texture => texture.Width * texture.Height * 8f, static texture => texture.Destroy());

    protected TextureProvider() => NEngineEvents.ApplicationQuitDelegate.Subscribe(int.MaxValue, ClearAll);

    /// <summary>
    /// Requests a texture. Returns true when the listener was already called. The listener gets null when the download fails.
    /// </summary>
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
        // If nobody waits for the texture, no download is running: this is the first request, or the last download has failed.
        var isUnderWay = info.Listeners != null;
        info.Listeners += listener;
        if (!isUnderWay)
            AddRequest(url, cacheOnWebGL);
        return false;
    }

    /// <summary>Ends one use of the texture, which was begun by <see cref="Acquire"/>.</summary>
    public void Release(Url? url, Action<Texture?>? listener)
    {
        if (listener == null || url.IsNullOrWhiteSpace() || !textureDictionary.TryGetValue(url, out var info))
            return;
        info.Listeners -= listener;
        if (--info.ReferenceCount > 0)
            return;
        textureDictionary.Remove(url);
        if (info.Texture.Alive())
            Cache(url, info.Texture);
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
            info.Texture = null;
            info.ReferenceCount = 0;
            info.Listeners = null;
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
            Cache(url, texture);
            return;
        }
        info.Texture = texture;
        info.RequestId = null;
        if (info.Listeners is { } waiting)
        {
            info.Listeners = null;
            waiting(texture);
            return;
        }
        textureDictionary.Remove(url);
        Cache(url, texture);
    }

    private void Cache(Url url, Texture? texture)
    {
        if (texture.Alive() && !currentlyUnusedTextures.Put(url, texture))
            texture.Destroy();
    }

    private sealed class TextureInfo
    {
        /// <summary>Null during the download and after a failure.</summary>
        public Texture? Texture;
        public int ReferenceCount;
        public Action<Texture?>? Listeners;

        /// <summary>The id of the running download.</summary>
        public int? RequestId;
    }
}
