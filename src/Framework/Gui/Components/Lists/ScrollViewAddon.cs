using System.Linq;

namespace Gloamcraft.Framework;

/// <summary>
/// Synchronises a scrollable viewport with up to two scroll bars in the same group. A bar is hidden when its handle would fill
/// the whole track.
/// </summary>
public class ScrollViewAddon : Addon<NGroup>
{
    private const float ReduceSliderSizeOnOverdragFactor = 0.5f;
    private const float MinimumSliderSize = 0.1f;

    private NLazy<NScrollBar?> horizontalBar;
    private NLazy<NScrollBar?> verticalBar;
    private NLazy<NDraggableContentHolder?> draggableContentHolder;
    [Authored] private float scrollBarVisibilityLimit = 1f;

    /// <summary>Prevents the change of one side from being reported back to it by the other side.</summary>
    private bool isSyncing;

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
            HorizontalBar?.Unsubscribe(NBaseBar.BarPositionChanged, OnHorizontalBarMoved);
            horizontalBar = value;
            if (value.Alive())
                SafeSubscribe(value, NBaseBar.BarPositionChanged, OnHorizontalBarMoved);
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
            if (value.Alive())
                SafeSubscribe(value, NBaseBar.BarPositionChanged, OnVerticalBarMoved);
            RecalculateContentBounds();
        }
    }

    public NDraggableContentHolder? DraggableContentHolder
    {
        get
        {
            if (!draggableContentHolder.IsAssigned)
            {
                draggableContentHolder = Only(
                    MyComponent.NTransform.GetDirectChildrenOfType<NDraggableContentHolder>(),
                    "ScrollViewAddon must have only one NDraggableContentHolder");
            }
            return draggableContentHolder.Value.OrNull();
        }
        set
        {
            if (ReferenceEquals(value, DraggableContentHolder))
                return;
            Unsubscribe();
            draggableContentHolder = value;
            Subscribe();
        }
    }

    /// <summary>The length of the handle, as a fraction of the track, from which on the scroll bar is hidden.</summary>
    public float ScrollBarVisibilityLimit { get => scrollBarVisibilityLimit; set => scrollBarVisibilityLimit = value; }

    /// <summary>The scroll position from 0 at the start to 1 at the end.</summary>
    public virtual float RelativeHorizontalPosition
    {
        get => DraggableContentHolder is { } holder
            ? Relative(holder.ContentBounds.Min.x, holder.ContentBounds.Size.x - holder.Width)
            : 0f;
        set
        {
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
        ShowPositions();
        HideIfNotNeeded(HorizontalBar);
        HideIfNotNeeded(VerticalBar);
    }

    protected override void EngineStart()
    {
        base.EngineStart();
        Subscribe();
    }

    /// <summary>Subscribes to the viewport and the scroll bars. The mouse wheel is handled by the viewport alone.</summary>
    protected virtual void Subscribe()
    {
        if (DraggableContentHolder is { } holder)
        {
            SafeSubscribe(holder, NDraggableContentHolder.OnDraggableContentMoved, OnContentMoved);
            SafeSubscribe(holder, NDraggableContentHolder.OnContentBoundsChanged, RecalculateContentBounds);
        }

        if (VerticalBar is { } vertical)
        {
            vertical.ScrollIncrement = 0f;
            SafeSubscribe(vertical, MouseEvents.OnScroll, ForwardScroll);
            SafeSubscribe(vertical, NBaseBar.BarPositionChanged, OnVerticalBarMoved);
        }

        if (HorizontalBar is { } horizontal)
        {
            horizontal.ScrollIncrement = 0f;
            SafeSubscribe(horizontal, NBaseBar.BarPositionChanged, OnHorizontalBarMoved);
        }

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

    private static float Relative(float start, float hidden) =>
        MathUtil.Approximately(hidden, 0f) ? 0f : Scalar.Clamp01(-start / hidden);

    /// <summary>Returns the length of the handle, which becomes shorter while the content is dragged out of its bounds.</summary>
    private static float SliderSize(float view, float content, float start)
    {
        if (content <= 0f)
            return 1f;
        var size = Scalar.Clamp01(view / content);
        if (!InputEventManager.IsTouchInputDevice)
            size = MathF.Max(size, MinimumSliderSize);
        if (view <= 0f || content <= view)
            return size;
        var overdrag = start > 0f ? start : MathF.Max(-start - (content - view), 0f);
        return size - size * overdrag / view * ReduceSliderSizeOnOverdragFactor;
    }

    private NScrollBar? FindBar(BarOrientation orientation, string message) =>
        Only(MyComponent.NTransform.GetDirectChildrenOfType<NScrollBar>().FindAll(bar =>
            bar.Orientation == orientation), message);

    private void Scroll(NDraggableContentHolder holder, Vector3 wholeWay, float position, float current)
    {
        var difference = Scalar.Clamp01(position) - current;
        if (Scalar.Approximately(difference, 0f))
            return;
        var wasSyncing = isSyncing;
        isSyncing = true;
        try
        {
            holder.MoveContent(wholeWay * difference, NDraggableContentHolder.ContentMovementReason.NotUserInput);
        }
        finally
        {
            isSyncing = wasSyncing;
        }
    }

    private void OnContentMoved(EventArgs args)
    {
        if (!isSyncing && ReferenceEquals(args.OriginalTarget, DraggableContentHolder))
            ShowPositions();
    }

    private void ShowPositions()
    {
        var wasSyncing = isSyncing;
        isSyncing = true;
        try
        {
            if (HorizontalBar is { } horizontal)
                horizontal.Position = RelativeHorizontalPosition;
            CalculateHorizontalSliderSize();
            if (VerticalBar is { } vertical)
                vertical.Position = RelativeVerticalPosition;
            CalculateVerticalSliderSize();
        }
        finally
        {
            isSyncing = wasSyncing;
        }
    }

    private void HideIfNotNeeded(NScrollBar? bar)
    {
        if (bar != null)
            bar.VisibleAndEnabled = !MathUtil.GreaterOrApproximatelyEqual(bar.SliderSize, scrollBarVisibilityLimit);
    }

    private void OnHorizontalBarMoved()
    {
        if (!isSyncing)
            RelativeHorizontalPosition = HorizontalBar!.Position;
    }

    private void OnVerticalBarMoved()
    {
        if (!isSyncing)
            RelativeVerticalPosition = VerticalBar!.Position;
    }

    private void ForwardScroll(EventArgs args) => DraggableContentHolder?.Dispatch(MouseEvents.OnScroll, args);
}
