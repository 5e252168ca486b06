using System.Diagnostics;

namespace Gloamcraft.Framework;

/// <summary>
/// A frozen picture of what is on screen, behind a popup or over a change of scene. While it is up, the live component behind
/// it is hidden. Of those in the stack only the top one is active.
/// </summary>
public sealed partial class Screenshot : SceneBehaviourProxy
{
    /// <summary>Where captured objects are moved while the picture is taken.</summary>
    public const int ScreenshotLayer = 24;

    private const string VignetteKeyword = "VIGNETTE";

    private static readonly List<Screenshot> AllScreenshots = [];
    private static readonly int VignetteAlpha = ShaderProperty.Id("_VignetteAlpha");

    /// <summary>Size of the blurred pictures beside the screen.</summary>
    [Authored] private float downscaleFactor = 0.25f;

    /// <summary>Seconds in which the edges darken.</summary>
    [Authored] private float darkeningDuration = 0.4f;

    [Authored] private MeshRenderer? meshRenderer;

    private Material? instanceMaterial;
    private RenderTarget? renderTexture;
    private Camera? disabledCamera;
    private NComponent? target;

    /// <summary>A picture was taken: of which kind, and in how many milliseconds.</summary>
    public static event Action<string, float>? Timed;
    private bool targetOldEnabled;
    private bool targetOldVisible;

    internal static IEnumerable<Screenshot> Stacked => AllScreenshots;

    private static Screenshot? Top => AllScreenshots.Count > 0 ? AllScreenshots[^1].OrNull() : null;

    /// <summary>Blurred and darkened; without a target, of what is on top.</summary>
    public static Screenshot Push(NComponent? target = null) => Push(target, true, null, true, true);

    public static Screenshot PushNoVignette(NComponent? target = null) => Push(target, false, null, true, true);

    public static Screenshot PushCustomVignette(Texture vignette, NComponent? target = null) =>
        Push(target, true, vignette, true, true);

    /// <summary>Sharp, and not in the stack: its owner disposes of it.</summary>
    public static Screenshot NoBlur(NComponent? group) => Push(group, false, null, false, false);

    public static Screenshot Push(NComponent? target, bool hasVignette, Texture? customVignette, bool blur, bool pushToStack)
    {
        var watch = Stopwatch.StartNew();
        target = target.OrNull() ?? ScreenshotUtil.DefaultScreenshotTarget();
        var camera = CameraBookkeeper.GetManagerForObject(target)!.Camera!;
        var cullingMask = camera.CullingMask;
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

    /// <summary>Takes its place in the stack in the next update, without being drawn.</summary>
    public static void PushNoOverdraw(NComponent? target = null)
    {
        var resolved = target.OrNull() ?? ScreenshotUtil.DefaultScreenshotTarget();
        MainThreadInvoker.InvokeOnNextUpdate(() => PushUndrawn(resolved));
    }

    /// <summary>Hides the target and draws nothing in its place.</summary>
    public static Screenshot PushUndrawn(NComponent target)
    {
        var backdrop = Push(target);
        backdrop.meshRenderer!.EngineEnabled = false;
        return backdrop;
    }

    /// <summary>Of a 3D camera, which is switched off meanwhile.</summary>
    public static Screenshot? Push(Camera? camera, int renderQueue, bool hasVignette, Texture? customVignette, bool blur)
    {
        if (!camera.Alive())
            return null;
        var backdrop = RenderImpl(camera, renderQueue, hasVignette, customVignette, blur);
        backdrop.disabledCamera = camera;
        camera.EngineEnabled = false;
        return backdrop;
    }

    /// <summary>Covers the group with its own picture, which fades. The group stays hidden.</summary>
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

    /// <summary>Wherever it is in the stack: popups don't always close in the order in which they opened.</summary>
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

    /// <summary>Backdrops that went with their scene leave the stack; the others keep their order. Once, at the start.</summary>
    public static void ClearLeakyInstances() =>
        Scenes.SceneUnloaded += _ => AllScreenshots.RemoveAll(backdrop => !backdrop.Alive());
}
