/*
 * Fades in a shadow at a viewport edge beyond which content is hidden. Changes of a flag, the
 * shape or the viewport size all lead to UpdateShadowOverlay, which compares contentGroup with the
 * viewport, creates the edge's overlay if none is alive, and sets its shape, place and opacity. At
 * start-up FindShadowOverlays has to run before the first update, so that shadows already among
 * the children are adopted instead of being created a second time.
 */
using OverlayPosition = Gloamcraft.Framework.NDraggableContentHolderShadowOverlay.PositionType;
using OverlayShape = Gloamcraft.Framework.NDraggableContentHolderShadowOverlay.ImageType;

namespace Gloamcraft.Framework;

/// <summary>Soft shadows along the edges at which content is cut off. They are created when they are first needed.</summary>
public partial class NDraggableContentHolder
{
    /// <summary>
    /// Limits the thickness to a quarter of the viewport, so that two opposite shadows take up at
    /// most half of it: at a height of 60 the limit is 15.
    /// </summary>
    private const float MaxRelativeSizeOfShadowOverlay = 0.25f;

    [Authored] private bool useShadowOverlayLeft;
    [Authored] private bool useShadowOverlayTop;
    [Authored] private bool useShadowOverlayRight;
    [Authored] private bool useShadowOverlayBottom;
    [Authored] private float shadowOverlayAlpha = 1f;
    /// <summary>
    /// Serves twice: as the thickness of the shadow and as the number of hidden pixels at which it
    /// reaches its full opacity.
    /// </summary>
    [Authored] private Dimension shadowOverlaySize = new(20f, 2f);
    [Authored] private OverlayShape shadowOverlayShape;
    private NDraggableContentHolderShadowOverlay? shadowOverlayLeft;
    private NDraggableContentHolderShadowOverlay? shadowOverlayTop;
    private NDraggableContentHolderShadowOverlay? shadowOverlayRight;
    private NDraggableContentHolderShadowOverlay? shadowOverlayBottom;

    public bool UseShadowOverlayLeft
    {
        get => useShadowOverlayLeft;
        set => Use(ref useShadowOverlayLeft, value, OverlayPosition.Left);
    }
    public bool UseShadowOverlayTop
    {
        get => useShadowOverlayTop;
        set => Use(ref useShadowOverlayTop, value, OverlayPosition.Top);
    }
    public bool UseShadowOverlayRight
    {
        get => useShadowOverlayRight;
        set => Use(ref useShadowOverlayRight, value, OverlayPosition.Right);
    }
    public bool UseShadowOverlayBottom
    {
        get => useShadowOverlayBottom;
        set => Use(ref useShadowOverlayBottom, value, OverlayPosition.Bottom);
    }

    public OverlayShape ShadowOverlayShape
    {
        get => shadowOverlayShape;
        set
        {
            if (value == shadowOverlayShape)
                return;
            shadowOverlayShape = value;
            // Edges whose shadow is due take the new shape now; the others get it when they are
            // next shown.
            UpdateShadowOverlays();
        }
    }

    /// <summary>A change becomes visible at the next update.</summary>
    public float ShadowOverlayAlpha { get => shadowOverlayAlpha; set => shadowOverlayAlpha = value; }

    /// <summary>A change becomes visible at the next update.</summary>
    public Dimension ShadowOverlaySize { get => shadowOverlaySize; set => shadowOverlaySize = value; }

    public void UpdateShadowOverlays()
    {
        // UpdateShadowOverlay reads contentGroup without a check, so nothing may be updated until
        // the group is alive.
        if (!contentGroup.Alive())
            return;
        UpdateShadowOverlay(OverlayPosition.Left);
        UpdateShadowOverlay(OverlayPosition.Top);
        UpdateShadowOverlay(OverlayPosition.Right);
        UpdateShadowOverlay(OverlayPosition.Bottom);
    }

    /// <summary>
    /// Shows or hides the shadow at one edge. The more pixels of content are hidden there, the more opaque the shadow is, up to a
    /// limit.
    /// </summary>
    public void UpdateShadowOverlay(OverlayPosition position)
    {
        // Scrolling makes the content's position negative. With X = -30, a content width of 500
        // and a viewport width of 300, 30 pixels are hidden on the left and -30 + 500 - 300 = 170
        // on the right. A negative result means that the content ends before the edge.
        var (hidden, shown) = position switch
        {
            OverlayPosition.Left => (-contentGroup!.X, useShadowOverlayLeft && IsContentCutOffOnTheLeft),
            OverlayPosition.Top => (-contentGroup!.Y, useShadowOverlayTop && IsContentCutOffOnTheTop),
            OverlayPosition.Right =>
                (contentGroup!.X + contentGroup.Width - Width, useShadowOverlayRight && IsContentCutOffOnTheRight),
            OverlayPosition.Bottom =>
                (contentGroup!.Y + contentGroup.Height - Height, useShadowOverlayBottom && IsContentCutOffOnTheBottom),
            _ => throw new ArgumentOutOfRangeException(
                nameof(position), position,
                "Unsupported position of draggable content holder shadow overlay requested to be updated."),
        };
        // A reference to the field, so that an overlay assigned below is stored for later calls.
        ref var overlay = ref OverlayAt(position);
        if (shown)
        {
            if (!overlay.Alive())
                overlay = MakeOverlay(position);
            overlay.Shape = shadowOverlayShape;
            Place(overlay, position);
            overlay.Visible = true;
        }

        // Runs for an existing shadow even if it is not due. With a size of 20, 5 hidden pixels
        // give a quarter of shadowOverlayAlpha; a negative number counts as 0.
        if (overlay.Alive())
            overlay.Alpha = Scalar.Clamp01(hidden / shadowOverlaySize) * shadowOverlayAlpha;
    }

    private void Use(ref bool field, bool value, OverlayPosition position)
    {
        if (value == field)
            return;
        field = value;
        // Without a live content group only the flag is stored; the update in OnStart applies it.
        if (contentGroup.Alive())
            UpdateShadowOverlay(position);
    }

    /// <summary>Uses the shadows that the template contains, and removes a second one for the same edge.</summary>
    private void FindShadowOverlays()
    {
        foreach (var found in NTransform.GetDirectChildrenOfType<NDraggableContentHolderShadowOverlay>())
        {
            // OverlayAt would treat an undefined position as Bottom, so such a child is skipped.
            if (!Enum.IsDefined(found.ShadowPosition))
                continue;
            ref var overlay = ref OverlayAt(found.ShadowPosition);
            // The first child for an edge is kept. The comparison with the stored overlay lets the
            // method run again without destroying the one in use.
            if (!overlay.Alive())
                overlay = found;
            else if (overlay != found)
                Destroy(found.SceneObject);
        }
    }

    private ref NDraggableContentHolderShadowOverlay? OverlayAt(OverlayPosition position)
    {
        switch (position)
        {
            case OverlayPosition.Left: return ref shadowOverlayLeft;
            case OverlayPosition.Top: return ref shadowOverlayTop;
            case OverlayPosition.Right: return ref shadowOverlayRight;
            default: return ref shadowOverlayBottom;
        }
    }

    private NDraggableContentHolderShadowOverlay MakeOverlay(OverlayPosition position)
    {
        var overlay = GuiUtil.InstantiateNComponent<NDraggableContentHolderShadowOverlay>(this, position + " Shadow Overlay");
        overlay.ShadowPosition = position;
        // Place sets position and size by hand, so the layout must leave the shadow alone.
        overlay.IncludeInLayout = false;
        overlay.Sprite!.depth = int.MaxValue;
        overlay.Alpha = 0f;
        return overlay;
    }

    /// <summary>
    /// Places the shadow along the whole edge. It extends slightly beyond the edge, so that no row of pixels is uncovered.
    /// </summary>
    private void Place(NDraggableContentHolderShadowOverlay overlay, OverlayPosition position)
    {
        if (position is OverlayPosition.Top or OverlayPosition.Bottom)
        {
            // Resizing comes first because MoveTo uses the new thickness. At a viewport height of
            // 400 and a thickness of 20, the bottom shadow starts at 382 and ends at 402, 2 pixels
            // past the edge; the top one starts at -1.
            overlay.Resize(Width, MathF.Min(shadowOverlaySize, MaxRelativeSizeOfShadowOverlay * Height));
            overlay.MoveTo(0f, position == OverlayPosition.Top ? -1f : Height - overlay.Height + 2f);
        }
        else
        {
            overlay.Resize(MathF.Min(shadowOverlaySize, MaxRelativeSizeOfShadowOverlay * Width), Height);
            overlay.MoveTo(position == OverlayPosition.Left ? -1f : Width - overlay.Width + 2f, 0f);
        }
    }
}
