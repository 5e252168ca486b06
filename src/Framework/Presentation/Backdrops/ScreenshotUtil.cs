using System.Linq;

namespace Gloamcraft.Framework;

/// <summary>Finds the component for a screenshot and the render queue for drawing it.</summary>
public static class ScreenshotUtil
{
    private const string TemplatePath = "UIPrefabs/Screenshot/Screenshot";
    private const int QueuesPerPanel = 150;

    private static Screenshot? template;

    public static Screenshot? Template => template.OrNull() ?? (template = NResources.Load<Screenshot>(TemplatePath));

    public static RenderTarget NewRenderTexture(int width, int height, int depthBits) =>
        new(width, height, depthBits, "Backdrop");

    public static RenderTarget NewRenderTexture() => NewRenderTexture(Screen.Width, Screen.Height, 16);

    /// <summary>
    /// Returns the top popup that isn't closing, or else the component that the scene defines, or else the last GUI root.
    /// </summary>
    public static NComponent DefaultScreenshotTarget()
    {
        if (PopupManager.Instance.OpenedPopups.LastOrDefault(StaysOpen) is { } popup)
            return popup;
        if (ScreenshotTarget.Instance is { } named)
            return named.MyComponent;
        return NRoot.AllInstances.Last(root => root.Enabled);
    }

    private static bool StaysOpen(NComponent popup) => popup.Alive() && popup.GetComponent<Popup>() is not { IsLeaving: true };

    /// <summary>Returns a render queue behind popups but in front of the group.</summary>
    public static int GetRenderQueue(NGroup? group)
    {
        if (!group.Alive())
            return 0;
        var own = group.PanelThatDrawsMe.OrNull()?.depth ?? 0;
        var deepest = group.SceneObject.GetComponentsInChildren<PanelAddon>().Select(panel => panel.depth).Append(own).Max();
        var floor = Math.Max(PanelDepths.Instance.PopupMinimum - 1, own);
        return RenderQueueAbove(Math.Min(floor, deepest));
    }

    /// <summary>Returns the render queue between the panels of this depth and those of the next one.</summary>
    public static int RenderQueueAbove(int depth) => depth * QueuesPerPanel + QueuesPerPanel - 1;

    /// <summary>Moves the objects that draw the target, and the pictures behind it, to another layer.</summary>
    public static void SwitchLayer(NComponent target, int layer)
    {
        foreach (var backdrop in Screenshot.Stacked.Where(backdrop => backdrop.Alive()))
            backdrop.SceneObject.Layer = layer;
        foreach (var widget in target.SceneObject.GetComponentsInChildren<UIWidget>())
        {
            if (widget.DrawCall.Alive())
                widget.DrawCall.SceneObject.Layer = layer;
        }

        foreach (var solid in target.SceneObject.GetComponentsInChildren<NComponent6D>())
            solid.SceneObject.SetLayerRecursively(layer);
    }
}
