/*
 * Calculates the clipping that is in force for a group's panel from its own settings and the panel
 * around it. Changes are deferred: setters add the panel to a static set, and ProcessChangedPanels
 * drops panels with a changed ancestor, then recalculates the others with everything below them.
 * If a value is read before that, the getter calculates it on demand and asks the parent, which
 * may do the same. Parents must be updated before their children, because each calculation reads
 * the parent's stored result.
 */
namespace Gloamcraft.Framework;

/// <summary>
/// The panel of a group. It draws the group and its descendants, except for groups with their own panel. Its clipping area is the
/// intersection of the area that the group sets and those of the panels around it.
/// </summary>
public class PanelAddon : UIPanel
{
    /// <summary>An area far outside the screen, so that nothing of the panel is drawn.</summary>
    public static readonly Vector4 NoClipping = new(50000f, 50000f, 1f, 1f);

    private static readonly HashSet<PanelAddon> ChangedPanels = [];
    private static readonly List<PanelAddon> ReducedListOfChangedPanels = new(128);

    [Authored] private Vector4 clippingSize;
    [Authored] private UIDrawCall.Clipping clippingType;
    [Authored] private bool ignoreParentClipping;
    /// <summary>
    /// True once the actual type and size have been calculated. While it is false, reading either
    /// one calculates both.
    /// </summary>
    private bool isComponentInitialized;

    public UIDrawCall.Clipping ClippingType
    {
        get => clippingType;
        set
        {
            if (value == clippingType)
                return;
            clippingType = value;
            // A new type also rebuilds the draw calls, whereas the setter of ClippingSize only
            // marks the panel for recalculation.
            SetDirty();
            MarkAsChanged();
        }
    }

    public bool IgnoreParentClipping
    {
        get => ignoreParentClipping;
        set
        {
            if (value == ignoreParentClipping)
                return;
            ignoreParentClipping = value;
            SetDirty();
            MarkAsChanged();
        }
    }

    public override Vector4 ClippingSize
    {
        get => clippingSize;
        set
        {
            if (value == clippingSize)
                return;
            clippingSize = value;
            MarkAsChanged();
        }
    }

    public bool HasClipping => clippingType != UIDrawCall.Clipping.None;
    public bool HasActualClipping => ActualClippingType != UIDrawCall.Clipping.None;

    public override UIDrawCall.Clipping ActualClippingType
    {
        get
        {
            InitializeIfNeeded();
            return base.ActualClippingType;
        }
        set => base.ActualClippingType = value;
    }

    public override Vector4 ActualClippingSize
    {
        get
        {
            InitializeIfNeeded();
            return base.ActualClippingSize;
        }
        set => base.ActualClippingSize = value;
    }

    /// <summary>The panel that draws the group's parent.</summary>
    public PanelAddon? ParentPanel => MyComponent.Parent?.PanelThatDrawsMe;

    /// <summary>
    /// Updates the clipping areas of all changed panels, beginning with the outermost ones. It runs once per frame before the
    /// panels are drawn.
    /// </summary>
    public static void ProcessChangedPanels()
    {
        while (ChangedPanels.Count > 0)
        {
            ReduceChangedPanels();
            // Cleared before the updates, so that a panel marked during them stays in the set and
            // gets another round.
            ChangedPanels.Clear();
            foreach (var panel in ReducedListOfChangedPanels)
            {
                // Nested panels are included, as their areas derive from this one. The lookup may
                // give null for a component, which is then skipped.
                foreach (var component in panel.MyComponent.NTransform.StaticLevelOrderTraversal())
                    NComponent.GetPanelAddon(component)?.UpdateActualClipping();
            }
            ReducedListOfChangedPanels.Clear();
        }
    }

    public void MarkAsChanged() => ChangedPanels.Add(this);

    public void InvalidateComponent()
    {
        // Makes the next read recalculate at once, even before ProcessChangedPanels runs.
        isComponentInitialized = false;
        MarkAsChanged();
    }

    public void ResizeClippingToMatchComponentSize()
    {
        if (!HasClipping)
            return;
        var bounds = MyComponent.GetBoundsForMatchingClipping;
        ClippingSize = new Vector4(bounds.Center.x, -bounds.Center.y, bounds.width, bounds.height);
    }

    /// <summary>Returns whether the ray hits the visible area of the panel.</summary>
    public bool RayIsInsideClipRange(Ray ray)
    {
        if (!HasActualClipping)
            return true;
        var origin = Transform.InverseTransformPoint(ray.Origin);
        var direction = Transform.InverseTransformVector(ray.Direction);
        // The distance to the plane z = 0 in multiples of the direction: origin.z = -10 and
        // direction.z = 2 give 5. For a ray parallel to the plane it is 0, so the origin itself is
        // tested. A negative distance means that the plane lies behind the ray, which counts as a
        // miss.
        var distance = direction.z == 0f ? 0f : -origin.z / direction.z;
        var point = origin + direction * distance;
        var range = ActualClippingSize;
        return distance >= 0f && MathF.Abs(point.x - range.x) <= range.z / 2f && MathF.Abs(point.y - range.y) <= range.w / 2f;
    }

    protected override void EngineFieldsAnimated() => MarkAsChanged();

    private static void ReduceChangedPanels()
    {
        ReducedListOfChangedPanels.Clear();
        try
        {
            foreach (var panel in ChangedPanels)
            {
                // If A contains B and both have changed, only A is kept, because its traversal
                // updates B anyway.
                if (panel.Alive() && !HasChangedAncestor(panel))
                    ReducedListOfChangedPanels.Add(panel);
            }
        }
        catch (Exception e)
        {
            NLog.FatalError("Exception while reducing the changed panels", e);
        }
    }

    private static bool HasChangedAncestor(PanelAddon panel)
    {
        for (var above = panel.ParentPanel; above.Alive(); above = above.ParentPanel)
        {
            if (ChangedPanels.Contains(above))
                return true;
        }
        return false;
    }

    private void InitializeIfNeeded()
    {
        if (isComponentInitialized)
            return;
        // Set before the calculation, so that reading an actual value during it doesn't start it
        // again.
        isComponentInitialized = true;
        ActualClippingType = CalculateActualClippingType(ParentPanel);
        ActualClippingSize = CalculateActualClippingSize(ParentPanel);
    }

    private void UpdateActualClipping()
    {
        isComponentInitialized = true;
        ActualClippingSize = CalculateActualClippingSize(ParentPanel);
        ActualClippingType = CalculateActualClippingType(ParentPanel);
    }

    /// <summary>
    /// A panel without its own clipping gets AlphaClip from a clipped parent, unless it ignores the
    /// parent. Otherwise its own type holds, even if that is None.
    /// </summary>
    private UIDrawCall.Clipping CalculateActualClippingType(PanelAddon? parent) =>
        !ignoreParentClipping && !HasClipping && parent.Alive() && parent.HasActualClipping
            ? UIDrawCall.Clipping.AlphaClip
            : clippingType;

    /// <summary>
    /// Without a parent panel, the panel's own size counts. With its own clipping, it is limited to
    /// the overlap with a clipped parent that it doesn't ignore. Without its own clipping, it takes
    /// the parent's area in local coordinates.
    /// </summary>
    private Vector4 CalculateActualClippingSize(PanelAddon? parent)
    {
        if (!parent.Alive())
            return clippingSize;
        if (!HasClipping)
            return ConvertClippingToLocalSpace(parent);
        return parent.HasActualClipping && !ignoreParentClipping
            ? Intersection(ConvertClippingToLocalSpace(parent), clippingSize)
            : clippingSize;
    }

    /// <summary>Returns the bounding box of the parent's clipping area in this panel's coordinates.</summary>
    private Vector4 ConvertClippingToLocalSpace(PanelAddon parent)
    {
        var range = parent.ActualClippingSize;
        var bounds = default(Bounds);
        for (var i = 0; i < 4; i++)
        {
            // Bit 0 of i selects left or right and bit 1 bottom or top. For the range (10, 0, 100,
            // 40), i = 0 gives (-40, -20) and i = 3 gives (60, 20).
            var corner = new Vector3(range.x + range.z * ((i & 1) - 0.5f), range.y + range.w * ((i >> 1) - 0.5f));
            var local = Transform.InverseTransformPoint(parent.Transform.TransformPoint(corner));
            if (i == 0)
                bounds = new Bounds(local, Vector3.Zero);
            else
                bounds.Encapsulate(local);
        }

        return new Vector4(bounds.center.x, bounds.center.y, bounds.Size.x, bounds.Size.y);
    }

    private static Vector4 Intersection(Vector4 a, Vector4 b)
    {
        // Areas are stored as centre and full size, so the edges are derived first. (0, 0, 100,
        // 100) and (40, 0, 100, 100) overlap from x = -10 to 50, which gives (20, 0, 60, 100).
        var left = MathF.Max(a.x - a.z / 2f, b.x - b.z / 2f);
        var right = MathF.Min(a.x + a.z / 2f, b.x + b.z / 2f);
        var top = MathF.Min(a.y + a.w / 2f, b.y + b.w / 2f);
        var bottom = MathF.Max(a.y - a.w / 2f, b.y - b.w / 2f);
        var width = right - left;
        var height = top - bottom;
        // Areas that only touch have no intersection.
        return width < 0f || height < 0f || Scalar.Approximately(width, 0f) || Scalar.Approximately(height, 0f)
            ? NoClipping
            : new Vector4((left + right) / 2f, (bottom + top) / 2f, width, height);
    }
}
