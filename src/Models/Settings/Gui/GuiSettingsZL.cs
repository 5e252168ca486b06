namespace Gloamcraft.Models;

/// <summary>The game's GUI has a size of 1422 by 800 units and is rendered with a perspective camera.</summary>
[InjectInstantiator(InjectionOrder.Game, typeof(GuiSettings))]
public class GuiSettingsZL : GuiSettings
{
    /// <summary>These groups are checked first in hit tests.</summary>
    private static readonly List<NGroup> ClickableStuff = [];
    private static readonly Dictionary<int, string> Downloads = [];
    private static int lastDownload;

    static GuiSettingsZL() => NEngineEvents.ApplicationQuitDelegate.Subscribe(int.MaxValue, ClickableStuff.Clear);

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
            for (var i = 0; i < ClickableStuff.Count;)
            {
                if (ClickableStuff[i].Alive())
                    yield return ClickableStuff[i++];
                else
                    ClickableStuff.RemoveAt(i);
            }
            var roots = NRoot.AllInstances;
            roots.ForceSort();
            foreach (var root in roots)
                yield return root;
        }
    }

    /// <summary>Adds a highlighted group, which receives pointer events before all others.</summary>
    public static void Add(NGroup group) => ClickableStuff.Add(group);

    public static void Remove(NGroup group) => ClickableStuff.Remove(group);

    /// <summary>The callback is called later, with null if there is no texture.</summary>
    public override int DownloadAndGetTexture(Url url, Action<Texture?> callback, bool cacheOnWebGl)
    {
        var request = ++lastDownload;
        Downloads[request] = url.URL;
        DownloadManager.Instance.LoadFromCacheOrDownloadTexture(url.URL, texture => MainThreadInvoker.Invoke(() =>
        {
            if (Downloads.Remove(request))
                callback(texture);
            else
                texture.Destroy();
        }), url.Version);
        return request;
    }

    public override void StopDownload(int requestId)
    {
        if (Downloads.Remove(requestId, out var url) && !Downloads.ContainsValue(url))
            DownloadManager.PeekInstance?.RemoveRequest(url);
    }
}
