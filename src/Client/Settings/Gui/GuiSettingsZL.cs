namespace Gloamcraft.Client;

/// <summary>The game's screen is 1422 by 800, seen through a perspective camera.</summary>
[InjectInstantiator(InjectionOrder.Game, typeof(GuiSettings))]
public class GuiSettingsZL : GuiSettings
{
    /// <summary>Searched for hits before everything else.</summary>
    private static readonly List<NGroup> clickableStuff = [];
    private static readonly Dictionary<int, string> downloads = [];
    private static int lastDownload;

    static GuiSettingsZL() => NEngineEvents.ApplicationQuitDelegate.Subscribe(int.MaxValue, clickableStuff.Clear);

    public GuiSettingsZL()
    {
        AspectRatioInEditor = 1.7775f;
        UseOrthographicCamera = false;
        CameraPosition = new Vector3(0f, 0f, -2.157f);
        NearClipPlane = 0.5f;
        FarClipPlane = 5f;
        DefaultGuiCameraDepth = 90f;
        GuiLayer = 23;
        InputBlockMaxFrameCount = 20000;
        ColorOverEnabled = true;
        DisableAudioListeners = true;
        HoldTimeThreshold = 0.1f;
        HoldPeriod = 0.1f;
    }

    public override IEnumerable<NGroup> RaycastingOrder
    {
        get
        {
            for (var i = 0; i < clickableStuff.Count;)
            {
                if (clickableStuff[i].Alive())
                    yield return clickableStuff[i++];
                else
                    clickableStuff.RemoveAt(i);
            }
            var roots = NRoot.AllInstances;
            roots.ForceSort();
            foreach (var root in roots)
                yield return root;
        }
    }

    /// <summary>A group that is highlighted gets the pointer first.</summary>
    public static void Add(NGroup group) => clickableStuff.Add(group);

    public static void Remove(NGroup group) => clickableStuff.Remove(group);

    /// <summary>The answer comes later, and without a texture when there is none.</summary>
    public override int DownloadAndGetTexture(Url url, Action<Texture?> callback, bool cacheOnWebGl)
    {
        var request = ++lastDownload;
        downloads[request] = url.URL;
        DownloadManager.Instance.LoadFromCacheOrDownloadTexture(url.URL, texture => MainThreadInvoker.Invoke(() =>
        {
            if (downloads.Remove(request))
                callback(texture);
            else
                texture.Destroy();
        }), url.Version);
        return request;
    }

    public override void StopDownload(int requestId)
    {
        if (downloads.Remove(requestId, out var url) && !downloads.ContainsValue(url))
            DownloadManager.PeekInstance?.RemoveRequest(url);
    }
}
