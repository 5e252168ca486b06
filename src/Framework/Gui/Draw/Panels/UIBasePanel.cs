namespace Gloamcraft.Framework;

/// <summary>
/// Collects the widgets that it draws and their changes. Widgets report that they have changed, and the panel updates them once
/// per frame.
/// </summary>
public abstract partial class UIBasePanel : AddonEventDispatcher<NGroup>
{
    [Authored] private protected bool generateNormals;

    /// <summary>Whether the geometry was already updated in this frame.</summary>
    internal bool updatedThisFrame;

    /// <summary>The widgets, sorted by ascending depth unless <see cref="needToSort"/> is true.</summary>
    public readonly BetterList<UIWidget> ChildWidgets = new();

    /// <summary>Whether the next update rebuilds all draw calls.</summary>
    public bool rebuildPanel = true;
    public bool needToSort;

    private readonly DoubleBufferedHashSet<UIWidget> changedWidgets = new();
    private readonly DoubleBufferedHashSet<UIWidget> changedLabels = new();
    private float lastAlpha;

    /// <summary>True while changed widgets are updated.</summary>
    public bool UpdatingWidgetsInProgress { get; private protected set; }

    /// <summary>The group's effective alpha. Setting it has no effect, because each update reads the group's value.</summary>
    public float Alpha
    {
        get => MyComponent.GlobalAlpha;
        set { }
    }

    public void SetDirty()
    {
        rebuildPanel = true;
        needToSort = true;
    }

    public void AddWidget(UIWidget? widget)
    {
        if (!widget.Alive())
            return;
        ChildWidgets.Add(widget);
        needToSort = true;
        if (widget is UILabel)
            LabelChanged(widget);
        else
            WidgetChanged(widget);
    }

    public void RemoveWidget(UIWidget? widget)
    {
        if (!widget.Alive())
            return;
        ChildWidgets.Remove(widget);
        (widget is UILabel ? changedLabels : changedWidgets).RemoveFromBoth(widget);
    }

    public void WidgetChanged(UIWidget widget) => changedWidgets.secondary.Add(widget);

    public void LabelChanged(UIWidget widget) => changedLabels.secondary.Add(widget);

    public virtual void UpdateGeometry()
    {
    }

    public virtual void UpdateDrawCalls()
    {
        var alpha = Alpha;
        if (alpha == lastAlpha)
            return;
        UpdateAlpha(alpha);
        lastAlpha = alpha;
    }

    public virtual void UpdateAlpha(float alpha)
    {
    }

    /// <summary>Returns true when there were changed widgets.</summary>
    public bool UpdateChangedWidgets()
    {
        if (ChildWidgets.size == 0 || changedWidgets.Count + changedLabels.Count == 0)
            return false;
        var worldToLocal = Transform.WorldToLocal;
        UpdatingWidgetsInProgress = true;
        try
        {
            ProcessChangedWidgets(changedLabels, worldToLocal);
            ProcessChangedWidgets(changedWidgets, worldToLocal);
        }
        finally
        {
            UpdatingWidgetsInProgress = false;
        }

        NComponent.StartInvalidationPass();
        return true;
    }

    protected override void EngineEnable()
    {
        SetDirty();
        UIPanelRefresher.Instance.Add(this);
    }

    protected override void EngineDisable() => UIPanelRefresher.Instance.Remove(this);

    /// <summary>Updates the changed widgets. Changes that occur meanwhile are handled in another round.</summary>
    private void ProcessChangedWidgets(DoubleBufferedHashSet<UIWidget> changed, in Matrix4x4 worldToLocal)
    {
        while (changed.Count > 0)
        {
            changed.Swap();
            try
            {
                foreach (var widget in changed.primary)
                {
                    if (!widget.Alive())
                        continue;
                    UpdateGeometry(widget, worldToLocal);
                    if (!rebuildPanel && !FindDrawCall(widget))
                        rebuildPanel = true;
                }
            }
            finally
            {
                changed.primary.Clear();
            }
        }
    }

    /// <summary>
    /// Updates one widget. If that fails, its geometry is cleared, because incomplete geometry would affect the whole draw call.
    /// </summary>
    private void UpdateGeometry(UIWidget widget, in Matrix4x4 worldToLocal)
    {
        try
        {
            widget.UpdateGeometry(worldToLocal, generateNormals);
        }
        catch (Exception e)
        {
            widget.Geometry.Clear();
            NLog.FatalError("Exception during UIWidget.UpdateGeometry()", e);
        }
    }

    /// <summary>
    /// Adds a new widget to the draw call of a neighbour with the same material. Returns false when there is none.
    /// </summary>
    private bool FindDrawCall(UIWidget widget)
    {
        if (widget.DrawCall.Alive())
        {
            widget.DrawCall.SetDirty();
            return true;
        }

        if (!widget.IsDrawable)
            return true;
        var index = ChildWidgets.IndexOf(widget);
        if (index < 0 || !widget.material.Alive())
            return false;
        return Join(widget, Neighbour(index, -1)) || Join(widget, Neighbour(index, 1));
    }

    private UIWidget? Neighbour(int index, int step)
    {
        for (var i = index; i >= 0 && i < ChildWidgets.size; i += step)
        {
            if (ChildWidgets.buffer![i] is var other && other.Alive() && other.DrawCall.Alive())
                return other;
        }
        return null;
    }

    private static bool Join(UIWidget widget, UIWidget? neighbour)
    {
        if (neighbour == null || neighbour.material != widget.material)
            return false;
        widget.DrawCall = neighbour.DrawCall;
        widget.DrawCall!.SetDirty();
        return true;
    }
}
