namespace Gloamcraft.Framework;

public static partial class GuiUtil
{
    /// <summary>Gives the group its own panel, which then draws the group's widgets.</summary>
    public static void SetPanel(NGroup group, int depth)
    {
        group.HasPanelAddon = true;
        group.PanelAddon!.depth = depth;
    }

    /// <summary>Removes the group's panel. The next panel above then draws the widgets.</summary>
    public static void RemovePanel(NGroup group) => group.HasPanelAddon = false;

    /// <summary>
    /// Returns the panel with the highest depth in the component's hierarchy. If several have the same depth, it is the first
    /// one.
    /// </summary>
    public static PanelAddon? FindPanelWithMaxDepth(NComponent component)
    {
        PanelAddon? result = null;
        foreach (var panel in component.SceneObject.GetComponentsInChildren<PanelAddon>())
        {
            if (result == null || panel.depth > result.depth)
                result = panel;
        }
        return result;
    }

    /// <summary>
    /// Returns a depth that places the component above its siblings. It is a panel depth if the component has a panel, otherwise
    /// a widget depth.
    /// </summary>
    public static int GetSensibleDepthFor(NComponent component)
    {
        var above = component.Parent?.PanelThatDrawsMe;
        if (NComponent.NComponentHasPanel(component))
            return (above?.depth ?? 0) + 1;
        if (above == null)
            return 0;
        int? highest = null;
        foreach (var peer in above.MyComponent.NTransform.StaticLevelOrderTraversal(enumerateSelf: false))
        {
            if (peer.Widget is { } widget && widget != component.Widget && widget is UILabel == component.Widget is UILabel)
                highest = Math.Max(highest ?? int.MinValue, widget.depth);
        }
        return highest + 1 ?? 0;
    }
}
