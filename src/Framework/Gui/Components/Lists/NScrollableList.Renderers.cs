using System.Globalization;

namespace Gloamcraft.Framework;

/// <summary>
/// Assigns renderers to the visible items. Scrolling only examines the visible lines, so its cost doesn't depend on the number of
/// items.
/// </summary>
public partial class NScrollableList
{
    private Action<NRenderer>? moveOutOfView;
    private Action<NRenderer>? deactivate;

    protected virtual void OnDraggableContentMoved(EventArgs args) => SnapVisibleRenderersToGrid(false);

    protected virtual void MoveRenderersOutOfView(NRenderer renderer) => renderer.X = -10f * PseudoInfinityInTermsOfSize;

    /// <summary>While scrolling, renderers that already show the right item aren't changed.</summary>
    private void SnapVisibleRenderersToGrid(bool fullRebuild)
    {
        if (DataProvider == null || !IsLaidOut)
            return;
        if (!returnRenderersToPool)
        {
            for (var i = 0; i < ItemCount; i++)
            {
                if (!IsGap(i))
                    InsertRendererAtPosition(i, fullRebuild);
            }
            return;
        }

        var start = PositionOfClippingStart;
        var end = PositionOfClippingEnd;
        for (var i = activeRenderers.Count - 1; i >= 0; i--)
        {
            if (activeRenderers[i].Index is var index && !IsInside(index, start, end))
                ReturnRendererToThePool(index, fullRebuild);
        }
        for (var line = FirstLineReaching(start); line < lines.Count && lines[line].Start < end; line++)
        {
            for (var i = lines[line].First; i < lines[line].End; i++)
            {
                if (IsInside(i, start, end))
                    InsertRendererAtPosition(i, fullRebuild);
            }
        }
        PrepareIdleRenderers(fullRebuild);
    }

    private bool IsInside(int index, float start, float end)
    {
        var place = Primary(precalculatedRendererPositions![index]);
        return place < end && MathUtil.GreaterOrApproximatelyEqual(place + Primary(precalculatedRendererSizes![index]), start);
    }

    private int FirstLineReaching(float start)
    {
        var low = 0;
        var high = lines.Count;
        while (low < high)
        {
            var middle = (low + high) / 2;
            if (MathUtil.GreaterOrApproximatelyEqual(lines[middle].Reach, start))
                high = middle;
            else
                low = middle + 1;
        }

        return low;
    }

    private void InsertRendererAtPosition(int index, bool fullRebuild)
    {
        if (!activeRenderersDictionary.TryGetValue(index, out var renderer))
        {
            renderer = PoolOfRenderers.Fetch();
            activeRenderers.Add(renderer);
            activeRenderersDictionary.Add(index, renderer);
            fullRebuild = true;
        }

        var place = precalculatedRendererPositions![index];
        var size = precalculatedRendererSizes![index];
        renderer.MoveToAsAtFullSize(place.x, place.y, size.x, size.y);
        renderer.Resize(size.x, size.y);
        if (fullRebuild)
        {
            renderer.Index = index;
            renderer.Parent = MainPanel.ContentGroup;
            renderer.SiblingIndex = index;
            renderer.Data = DataProvider![index];
            renderer.Name = string.Format(CultureInfo.InvariantCulture, RendererSceneObjectNameTemplate, index);
        }

        if (index == SelectedIndex)
            renderer.Select();
    }

    private void ReturnRendererToThePool(int index, bool deactivate)
    {
        if (!activeRenderersDictionary.Remove(index, out var renderer))
            return;
        if (deactivate)
            DeactivateRenderer(renderer);
        PoolOfRenderers.Release(renderer);
        activeRenderers.Remove(renderer);
        if (index == SelectedIndex)
            renderer.Deselect();
    }

    /// <summary>
    /// Keeps enough unused renderers for a new line. During scrolling they are moved out of view, which is cheaper than
    /// deactivating them.
    /// </summary>
    private void PrepareIdleRenderers(bool fullRebuild)
    {
        deactivate ??= DeactivateRenderer;
        moveOutOfView ??= MoveRenderersOutOfView;
        var missing = MinimalNumberOfRenderersInPool - PoolOfRenderers.Count;
        if (missing > 0)
        {
            PoolOfRenderers.FillWithItems(missing);
            if (!fullRebuild)
                PoolOfRenderers.ProcessPoolItems(deactivate, missing);
        }

        PoolOfRenderers.ProcessPoolItems(fullRebuild ? deactivate : moveOutOfView);
    }

    /// <summary>Removes the renderers of items that no longer exist.</summary>
    private void RemoveUnusedRenderers()
    {
        for (var i = activeRenderers.Count - 1; i >= 0; i--)
        {
            if (activeRenderers[i].Index is var index && (index >= ItemCount || IsGap(index)))
                ReturnRendererToThePool(index, true);
        }
    }
}
