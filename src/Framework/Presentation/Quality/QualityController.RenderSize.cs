using System.Linq;

namespace Gloamcraft.Framework;

/// <summary>The render height and frame rate. Battles and all other screens have separate values.</summary>
public sealed partial class QualityController
{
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

    /// <summary>Prevents the cameras from rendering while the size changes.</summary>
    private static void PauseCameras()
    {
        var cameras = Camera.All.Where(camera => camera.IsActiveAndEnabled)
            .Select(camera => (Camera: camera, camera.ClearFlags, camera.CullingMask)).ToList();
        foreach (var (camera, _, _) in cameras)
        {
            camera.ClearFlags = ClearFlags.Nothing;
            camera.CullingMask = 0;
        }
        MainThreadInvoker.InvokeAfterFrames(FramesWithoutCameras, () =>
        {
            foreach (var (camera, clearFlags, cullingMask) in cameras.Where(kept => kept.Camera.Alive()))
            {
                camera.ClearFlags = clearFlags;
                camera.CullingMask = cullingMask;
            }
        });
    }
}
