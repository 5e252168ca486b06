namespace Gloamcraft.Framework;

/// <summary>
/// Converts between the GUI's coordinates, which begin at the top left, and the engine's, which begin at the bottom left. World
/// positions are flipped with the screen's height and pointer positions with the height minus one, because the layouts were made
/// with this difference.
/// </summary>
public static class CameraExtensions
{
    public static Vector3 WorldToNScreen(this Camera camera, Vector3 point)
    {
        var screen = camera.WorldToScreen(point);
        return new Vector3(screen.x, Screen.Height - screen.y, screen.z);
    }

    /// <summary>
    /// Returns the position on a plane where the screen is 2 units high, the origin is in the middle and y points up.
    /// </summary>
    public static Vector3 WorldToNScreenWorld(this Camera camera, Vector3 point)
    {
        var k = 2f / Screen.Height;
        var screen = camera.WorldToScreen(point);
        return new Vector3(screen.x * k - Screen.Width * k * 0.5f, screen.y * k - 1f, 0f);
    }

    public static Vector3 NScreenToScreenPoint(Vector2 point) => new(point.x, Screen.Height - 1 - point.y, 0f);

    public static Vector3 NScreenToWorldPoint(this Camera camera, Vector2 point) =>
        camera.ScreenToWorld(NScreenToScreenPoint(point));

    public static Vector3 NScreenToViewportPoint(this Camera camera, Vector2 point) =>
        camera.ScreenToViewport(NScreenToScreenPoint(point));

    public static Ray NScreenPointToRay(this Camera camera, Vector2 point) => camera.ScreenRay(NScreenToScreenPoint(point));

    public static bool IsCameraWorking(this Camera? camera) =>
        camera.Alive() && camera.EngineEnabled && camera.SceneObject.IsActive();

    public static bool IsWorldPointInsideViewport(this Camera? camera, Vector3 point) =>
        camera.Alive() && camera.WorldToViewport(point) is { x: >= 0f and <= 1f, y: >= 0f and <= 1f, z: > 0f };
}
