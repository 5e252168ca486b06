namespace Gloamcraft.Framework;

/// <summary>
/// The bounds of the content, the parts of it that are outside the visible area, and the clipping of the panel. The bounds are
/// calculated when they are needed, and move with the content.
/// </summary>
public partial class NDraggableContentHolder
{
    private const float EpsilonToConsiderWhenCheckingIfContentFits = 0.1f;

    private Bounds contentBounds;
    private bool shouldRecalculateBounds = true;

    public Bounds ContentBounds
    {
        get
        {
            if (shouldRecalculateBounds)
                RefreshBounds();
            return contentBounds;
        }
    }

    public bool ContentFitsPanel => ContentFitsPanelHorizontally && ContentFitsPanelVertically;

    public bool ContentFitsPanelHorizontally =>
        MathUtil.IsApproximatelyEqual(contentBounds.Size.x, Width, EpsilonToConsiderWhenCheckingIfContentFits)
        || MathUtil.LessOrApproximatelyEqual(ContentBounds.Size.x, Width);

    public bool ContentFitsPanelVertically =>
        MathUtil.IsApproximatelyEqual(contentBounds.Size.y, Height, EpsilonToConsiderWhenCheckingIfContentFits)
        || MathUtil.LessOrApproximatelyEqual(ContentBounds.Size.y, Height);

    public bool IsContentCutOffOnTheLeft =>
        ClipsItsContent && MathUtil.LessAndNotApproximatelyEqual(contentGroup!.X, 0f);

    public bool IsContentCutOffOnTheTop =>
        ClipsItsContent && MathUtil.LessAndNotApproximatelyEqual(contentGroup!.Y, 0f);

    public bool IsContentCutOffOnTheRight =>
        ClipsItsContent && MathUtil.GreaterAndNotApproximatelyEqual(contentGroup!.X + contentGroup.Width, Width);

    public bool IsContentCutOffOnTheBottom =>
        ClipsItsContent && MathUtil.GreaterAndNotApproximatelyEqual(contentGroup!.Y + contentGroup.Height, Height);

    /// <summary>
    /// Whether sides at which no content is cut off aren't clipped, so that effects can extend beyond the edge.
    /// </summary>
    public bool ShouldClippingBeExpandedWhereContentFits
    {
        get => shouldClippingBeExpandedWhereContentFits;
        set
        {
            if (value == shouldClippingBeExpandedWhereContentFits)
                return;
            shouldClippingBeExpandedWhereContentFits = value;
            UpdatePanelClippingIfNeeded();
        }
    }

    public override Rect GetBoundsForMatchingClipping
    {
        get
        {
            if (!shouldClippingBeExpandedWhereContentFits)
                return base.GetBoundsForMatchingClipping;
            var open = PseudoInfinityInTermsOfSize;
            var left = IsContentCutOffOnTheLeft ? 0f : -open;
            var top = IsContentCutOffOnTheTop ? 0f : -open;
            return new Rect(
                left, top,
                Width - left + (IsContentCutOffOnTheRight ? 0f : open),
                Height - top + (IsContentCutOffOnTheBottom ? 0f : open));
        }
    }

    private bool ClipsItsContent =>
        HasPanelAddon && ShouldClippingMatchComponentsSize && contentGroup.Alive() && PanelAddon is { HasClipping: true };

    /// <summary>Returns the four corners of the content in world coordinates.</summary>
    public virtual void GetContentBounds(
        out Vector3 topLeft, out Vector3 topRight, out Vector3 bottomRight, out Vector3 bottomLeft) =>
        CornersOf(contentGroup!, out topLeft, out topRight, out bottomRight, out bottomLeft);

    public void CalculateContentBounds()
    {
        var box = default(Bounds);
        var isEmpty = true;
        if (contentGroup.Alive())
        {
            var children = contentGroup.NTransform;
            if (boundsCalculationMode != BoundsCalculation.ContentGroup)
            {
                for (var i = 0; i < children.Count; i++)
                {
                    if (children[i].Visible)
                    {
                        CornersOf(children[i], out var a, out var b, out var c, out var d);
                        Add(ref box, ref isEmpty, a, b, c, d);
                    }
                }
            }

            if (boundsCalculationMode != BoundsCalculation.Children || children.Count == 0)
            {
                GetContentBounds(out var a, out var b, out var c, out var d);
                Add(ref box, ref isEmpty, a, b, c, d);
            }
        }

        contentBounds = PostProcessBoundsSize?.Invoke(box) ?? box;
        Dispatch(OnContentBoundsChanged, DefaultEventArgs);
    }

    // The flag is reset first, because event listeners read the bounds.
    private void RefreshBounds()
    {
        shouldRecalculateBounds = false;
        CalculateContentBounds();
    }

    private static void CornersOf(
        NComponent component, out Vector3 topLeft, out Vector3 topRight, out Vector3 bottomRight, out Vector3 bottomLeft)
    {
        var transform = component.Transform;
        var width = component.Width;
        var height = component.Height;
        topLeft = transform.TransformPoint(Vector3.Zero);
        topRight = transform.TransformPoint(new Vector3(width, 0f));
        bottomRight = transform.TransformPoint(new Vector3(width, -height));
        bottomLeft = transform.TransformPoint(new Vector3(0f, -height));
    }

    private void Add(ref Bounds box, ref bool isEmpty, Vector3 a, Vector3 b, Vector3 c, Vector3 d)
    {
        ReadOnlySpan<Vector3> corners = [a, b, c, d];
        foreach (var corner in corners)
        {
            var local = Transform.InverseTransformPoint(corner);
            var point = local.SetY(-local.y);
            if (isEmpty)
                box = new Bounds(point, Vector3.Zero);
            else
                box.Encapsulate(point);
            isEmpty = false;
        }
    }
}
