namespace Gloamcraft.Framework;

/// <summary>Renumbers panel depths without gaps.</summary>
public static class UIGroomingCommands
{
    /// <summary>
    /// Renumbers the panels of a group and returns the next free depth. The first depth follows that of the parent's panel,
    /// unless another start is given.
    /// </summary>
    public static int CompressPanelDepths(NGroup? rootGroup, int startOffset = -1)
    {
        if (rootGroup == null)
        {
            EngineLog.Error("Nothing selected");
            return 0;
        }

        var start = startOffset != -1 ? startOffset : DepthOf(rootGroup.Parent ?? rootGroup) + 1;
        var panels = TemporaryLists.Fetch<UIPanel>();
        rootGroup.SceneObject.GetComponentsInChildren(panels, true);
        panels.Sort((a, b) => a.depth.CompareTo(b.depth));
        for (var i = 0; i < panels.Count; i++)
            panels[i].depth = start + i;
        start += panels.Count;
        TemporaryLists.Release(panels);
        return start;
    }

    /// <summary>Renumbers the panels of each renderer separately, so that all renderers use the same range of depths.</summary>
    public static void ListCompressPanelDepths(NBaseList list)
    {
        if (list.Renderers.Count == 0)
            return;
        var start = DepthOf(list.Renderers[0].Parent!) + 1;
        foreach (var renderer in list.Renderers)
            CompressPanelDepths(renderer, start);
    }

    private static int DepthOf(NGroup group) => group.PanelThatDrawsMe?.depth ?? 0;
}
