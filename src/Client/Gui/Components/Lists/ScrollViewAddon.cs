/*
 * Translates between the place of the content and the positions of the scroll bars. When the
 * content moves, OnContentMoved writes the bars; when a bar moves, its handler sets a relative
 * position, which Scroll turns into a content movement. Either direction removes the opposite
 * listener while it writes and adds it again afterwards, since the two would otherwise call each
 * other. RecalculateContentBounds does the same for new content sizes and also decides whether the
 * bars are visible. The bars and the holder are looked up among the group's direct children at
 * first use, unless they were set before.
 */
using System.Linq;

namespace Gloamcraft.Client;

/// <summary>
/// Keeps a scrolling viewport and up to two scroll bars, children of the same group, in step both ways. A bar whose handle
/// would fill its track is hidden.
/// </summary>
public class ScrollViewAddon : Addon<NGroup>
{
    /// <summary>
    /// Pulling the content out of place by a whole viewport takes this share off the handle, so at
    /// 0.5 it is half as long.
    /// </summary>
    private const float ReduceSliderSizeOnOverdragFactor = 0.5f;
    private const float MinimumSliderSize = 0.1f;

    /// <summary>
    /// IsAssigned separates "not searched yet" from "searched and found nothing", so a missing bar
    /// is not searched for at every access.
    /// </summary>
    private NLazy<NScrollBar?> horizontalBar;
    private NLazy<NScrollBar?> verticalBar;
    private NLazy<NDraggableContentHolder?> draggableContentHolder;
    [Authored] private float scrollBarVisibilityLimit = 1f;

    public NScrollBar? HorizontalBar
    {
        get
        {
            if (!horizontalBar.IsAssigned)
                horizontalBar = FindBar(BarOrientation.Horizontal, "ScrollViewAddon must have only one horizontal ScrollBar");
            return horizontalBar.Value.OrNull();
        }
        set
        {
            // Must come before the assignment, because the property still returns the old bar
            // here. RecalculateContentBounds then subscribes to the new one.
            HorizontalBar?.Unsubscribe(NBaseBar.BarPositionChanged, OnHorizontalBarMoved);
            horizontalBar = value;
            RecalculateContentBounds();
        }
    }

    public NScrollBar? VerticalBar
    {
        get
        {
            if (!verticalBar.IsAssigned)
                verticalBar = FindBar(BarOrientation.Vertical, "ScrollViewAddon must have only one vertical ScrollBar");
            return verticalBar.Value.OrNull();
        }
        set
        {
            VerticalBar?.Unsubscribe(NBaseBar.BarPositionChanged, OnVerticalBarMoved);
            verticalBar = value;
            RecalculateContentBounds();
        }
    }

    public NDraggableContentHolder? DraggableContentHolder
    {
        get
        {
            if (!draggableContentHolder.IsAssigned)
                draggableContentHolder = Only(
                    MyComponent.NTransform.GetDirectChildrenOfType<NDraggableContentHolder>(),
                    "ScrollViewAddon must have only one NDraggableContentHolder");
            return draggableContentHolder.Value.OrNull();
        }
        set
        {
            if (ReferenceEquals(value, DraggableContentHolder))
                return;
            // Works on the old holder through the property, so it has to run before the field
            // changes.
            Unsubscribe();
            draggableContentHolder = value;
            Subscribe();
        }
    }

    /// <summary>A bar is hidden when its handle reaches this share of the track.</summary>
    public float ScrollBarVisibilityLimit { get => scrollBarVisibilityLimit; set => scrollBarVisibilityLimit = value; }

    /// <summary>0 at the start, 1 at the end.</summary>
    public virtual float RelativeHorizontalPosition
    {
        // With content 1000 wide, a holder 400 wide and Min.x at -300, 600 units are hidden and
        // the result is 300 / 600 = 0.5.
        get => DraggableContentHolder is { } holder
            ? Relative(holder.ContentBounds.Min.x, holder.ContentBounds.Size.x - holder.Width)
            : 0f;
        set
        {
            // The whole way is negative, here 400 - 1000 = -600, because moving to the end shifts
            // the content backwards.
            if (DraggableContentHolder is { } holder)
                Scroll(holder, new Vector3(holder.Width - holder.ContentBounds.Size.x, 0f), value, RelativeHorizontalPosition);
        }
    }

    /// <inheritdoc cref="RelativeHorizontalPosition"/>
    public virtual float RelativeVerticalPosition
    {
        get => DraggableContentHolder is { } holder
            ? Relative(holder.ContentBounds.Min.y, holder.ContentBounds.Size.y - holder.Height)
            : 0f;
        set
        {
            if (DraggableContentHolder is { } holder)
                Scroll(holder, new Vector3(0f, holder.Height - holder.ContentBounds.Size.y), value, RelativeVerticalPosition);
        }
    }

    public virtual void RecalculateContentBounds()
    {
        if (HorizontalBar is { } horizontal)
        {
            // Writing the position would otherwise be taken for a move of the bar and scroll the
            // content.
            horizontal.Unsubscribe(NBaseBar.BarPositionChanged, OnHorizontalBarMoved);
            horizontal.Position = RelativeHorizontalPosition;
            CalculateHorizontalSliderSize();
            // With the limit at 1, content that fits gives a handle of 1 and hides the bar.
            horizontal.VisibleAndEnabled = !MathUtil.GreaterOrApproximatelyEqual(horizontal.SliderSize, scrollBarVisibilityLimit);
            SafeSubscribe(horizontal, NBaseBar.BarPositionChanged, OnHorizontalBarMoved);
        }

        if (VerticalBar is { } vertical)
        {
            vertical.Unsubscribe(NBaseBar.BarPositionChanged, OnVerticalBarMoved);
            vertical.Position = RelativeVerticalPosition;
            CalculateVerticalSliderSize();
            vertical.VisibleAndEnabled = !MathUtil.GreaterOrApproximatelyEqual(vertical.SliderSize, scrollBarVisibilityLimit);
            SafeSubscribe(vertical, NBaseBar.BarPositionChanged, OnVerticalBarMoved);
        }
    }

    protected override void EngineStart()
    {
        base.EngineStart();
        Subscribe();
    }

    /// <summary>The bars leave the wheel to the content.</summary>
    protected virtual void Subscribe()
    {
        if (DraggableContentHolder is { } holder)
        {
            SafeSubscribe(holder, NDraggableContentHolder.OnDraggableContentMoved, OnContentMoved);
            SafeSubscribe(holder, NDraggableContentHolder.OnContentBoundsChanged, RecalculateContentBounds);
        }

        if (VerticalBar is { } vertical)
        {
            // The bar itself must not react to the wheel. The event is passed to the holder, and
            // the bar follows when the content moves.
            vertical.ScrollIncrement = 0f;
            SafeSubscribe(vertical, MouseEvents.OnScroll, ForwardScroll);
        }

        if (HorizontalBar is { } horizontal)
            horizontal.ScrollIncrement = 0f;
        // Also needed for the subscriptions, as the listeners for bar movement are added there.
        RecalculateContentBounds();
    }

    protected virtual void Unsubscribe()
    {
        HorizontalBar?.Unsubscribe(NBaseBar.BarPositionChanged, OnHorizontalBarMoved);
        VerticalBar?.Unsubscribe(NBaseBar.BarPositionChanged, OnVerticalBarMoved);
        DraggableContentHolder?.Unsubscribe(NDraggableContentHolder.OnDraggableContentMoved, OnContentMoved);
        DraggableContentHolder?.Unsubscribe(NDraggableContentHolder.OnContentBoundsChanged, RecalculateContentBounds);
    }

    protected virtual void CalculateVerticalSliderSize()
    {
        if (DraggableContentHolder is { } holder && VerticalBar is { } bar)
            bar.SliderSize = SliderSize(holder.Height, holder.ContentBounds.Size.y, holder.ContentBounds.Min.y);
    }

    protected virtual void CalculateHorizontalSliderSize()
    {
        if (DraggableContentHolder is { } holder && HorizontalBar is { } bar)
            bar.SliderSize = SliderSize(holder.Width, holder.ContentBounds.Size.x, holder.ContentBounds.Min.x);
    }

    private static T? Only<T>(List<T> found, string message)
        where T : class =>
        found.Count > 1 ? throw new InvalidOperationException(message) : found.FirstOrDefault();

    /// <summary>
    /// With nothing hidden there is no distance to divide by, and the position counts as the start.
    /// </summary>
    private static float Relative(float start, float hidden) =>
        MathUtil.Approximately(hidden, 0f) ? 0f : Scalar.Clamp01(-start / hidden);

    /// <summary>The handle shrinks while content is pulled out of place.</summary>
    private static float SliderSize(float view, float content, float start)
    {
        // Empty content fills the track, which also avoids a division by zero.
        if (content <= 0f)
            return 1f;
        var size = Scalar.Clamp01(view / content);
        // Keeps the handle large enough to grab with a mouse: a view of 400 over 8000 gives 0.05,
        // raised to 0.1. Touch devices keep 0.05.
        if (!InputEventManager.IsTouchInputDevice)
            size = MathF.Max(size, MinimumSliderSize);
        if (view <= 0f || content <= view)
            return size;
        // A positive start means a gap before the content; otherwise the gap after its end counts.
        // With view 400 and content 1000, a start of 100 or of -700 both give 100, and the handle
        // shrinks from 0.4 to 0.4 - 0.4 * 100 / 400 * 0.5 = 0.35.
        var overdrag = start > 0f ? start : MathF.Max(-start - (content - view), 0f);
        return size - size * overdrag / view * ReduceSliderSizeOnOverdragFactor;
    }

    /// <summary>
    /// Filtered by orientation before counting, so one bar of either kind is allowed.
    /// </summary>
    private NScrollBar? FindBar(BarOrientation orientation, string message) =>
        Only(MyComponent.NTransform.GetDirectChildrenOfType<NScrollBar>().FindAll(bar => bar.Orientation == orientation), message);

    /// <summary>The move must not come back to the bars.</summary>
    private void Scroll(NDraggableContentHolder holder, Vector3 wholeWay, float position, float current)
    {
        // Going from 0.25 to 0.75 over a whole way of -600 moves the content by -300. A position
        // outside 0 to 1 ends at the nearer edge.
        var difference = Scalar.Clamp01(position) - current;
        if (Scalar.Approximately(difference, 0f))
            return;
        holder.Unsubscribe(NDraggableContentHolder.OnDraggableContentMoved, OnContentMoved);
        holder.MoveContent(wholeWay * difference, NDraggableContentHolder.ContentMovementReason.NotUserInput);
        SafeSubscribe(holder, NDraggableContentHolder.OnDraggableContentMoved, OnContentMoved);
    }

    private void OnContentMoved(EventArgs args)
    {
        // The event can arrive from another holder inside the content, whose movement says nothing
        // about these bars.
        if (!ReferenceEquals(args.OriginalTarget, DraggableContentHolder))
            return;
        if (HorizontalBar is { } horizontal)
        {
            horizontal.Unsubscribe(NBaseBar.BarPositionChanged, OnHorizontalBarMoved);
            horizontal.Position = RelativeHorizontalPosition;
            CalculateHorizontalSliderSize();
            SafeSubscribe(horizontal, NBaseBar.BarPositionChanged, OnHorizontalBarMoved);
        }

        if (VerticalBar is { } vertical)
        {
            vertical.Unsubscribe(NBaseBar.BarPositionChanged, OnVerticalBarMoved);
            vertical.Position = RelativeVerticalPosition;
            CalculateVerticalSliderSize();
            SafeSubscribe(vertical, NBaseBar.BarPositionChanged, OnVerticalBarMoved);
        }
    }

    /// <summary>
    /// The bar can't be missing here, as the call comes from its own event.
    /// </summary>
    private void OnHorizontalBarMoved() => RelativeHorizontalPosition = HorizontalBar!.Position;

    private void OnVerticalBarMoved() => RelativeVerticalPosition = VerticalBar!.Position;

    private void ForwardScroll(EventArgs args) => DraggableContentHolder?.Dispatch(MouseEvents.OnScroll, args);
}
