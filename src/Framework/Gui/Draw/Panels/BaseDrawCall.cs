namespace Gloamcraft.Framework;

/// <summary>Draws renderers at render queues that depend on a panel's depth.</summary>
public abstract class BaseDrawCall : SceneBehaviourExtender
{
    private int renderQueue;

    public int RenderQueue
    {
        get => renderQueue;
        set
        {
            if (value == renderQueue)
                return;
            renderQueue = value;
            RebuildMaterial();
        }
    }

    public abstract List<Renderer> AllRenderers { get; }

    public void SetPanelDepth(int panelDepth, int offset) => RenderQueue = panelDepth * UIPanel.MaxDrawCallsInPanel + offset;

    /// <summary>Copies the materials. Renderers with the same material also share its copy.</summary>
    public void RebuildMaterial()
    {
        var copies = new Dictionary<Material, Material>();
        foreach (var renderer in AllRenderers)
        {
            if (renderer.SharedMaterial is not { } source)
                continue;
            if (!copies.TryGetValue(source, out var copy))
                copies[source] = copy = new Material(source) { RenderQueue = source.RenderQueue + renderQueue };
            renderer.Material = copy;
        }
    }
}
