namespace Gloamcraft.Framework;

public static class EventManagerRaycastUtils
{
    /// <summary>
    /// Returns the component of a GUI layer at a position on the screen, which is measured from the top left corner.
    /// </summary>
    public static NComponent? FindHitNComponent(
        Vector2 position, Camera? camera, int eventLayer, out Ray ray, out NComponent? tooltipSource)
    {
        ray = default;
        tooltipSource = null;
        if (!camera.Alive() || GuiSettings.Instance.UseTooltips && !IsInside(camera.NScreenToViewportPoint(position)))
            return null;
        ray = camera.NScreenPointToRay(position);
        NComponent.Raycast(ray, out var hit, camera.CullingMask & 1 << eventLayer, out tooltipSource);
        return hit;
    }

    private static bool IsInside(Vector3 viewport) => viewport is { x: >= 0f and <= 1f, y: >= 0f and <= 1f };
}
