namespace Gloamcraft.Framework;

public static partial class GuiUtil
{
    /// <summary>Gives the group a panel of its own, which draws its widgets from now on.</summary>
    public static void SetPanel(NGroup group, int depth)
    {
        group.HasPanelAddon = true;
        group.PanelAddon!.depth = depth;
    }

    /// <summary>The widgets go back to the panel above.</summary>
    public static void RemovePanel(NGroup group) => group.HasPanelAddon = false;

    /// <summary>Of all panels in the component's hierarchy; the first one on a tie.</summary>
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
    /// A depth that places the component above its peers: a panel depth for one with a panel, else a widget depth.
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
