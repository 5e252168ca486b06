namespace Gloamcraft.Framework;

/// <summary>Updates the geometry and draw calls of all enabled panels once per frame, after everything else has moved.</summary>
public class UIPanelRefresher : GenericSingleton<UIPanelRefresher>
{
    private const int Order = 400;

    private readonly List<UIBasePanel> allPanels = [];

    protected UIPanelRefresher() => NEngineEvents.LateUpdateDelegate.Subscribe(Order, Refresh);

    public int PanelCount => allPanels.Count;

    public void Add(UIBasePanel? panel)
    {
        if (panel.Alive() && !allPanels.Contains(panel))
            allPanels.Add(panel);
    }

    public void Remove(UIBasePanel? panel)
    {
        if (panel.Alive())
            allPanels.Remove(panel);
    }

    /// <summary>
    /// Runs once a frame. Call it also before a picture of the GUI is taken in the middle of a frame: without it, components that
    /// have become visible in this frame would be missing.
    /// </summary>
    public void Refresh()
    {
        PanelAddon.ProcessChangedPanels();
        for (var i = allPanels.Count - 1; i >= 0; i--)
        {
            if (allPanels[i].Alive())
                allPanels[i].updatedThisFrame = false;
            else
                allPanels.RemoveAt(i);
        }

        while (UpdateGeometries())
        {
            // Panels that are enabled during one round are updated in the next.
        }

        for (var i = 0; i < allPanels.Count; i++)
        {
            if (allPanels[i].Alive())
                allPanels[i].UpdateDrawCalls();
        }
    }

    /// <summary>Updates each panel once per frame. Returns true when there was a panel to update.</summary>
    private bool UpdateGeometries()
    {
        var updated = false;
        for (var i = 0; i < allPanels.Count; i++)
        {
            var panel = allPanels[i];
            if (!panel.Alive() || panel.updatedThisFrame)
                continue;
            panel.updatedThisFrame = true;
            updated = true;
            try
            {
                panel.UpdateGeometry();
            }
            catch (Exception e)
            {
                UIGeometry.ClearBuffers();
                NLog.FatalError("Exception during UIPanel.UpdateGeometry()", e);
            }
        }

        return updated;
    }
}
