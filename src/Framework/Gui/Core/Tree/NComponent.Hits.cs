/*
 * Finds the component that a ray hits and the one that supplies the tooltip. Raycast hands the
 * groups from the GUI settings to DepthFirstTraversal, which tests components with IsHitBy: the
 * ray must meet the component's plane inside its rectangle and inside the clip range of its panel.
 * The rectangle is tested in local coordinates, where it spans 0 to Width and -Height to 0. On
 * touch devices it first grows to the authored minimum size.
 */
namespace Gloamcraft.Framework;

public partial class NComponent
{
    /// <summary>The directions in which the touch area of a small component is extended on touch devices.</summary>
    public enum HitAreaHorizontalPivotEnum
    {
        ExpandToLeft = 0,
        ExpandToLeftAndRight = 1,
        ExpandToRight = 2,
    }

    public enum HitAreaVerticalPivotEnum
    {
        ExpandToTop = 0,
        ExpandToTopAndBottom = 1,
        ExpandToBottom = 2,
    }

    /// <summary>
    /// Bits 0 to 30 are set, so a group on layer 31 is skipped unless the caller passes its own
    /// mask.
    /// </summary>
    private const int AllLayersButTheLast = 0x7fffffff;

    [Authored] public NLayoutSize MinHitAreaWidth;
    [Authored] public NLayoutSize MinHitAreaHeight;
    [Authored] private HitAreaHorizontalPivotEnum hitAreaHorizontalPivot = HitAreaHorizontalPivotEnum.ExpandToLeftAndRight;
    [Authored] private HitAreaVerticalPivotEnum hitAreaVerticalPivot = HitAreaVerticalPivotEnum.ExpandToTopAndBottom;

    public HitAreaHorizontalPivotEnum HitAreaHorizontalPivot
    {
        get => hitAreaHorizontalPivot;
        set => hitAreaHorizontalPivot = value;
    }

    public HitAreaVerticalPivotEnum HitAreaVerticalPivot
    {
        get => hitAreaVerticalPivot;
        set => hitAreaVerticalPivot = value;
    }

    public float MinHitAreaWidthInActualPixels => NLayoutSize.CalculateValue(ref MinHitAreaWidth, Width);
    public float MinHitAreaHeightInActualPixels => NLayoutSize.CalculateValue(ref MinHitAreaHeight, Height);

    /// <summary>Whether a press on the centre of the component reaches it or one of its descendants.</summary>
    public bool IsWithinReach
    {
        get
        {
            var area = ScreenRect;
            var camera = CameraEventManager?.Camera;
            var middle = new Vector2(area.x + area.width / 2f, area.y + area.height / 2f);
            // A disabled component is out of reach without a search. Finding nothing, or a
            // component outside this subtree, also gives false.
            return GlobalIsEnabled
                && EventManagerRaycastUtils.FindHitNComponent(middle, camera, SceneObject.Layer, out _, out _) is { } hit
                && (hit == this || hit.IsChildOf(this));
        }
    }

    public static bool Raycast(Ray ray, out NComponent? hitComponent, out NComponent? tooltipSource) =>
        Raycast(ray, out hitComponent, AllLayersButTheLast, out tooltipSource);

    /// <summary>Searches the groups in the order that the GUI settings define, until one contains a hit.</summary>
    public static bool Raycast(Ray ray, out NComponent? hitComponent, int mask, out NComponent? tooltipSource)
    {
        hitComponent = null;
        tooltipSource = null;
        var settings = GuiSettings.Instance;
        foreach (var group in settings.RaycastingOrder)
        {
            if (!group.Alive() || (mask & 1 << group.SceneObject.Layer) == 0)
                continue;
            hitComponent = DepthFirstTraversal(group, ray, settings.UseTooltips, out var candidate);
            // Merged before the hit is checked, so a candidate from an earlier group without a hit
            // still competes with those of later groups.
            tooltipSource = Choose(tooltipSource, candidate);
            if (hitComponent != null)
                return true;
        }

        return false;
    }

    /// <summary>
    /// Returns the first clickable and enabled component that the ray hits. Children come before their parents. Invisible
    /// components are included, because they are used to block clicks.
    /// </summary>
    public static NComponent? DepthFirstTraversal(NComponent root, Ray ray, bool useTooltips, out NComponent? tooltipSource)
    {
        tooltipSource = null;
        foreach (var component in root.NTransform.StaticPostOrderTraversal())
        {
            // Tested before the click check, so the component that ends the search can still
            // supply the tooltip. A tooltip needs a visible component, but not a clickable or
            // enabled one.
            if (useTooltips && component.HasTooltip && component.IsGloballyVisibleAndNotTransparent && component.IsHitBy(ray))
                tooltipSource = Choose(tooltipSource, component);
            if (component.globalIsEnabled && component.clickable && component.IsHitBy(ray))
                return component;
        }

        return null;
    }

    /// <summary>Calculates where the ray meets the component's plane, in local coordinates.</summary>
    public bool IsIntersectedByRay(Ray ray, out Vector3 intersection)
    {
        intersection = default;
        if (!this.Alive())
            return false;
        var origin = Transform.InverseTransformPoint(ray.Origin);
        var direction = Transform.InverseTransformVector(ray.Direction);
        // The plane is z = 0, so a ray whose origin and direction have the same sign of z never
        // meets it. An origin on the plane passes.
        var leadsAway = origin.z > 0f && direction.z > 0f || origin.z < 0f && direction.z < 0f;
        if (leadsAway || Scalar.Approximately(direction.z, 0f))
            return false;
        // Solves origin.z + t * direction.z = 0 for t. With origin.z = -10 and direction.z = 2, t
        // is 5. The check above has ruled out a division by zero.
        intersection = origin + direction * (-origin.z / direction.z);
        return true;
    }

    /// <summary>Returns whether the ray hits the touch area, excluding its edges.</summary>
    public bool IsIntersectedByRay(Ray ray)
    {
        if (!IsIntersectedByRay(ray, out var point))
            return false;
        var left = 0f;
        var right = Width;
        var top = 0f;
        var bottom = -Height;
        if (InputEventManager.IsTouchInputDevice)
        {
            GrowHorizontally(MinHitAreaWidthInActualPixels - Width, ref left, ref right);
            GrowVertically(MinHitAreaHeightInActualPixels - Height, ref top, ref bottom);
        }

        // The comparisons are strict, so a component without width or height can't be hit unless
        // its area was extended.
        return left < point.x && point.x < right && bottom < point.y && point.y < top;
    }

    /// <summary>Returns the bounds in the viewport coordinates of the camera that renders the component.</summary>
    public virtual Bounds CalculateBoundsWorldSpace()
    {
        var camera = CameraBookkeeper.GetManagerForObject(this).OrNull()?.Camera
            ?? throw new InvalidOperationException("Object has no parent camera");
        var a = camera.WorldToViewport(Transform.TransformPoint(Vector3.Zero));
        var b = camera.WorldToViewport(Transform.TransformPoint(new Vector3(Width, -Height)));
        // Only the top left corner a and the bottom right corner b are projected. Viewport y
        // points up, so a.y - b.y is the height: a = (0.2, 0.8) and b = (0.6, 0.5) give the centre
        // (0.4, 0.65) and the size (0.4, 0.3).
        return new Bounds((a + b) / 2f, new Vector3(b.x - a.x, a.y - b.y));
    }

    /// <summary>
    /// If one candidate is missing, the other is returned, so the settings only decide between two
    /// existing components.
    /// </summary>
    private static NComponent? Choose(NComponent? first, NComponent? second) =>
        first == null || second == null ? first ?? second : GuiSettings.Instance.GetComponentForTooltip(first, second);

    /// <summary>
    /// Without a panel there is no clip range, so the rectangle alone decides.
    /// </summary>
    private bool IsHitBy(Ray ray) => IsIntersectedByRay(ray) && (PanelThatDrawsMe?.RayIsInsideClipRange(ray) ?? true);

    /// <summary>
    /// A width of 30 and a minimum of 50 leave 20 missing: ExpandToLeft gives -20 to 30,
    /// ExpandToLeftAndRight -10 to 40 and ExpandToRight 0 to 50.
    /// </summary>
    private void GrowHorizontally(float missing, ref float left, ref float right)
    {
        if (missing <= 0f)
            return;
        switch (hitAreaHorizontalPivot)
        {
            case HitAreaHorizontalPivotEnum.ExpandToLeft:
                left -= missing;
                break;
            case HitAreaHorizontalPivotEnum.ExpandToLeftAndRight:
                left -= missing / 2f;
                right += missing / 2f;
                break;
            case HitAreaHorizontalPivotEnum.ExpandToRight:
                right += missing;
                break;
        }
    }

    /// <summary>
    /// Because y points up, top grows by addition and bottom by subtraction. A height of 20 and a
    /// minimum of 44 give 12 and -32 with ExpandToTopAndBottom.
    /// </summary>
    private void GrowVertically(float missing, ref float top, ref float bottom)
    {
        if (missing <= 0f)
            return;
        switch (hitAreaVerticalPivot)
        {
            case HitAreaVerticalPivotEnum.ExpandToTop:
                top += missing;
                break;
            case HitAreaVerticalPivotEnum.ExpandToTopAndBottom:
                top += missing / 2f;
                bottom -= missing / 2f;
                break;
            case HitAreaVerticalPivotEnum.ExpandToBottom:
                bottom -= missing;
                break;
        }
    }
}
