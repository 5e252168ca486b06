using System.Linq;

namespace Gloamcraft.Framework;

/// <summary>The render height and frame rate. Battles and all other screens have separate values.</summary>
public sealed partial class QualityController
{
    /// <summary>The original values of the cameras that do not render at the moment.</summary>
    private static readonly Dictionary<Camera, (ClearFlags ClearFlags, int CullingMask)> PausedCameras = [];

    private static int lastPause;

    [ExecutableCommand(CommandPrefix)]
    public static string ApplyRenderSettings()
    {
        var battle = Navigation.Instance.IsOnBattleScene;
        var fps = battle ? Applied.BattleTargetFps : Applied.MainMenuTargetFps;
        var size = battle ? Applied.BattleRenderSize : Applied.MainMenuRenderSize;
        SetFps(fps);
        SetRenderSize(size);
        return $"Target fps set to {Text(fps)} render size set to {Text(size)}p";
    }

    /// <summary>Sets the render height. From the window's height on, the full resolution is used.</summary>
    [ExecutableCommand(CommandPrefix)]
    public static string SetRenderSize(int size)
    {
        if (size < 1)
            return "ERROR: Invalid resolution. Must be larger than 0 and smaller than the device's screen";
        var height = Screen.Height;
        // A value above the window's height is stored too, because the window may be enlarged later.
        Screen.SetHeight(size);
        if (Screen.Height != height)
        {
            PauseCameras();
            foreach (var root in NRoot.AllInstances.OfType<NRoot>().ToList())
                root.Resize(Screen.Width, Screen.Height);
        }

        return $"Set resolution to {Text(Screen.Width)}x{Text(Screen.Height)}";
    }

    [ExecutableCommand(CommandPrefix)]
    public static string GetRenderSize() => "Render size: " + Text(Screen.Height);

    [ExecutableCommand(CommandPrefix)]
    public static string GetScreenInfo() => $"Target fps: {Text(Clock.TargetFrameRate)} render size: {Text(Screen.Height)}";

    [ExecutableCommand(CommandPrefix)]
    public static void SetBattlRenderSize(int size)
    {
        Applied.BattleRenderSize = size;
        ApplyRenderSettings();
    }

    [ExecutableCommand(CommandPrefix)]
    public static void SetMainMenuRenderSize(int size)
    {
        Applied.MainMenuRenderSize = size;
        ApplyRenderSettings();
    }

    [ExecutableCommand(CommandPrefix)]
    public static void SetBattlTargetFps(int fps)
    {
        Applied.BattleTargetFps = fps;
        ApplyRenderSettings();
    }

    [ExecutableCommand(CommandPrefix)]
    public static void SetMainMenuTargetFps(int fps)
    {
        Applied.MainMenuTargetFps = fps;
        ApplyRenderSettings();
    }

    /// <summary>
    /// Prevents the cameras from rendering while the size changes. It may change again before they have resumed, for example if
    /// the player logs out while a battle is loading.
    /// </summary>
    private static void PauseCameras()
    {
        foreach (var camera in Camera.All)
        {
            if (!PausedCameras.TryAdd(camera, (camera.ClearFlags, camera.CullingMask)))
                continue;
            camera.ClearFlags = ClearFlags.Nothing;
            camera.CullingMask = 0;
        }
        var pause = ++lastPause;
        MainThreadInvoker.InvokeAfterFrames(FramesWithoutCameras, () =>
        {
            if (pause == lastPause)
                ResumeCameras();
        });
    }

    private static void ResumeCameras()
    {
        foreach (var (camera, (clearFlags, cullingMask)) in PausedCameras)
        {
            if (!camera.Alive())
                continue;
            camera.ClearFlags = clearFlags;
            camera.CullingMask = cullingMask;
        }
        PausedCameras.Clear();
        // Another scene may have been loaded in the meantime.
        CameraBookkeeper.UpdateClearFlags();
    }
}
