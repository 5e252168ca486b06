namespace Gloamcraft.Framework;

/// <summary>A panel that groups its widgets into draw calls and clips them to a rectangle.</summary>
public partial class UIPanel : UIBasePanel
{
    /// <summary>The number of render queues for each value of the depth.</summary>
    public const int MaxDrawCallsInPanel = 150;

    public static readonly EventType DepthChanged = EventManager.CreateEventType("Panel depth changed");

    /// <summary>Sorted by drawing order.</summary>
    public readonly BetterList<UIDrawCall> GeneratedDrawCalls = new();

    private protected UIDrawCall.Clipping mActualClipping;
    private protected Vector4 mClipRange;
    [Authored] private protected Vector2 mClipSoftness;
    [Authored] private protected int mDepth;
    private Vector2 mMin, mMax;

    /// <summary>The highest depth that has valid render queues.</summary>
    public static int MaxDepth => (int)MathF.Ceiling((32768f - UIDrawCall.FirstRenderQueue) / MaxDrawCallsInPanel) - 1;

    /// <summary>Determines the order of panels.</summary>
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

    /// <summary>The clipping mode that is used for drawing.</summary>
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
            // Draw calls don't get the clipping area while there is no clipping.
            UpdateClipRanges();
        }
    }

    /// <summary>The centre, width and height of the clipping area in the panel's units.</summary>
    public virtual Vector4 ActualClippingSize
    {
        get => mClipRange;
        set
        {
            if (value == mClipRange)
                return;
            mClipRange = value;
            UpdateClipRanges();
        }
    }

    public virtual Vector4 ClippingSize { get => ActualClippingSize; set => ActualClippingSize = value; }

    /// <summary>The width of the area's soft edge.</summary>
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

    /// <summary>The centre and half the size of the clipping area, as the shaders need them.</summary>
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

    /// <summary>A size of 0 means the size of the screen.</summary>
    private Vector2 HalfClippingSize => new(
        (mClipRange.z == 0f ? DisplayChangeMonitor.ScreenWidth : mClipRange.z) / 2f,
        (mClipRange.w == 0f ? DisplayChangeMonitor.ScreenHeight : mClipRange.w) / 2f);

    /// <summary>Returns whether the point is inside the clipping area or on its edge.</summary>
    public bool IsVisible(Vector3 worldPosition)
    {
        if (ActualClippingType == UIDrawCall.Clipping.None)
            return true;
        var centre = new Vector2(mClipRange.x, mClipRange.y);
        var half = HalfClippingSize;
        mMin = centre - half;
        mMax = centre + half;
        var local = Transform.WorldToLocal.Point(worldPosition);
        return local.x >= mMin.x && local.y >= mMin.y && local.x <= mMax.x && local.y <= mMax.y;
    }

    private void UpdateClipRanges()
    {
        if (GeneratedDrawCalls.size == 0)
            return;
        var range = DrawCallClipping;
        for (var i = 0; i < GeneratedDrawCalls.size; i++)
            GeneratedDrawCalls.buffer![i].UpdateClipRange(range);
    }
}
