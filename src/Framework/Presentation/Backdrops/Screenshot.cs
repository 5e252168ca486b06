using System.Diagnostics;

namespace Gloamcraft.Framework;

/// <summary>
/// A blurred or sharp picture of the screen, which is shown behind a popup or during a change of the scene. The component in the
/// picture is hidden meanwhile. Only the top picture of the stack is active.
/// </summary>
public sealed partial class Screenshot : SceneBehaviourProxy
{
    /// <summary>The layer to which objects are moved while their picture is taken.</summary>
    public const int ScreenshotLayer = 24;

    private const string VignetteKeyword = "VIGNETTE";

    private static readonly List<Screenshot> AllScreenshots = [];
    private static readonly int VignetteAlpha = ShaderProperty.Id("_VignetteAlpha");

    /// <summary>The size of blurred pictures as a fraction of the screen.</summary>
    [Authored] private float downscaleFactor = 0.25f;

    /// <summary>The duration in seconds of the animation that darkens the edges.</summary>
    [Authored] private float darkeningDuration = 0.4f;

    [Authored] private MeshRenderer? meshRenderer;

    private Material? instanceMaterial;
    private RenderTarget? renderTexture;
    private Camera? disabledCamera;
    private NComponent? target;

    /// <summary>Raised when a picture was taken, with its kind and the duration in milliseconds.</summary>
    public static event Action<string, float>? Timed;
    private bool targetOldEnabled;
    private bool targetOldVisible;

    internal static IEnumerable<Screenshot> Stacked => AllScreenshots;

    private static Screenshot? Top => AllScreenshots.Count > 0 ? AllScreenshots[^1].OrNull() : null;

    /// <summary>Adds a blurred picture with dark edges to the stack. Without a target, the topmost component is used.</summary>
    public static Screenshot Push(NComponent? target = null) => Push(target, true, null, true, true);

    public static Screenshot PushNoVignette(NComponent? target = null) => Push(target, false, null, true, true);

    public static Screenshot PushCustomVignette(Texture vignette, NComponent? target = null) =>
        Push(target, true, vignette, true, true);

    /// <summary>Takes a sharp picture that isn't added to the stack. The caller must destroy it.</summary>
    public static Screenshot NoBlur(NComponent? group) => Push(group, false, null, false, false);

    public static Screenshot Push(NComponent? target, bool hasVignette, Texture? customVignette, bool blur, bool pushToStack)
    {
        var watch = Stopwatch.StartNew();
        target = target.OrNull() ?? ScreenshotUtil.DefaultScreenshotTarget();
        var camera = CameraBookkeeper.GetManagerForObject(target)!.Camera!;
        var cullingMask = camera.CullingMask;
        UIPanelRefresher.Instance.Refresh();
        ScreenshotUtil.SwitchLayer(target, ScreenshotLayer);
        camera.CullingMask = 1 << ScreenshotLayer;
        var backdrop = RenderImpl(camera, ScreenshotUtil.GetRenderQueue(target as NGroup), hasVignette, customVignette, blur);
        if (pushToStack)
            PushToStack(backdrop);
        camera.CullingMask = cullingMask;
        ScreenshotUtil.SwitchLayer(target, GuiSettings.Instance.GuiLayer);
        backdrop.HideTarget(target);
        Timed?.Invoke(blur ? "Screenshot-Blur" : "Screenshot-NoBlur", (float)watch.Elapsed.TotalMilliseconds);
        return backdrop;
    }

    /// <summary>Calls <see cref="PushUndrawn"/> at the next update.</summary>
    public static void PushNoOverdraw(NComponent? target = null)
    {
        var resolved = target.OrNull() ?? ScreenshotUtil.DefaultScreenshotTarget();
        MainThreadInvoker.InvokeOnNextUpdate(() => PushUndrawn(resolved));
    }

    /// <summary>Hides the target without drawing a picture of it.</summary>
    public static Screenshot PushUndrawn(NComponent target)
    {
        var backdrop = Push(target);
        backdrop.meshRenderer!.EngineEnabled = false;
        return backdrop;
    }

    /// <summary>Takes a picture of a 3D camera, which is disabled until the picture is removed.</summary>
    public static Screenshot? Push(Camera? camera, int renderQueue, bool hasVignette, Texture? customVignette, bool blur)
    {
        if (!camera.Alive())
            return null;
        var backdrop = RenderImpl(camera, renderQueue, hasVignette, customVignette, blur);
        backdrop.disabledCamera = camera;
        camera.EngineEnabled = false;
        return backdrop;
    }

    /// <summary>Covers the group with its own picture and fades the picture out. The group stays hidden.</summary>
    public static Screenshot FadeOutScreen(
        NComponent? group, bool popLastScreenshot, float duration, float delay = 0f, Action? callback = null, float offsetX = 0f,
        float offsetY = 0f)
    {
        var backdrop = NoBlur(group);
        backdrop.target = null;
        backdrop.FadeOut(duration, delay, callback, offsetX, offsetY);
        backdrop.MoveInFront();
        if (popLastScreenshot)
            Pop(false);
        return backdrop;
    }

    public static void PushToStack(Screenshot backdrop)
    {
        Top?.Hide();
        AllScreenshots.Add(backdrop);
    }

    public static void Pop(bool animated = false)
    {
        if (AllScreenshots.Count > 0)
            Remove(AllScreenshots[^1], animated);
    }

    /// <summary>
    /// Removes the picture from any position in the stack, because popups may close in another order than they were opened.
    /// </summary>
    public static void Remove(Screenshot backdrop, bool animated = false)
    {
        if (!AllScreenshots.Remove(backdrop))
            return;
        if (backdrop.Alive() && animated)
        {
            backdrop.Deactivate();
            backdrop.FadeOut(0.3f);
        }
        else if (backdrop.Alive())
        {
            backdrop.Dispose();
        }

        Top?.Show();
    }

    /// <summary>
    /// Subscribes to an event, so that pictures that are destroyed with their scene are removed from the stack. It must be called
    /// once at the start.
    /// </summary>
    public static void ClearLeakyInstances() =>
        Scenes.SceneUnloaded += _ => AllScreenshots.RemoveAll(backdrop => !backdrop.Alive());
}
