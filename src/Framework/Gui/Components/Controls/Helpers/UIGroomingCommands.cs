namespace Gloamcraft.Framework;

/// <summary>Brings panel depths into one run without holes.</summary>
public static class UIGroomingCommands
{
    /// <summary>
    /// From the depth above the parent's panel on, unless another start is given. Gives the first depth behind the run.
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

    /// <summary>All renderers share one run, each in its own order.</summary>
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
