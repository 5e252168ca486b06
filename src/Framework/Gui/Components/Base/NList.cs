/*
 * Keeps one renderer for each item of the data provider, so that the renderer at position i of
 * activeRenderers has the index i. When the provider changes, renderers are added or released at
 * the end of the list, then the list is resized, and then the renderers are updated. The pool
 * activates a renderer when it is fetched and deactivates it when it is released.
 */
using System.Globalization;

namespace Gloamcraft.Framework;

/// <summary>A list with exactly one renderer for each item. The renderers come from a pool.</summary>
public class NList : NBaseList
{
    private SimplePool<NRenderer>? renderersPool;

    /// <summary>
    /// Created on first access, because its callbacks are instance methods, which a field
    /// initializer can't use.
    /// </summary>
    protected SimplePool<NRenderer> RenderersPool =>
        renderersPool ??= new SimplePool<NRenderer>(() => CreateRenderer()!, 0, OnRendererReleased, OnRendererFetched);

    /// <summary>
    /// Returns null for an index out of range, such as -1.
    /// </summary>
    public override NRenderer? GetRendererForIndex(int index)
    {
        if (index < 0 || index >= activeRenderers.Count)
            return null;
        var renderer = activeRenderers[index];
        return renderer.Index == index
            ? renderer
            : throw new InvalidOperationException($"Renderer on position {index} should have index with same value.");
    }

    protected override void OnDataProviderChanged()
    {
        base.OnDataProviderChanged();
        SetupRenderersCount();
        ForceResize();
        UpdateRenderers();
    }

    protected virtual void OnRendererFetched(NRenderer renderer) => ActivateRenderer(renderer);

    protected virtual void OnRendererReleased(NRenderer renderer) => DeactivateRenderer(renderer);

    private void SetupRenderersCount()
    {
        var count = DataProvider?.Count ?? 0;
        // Shrinks from the end, so the remaining renderers keep their indices: going from 5 items
        // to 3 releases those at 4 and 3.
        while (activeRenderers.Count > count)
        {
            RenderersPool.Release(activeRenderers[^1]);
            activeRenderers.RemoveAt(activeRenderers.Count - 1);
        }

        activeRenderers.EnsureCapacity(count);
        for (var i = activeRenderers.Count; i < count; i++)
        {
            var renderer = RenderersPool.Fetch();
            renderer.Name = string.Format(CultureInfo.InvariantCulture, RendererSceneObjectNameTemplate, i);
            renderer.Index = i;
            activeRenderers.Add(renderer);
        }
    }
}
