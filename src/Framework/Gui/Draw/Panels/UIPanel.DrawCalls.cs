/*
 * Turns the sorted widgets of a panel into pooled draw calls and keeps their meshes current.
 * UpdateGeometry first lets the changed widgets update, then either rebuilds all draw calls or
 * refills only the dirty ones. UpdateDrawCalls afterwards places them at the panel's
 * transformation. Geometry passes through the static buffers of UIGeometry, so each draw call must
 * be collected and written to its mesh before the next one is begun.
 */
namespace Gloamcraft.Framework;

/// <summary>Groups widgets with the same material into draw calls.</summary>
public partial class UIPanel
{
    public override void UpdateGeometry()
    {
        // The widgets must be sorted first, because a changed widget searches for a neighbour with the same material.
        SortIfNeeded();
        UpdateChangedWidgets();
        // A widget update may have requested sorting again, and the grouping below relies on the
        // order of depths.
        SortIfNeeded();
        if (rebuildPanel)
        {
            RecreateAllDrawCalls();
            rebuildPanel = false;
            return;
        }

        for (var i = 0; i < GeneratedDrawCalls.size; i++)
        {
            if (!Refill(GeneratedDrawCalls.buffer![i]))
                GeneratedDrawCalls.RemoveAt(i--);
        }
    }

    public override void UpdateDrawCalls()
    {
        if (GeneratedDrawCalls.size == 0)
            return;
        base.UpdateDrawCalls();
        var rotation = Transform.Rotation;
        var scale = Transform.Scale;
        var position = Transform.Position;
        for (var i = 0; i < GeneratedDrawCalls.size; i++)
        {
            if (GeneratedDrawCalls.buffer![i] is var drawCall && drawCall.Alive())
                drawCall.Place(position, rotation, scale);
            else
                GeneratedDrawCalls.RemoveAt(i--);
        }
    }

    /// <summary>
    /// Handles later changes only, as a new draw call gets its alpha when its panel is assigned.
    /// </summary>
    public override void UpdateAlpha(float alpha)
    {
        for (var i = 0; i < GeneratedDrawCalls.size; i++)
            GeneratedDrawCalls.buffer![i].UpdateAlpha(alpha);
    }

    public void UpdateDrawCallLayer(int layer)
    {
        for (var i = 0; i < GeneratedDrawCalls.size; i++)
            GeneratedDrawCalls.buffer![i].SceneObject.Layer = layer;
    }

    public UIDrawCall CreateDrawCall(Material material)
    {
        var drawCall = UIDrawCall.Fetch();
        drawCall.SceneObject.Layer = SceneObject.Layer;
        drawCall.SetMaterial(material);
        // Assigned after the material, because the setter writes the panel's alpha and clipping to
        // the material's copy.
        drawCall.Panel = this;
        // Must precede the Add, so that the size is still this draw call's index: the third one
        // gets BaseRenderQueue + 2.
        drawCall.renderQueue = BaseRenderQueue + GeneratedDrawCalls.size;
        GeneratedDrawCalls.Add(drawCall);
        return drawCall;
    }

    public void ReleaseDrawCalls()
    {
        while (GeneratedDrawCalls.Pop() is { } drawCall)
            UIDrawCall.ReturnToPool(drawCall);
    }

    public void RecreateAllDrawCalls()
    {
        ReleaseDrawCalls();
        Material? material = null;
        UIDrawCall? drawCall = null;
        for (var i = 0; i < ChildWidgets.size; i++)
        {
            var widget = ChildWidgets.buffer![i];
            if (!widget.Alive())
            {
                ChildWidgets.RemoveAt(i--);
                continue;
            }

            if (!widget.IsDrawable)
            {
                widget.DrawCall = null;
                continue;
            }

            // Only consecutive widgets share a draw call. Materials A, A, B, A give three, because
            // joining the last A to the first two would draw it beneath B.
            if (!ReferenceEquals(widget.material, material))
            {
                Finish(ref drawCall);
                material = widget.material;
            }

            if (!material.Alive())
                continue;
            drawCall ??= CreateDrawCall(material);
            widget.DrawCall = drawCall;
        }

        Finish(ref drawCall);
    }

    protected override void EngineDisable()
    {
        // The widgets lose their draw calls here. Enabling the panel again marks it dirty, which
        // rebuilds them.
        ReleaseDrawCalls();
        base.EngineDisable();
    }

    private static void Finish(ref UIDrawCall? drawCall)
    {
        if (drawCall == null)
            return;
        drawCall.WidgetGeometryToBuffers();
        drawCall.BuffersToMesh();
        drawCall = null;
    }

    private void SortIfNeeded()
    {
        if (!needToSort)
            return;
        UIWidget.SortByDepth(ChildWidgets.buffer.AsSpan(0, ChildWidgets.size));
        needToSort = false;
    }

    /// <summary>Updates the mesh. Returns false when the draw call was removed because it had no geometry left.</summary>
    private static bool Refill(UIDrawCall drawCall)
    {
        try
        {
            if (!drawCall.IsDirty)
                return true;
            drawCall.WidgetGeometryToBuffers();
            if (UIGeometry.BuffersNotEmpty)
            {
                drawCall.BuffersToMesh();
                return true;
            }

            // The caller must remove it from the list when this returns false, or the panel would
            // keep using a draw call that is back in the pool.
            UIDrawCall.ReturnToPool(drawCall);
            return false;
        }
        catch (Exception e)
        {
            // Geometry left over from the failed attempt would otherwise end up in the next draw
            // call's mesh.
            UIGeometry.ClearBuffers();
            if (!drawCall.Alive())
                return false;
            NLog.FatalError("Exception during UIPanel Update geoemtry", e);
            return true;
        }
    }
}
