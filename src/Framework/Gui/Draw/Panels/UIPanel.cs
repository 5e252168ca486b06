namespace Gloamcraft.Framework;

/// <summary>A panel that batches its widgets into draw calls, clipped to a rectangle.</summary>
public partial class UIPanel : UIBasePanel
{
    /// <summary>The render queues of one step of depth.</summary>
    public const int MaxDrawCallsInPanel = 150;

    public static readonly EventType DepthChanged = EventManager.CreateEventType("Panel depth changed");

    /// <summary>In drawing order.</summary>
    public readonly BetterList<UIDrawCall> GeneratedDrawCalls = new();

    private protected UIDrawCall.Clipping mActualClipping;
    private protected Vector4 mClipRange;
    [Authored] private protected Vector2 mClipSoftness;
    [Authored] private protected int mDepth;
    private Vector2 mMin, mMax;

    /// <summary>The highest depth whose render queues exist.</summary>
    public static int MaxDepth => (int)MathF.Ceiling((32768f - UIDrawCall.FirstRenderQueue) / MaxDrawCallsInPanel) - 1;

    /// <summary>Orders panels against each other.</summary>
    public int depth
    {
        get => mDepth;
        set
        {
            if (value == mDepth)
                return;
            mDepth = value;
            for (var i = 0; i < GeneratedDrawCalls.size; i++)
            {
                if (GeneratedDrawCalls.buffer![i] is var drawCall && drawCall.Alive())
                    drawCall.renderQueue = BaseRenderQueue + i;
            }
            Dispatch(DepthChanged);
        }
    }

    public int BaseRenderQueue => mDepth * MaxDrawCallsInPanel;
    public int MaxRenderQueue => BaseRenderQueue + MaxDrawCallsInPanel - 1;
    public bool DepthCanOverflow => mDepth > MaxDepth;
    public int drawCallCount => GeneratedDrawCalls.size;

    /// <summary>The clipping in force.</summary>
    public virtual UIDrawCall.Clipping ActualClippingType
    {
        get => mActualClipping;
        set
        {
            if (value == mActualClipping)
                return;
            mActualClipping = value;
            for (var i = 0; i < GeneratedDrawCalls.size; i++)
                GeneratedDrawCalls.buffer![i].UpdateClippingKeyword(value);
            // Without clipping the draw calls knew no rectangle.
            HandOutClipRange();
        }
    }

    /// <summary>Centre, width and height in the panel's units.</summary>
    public virtual Vector4 ActualClippingSize
    {
        get => mClipRange;
        set
        {
            if (value == mClipRange)
                return;
            mClipRange = value;
            HandOutClipRange();
        }
    }

    public virtual Vector4 ClippingSize { get => ActualClippingSize; set => ActualClippingSize = value; }

    /// <summary>Width of the soft edge.</summary>
    public Vector2 ClippingSoftness
    {
        get => mClipSoftness;
        set
        {
            if (value == mClipSoftness)
                return;
            mClipSoftness = value;
            for (var i = 0; i < GeneratedDrawCalls.size; i++)
                GeneratedDrawCalls.buffer![i].UpdateClipSoftness(value);
        }
    }

    /// <summary>Centre and half size, for the shaders.</summary>
    public Vector4 DrawCallClipping
    {
        get
        {
            if (ActualClippingType == UIDrawCall.Clipping.None)
                return Vector4.Zero;
            var half = HalfClippingSize;
            return new Vector4(mClipRange.x, mClipRange.y, half.x, half.y);
        }
    }

    /// <summary>A size of 0 stands for the screen's.</summary>
    private Vector2 HalfClippingSize => new(
        (mClipRange.z == 0f ? DisplayChangeMonitor.ScreenWidth : mClipRange.z) / 2f,
        (mClipRange.w == 0f ? DisplayChangeMonitor.ScreenHeight : mClipRange.w) / 2f);

    /// <summary>Whether the clipping leaves the point visible; its border counts.</summary>
    public bool IsVisible(Vector3 worldPosition)
    {
        if (ActualClippingType == UIDrawCall.Clipping.None)
            return true;
        var (centre, half) = (new Vector2(mClipRange.x, mClipRange.y), HalfClippingSize);
        (mMin, mMax) = (centre - half, centre + half);
        var local = Transform.WorldToLocal.Point(worldPosition);
        return local.x >= mMin.x && local.y >= mMin.y && local.x <= mMax.x && local.y <= mMax.y;
    }

    private void HandOutClipRange()
    {
        if (GeneratedDrawCalls.size == 0)
            return;
        var range = DrawCallClipping;
        for (var i = 0; i < GeneratedDrawCalls.size; i++)
            GeneratedDrawCalls.buffer![i].UpdateClipRange(range);
    }
}
