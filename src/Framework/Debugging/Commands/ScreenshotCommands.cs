/*
 * Writes pictures either straight from the screen's target or by rendering cameras again into a
 * temporary target. The commands that render choose cameras and a size, then share Capture, which
 * draws the cameras in list order, saves and cleans up. FileFor checks the name and builds the
 * path before any rendering starts.
 */
using System.IO;

namespace Gloamcraft.Framework;

/// <summary>Saves screenshots in the data folder. Each command returns the full path of the file.</summary>
public static class ScreenshotCommands
{
    private const int DepthBits = 24;
    private const int LargestFactor = 4;

    [ExecutableCommand]
    public static string CaptureScreenshot(string path)
    {
        var file = FileFor(path);
        Screen.Target.Save(file);
        return file;
    }

    /// <summary>Saves a picture that is the given number of times larger than the screen.</summary>
    [ExecutableCommand]
    public static string CaputreScreenshotSize(string path, int size)
    {
        // The factor applies to both sides, so the pixel count grows with its square: 4 times a
        // 1920 by 1080 screen is 7680 by 4320.
        if (size is < 1 or > LargestFactor)
            throw new CommandException($"The size goes from 1 to {LargestFactor}.");
        // Cameras with a live target of their own don't draw to the screen, so they are left out.
        // Working on a copy keeps the sort from touching Camera.All.
        var cameras = new List<Camera>(Camera.All).FindAll(camera => !camera.Target.Alive());
        // Ascending depth makes the camera with the greatest depth draw last, over the others.
        cameras.Sort((a, b) => a.Depth.CompareTo(b.Depth));
        return Capture(FileFor(path), Screen.Width * size, Screen.Height * size, cameras);
    }

    /// <summary>
    /// Only the name is passed on, so the camera is looked up again by name. Without a main camera
    /// the fallback name is tried.
    /// </summary>
    [ExecutableCommand]
    public static string CaptureMainCameraScreenshot(string path) =>
        CaptureCameraScreenshot(path, Camera.Main?.Name ?? "Main Camera");

    /// <summary>
    /// A missing camera gives a message as the result, not an exception, and no file is written.
    /// </summary>
    [ExecutableCommand]
    public static string CaptureCameraScreenshot(string path, string cameraName) =>
        SceneObject.Find(cameraName)?.GetComponent<Camera>() is { } camera
            ? Capture(FileFor(path), camera.PixelWidth, camera.PixelHeight, [camera])
            : $"Camera {cameraName} not found.";

    private static string Capture(string file, int width, int height, List<Camera> cameras)
    {
        var picture = new RenderTarget(width, height, DepthBits);
        try
        {
            cameras.ForEach(camera => RenderInto(picture, camera));
            picture.Save(file);
            return file;
        }
        finally
        {
            // The target is released even if rendering or saving throws.
            EngineObject.DestroyNow(picture);
        }
    }

    private static void RenderInto(RenderTarget picture, Camera camera)
    {
        // The camera belongs to the running scene, so its target must be put back even after a
        // failed render; otherwise it would keep drawing into the destroyed picture.
        var former = camera.Target;
        camera.Target = picture;
        try
        {
            camera.Render();
        }
        finally
        {
            camera.Target = former;
        }
    }

    /// <summary>
    /// Path.Combine would drop the data folder for a rooted name, so separators and colons are
    /// refused. "shot" becomes "shot.png", while "shot.PNG" stays as it is.
    /// </summary>
    private static string FileFor(string name)
    {
        if (string.IsNullOrWhiteSpace(name) || name.AsSpan().ContainsAny('/', '\\', ':'))
            throw new CommandException("A picture takes a plain file name, without a folder.");
        var hasEnding = name.EndsWith(".png", StringComparison.OrdinalIgnoreCase);
        return Path.Combine(EngineAccess.Application.PersistentDataPath, hasEnding ? name : name + ".png");
    }
}
