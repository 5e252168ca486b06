namespace Gloamcraft.Client;

/// <summary>A panel that batches its widgets into draw calls, clipped to a rectangle.</summary>
public partial class UIPanel : UIBasePanel
{
    /// <summary>The render queues of one step of depth.</summary>
    public const int MaxDrawCallsInPanel = 150;

    public static readonly EventType DepthChanged = EventManager.CreateEventType("Panel depth changed");

    private protected UIDrawCall.Clipping mActualClipping;
    private protected Vector4 mClipRange;
    [Authored] private protected Vector2 mClipSoftness;
    [Authored] private protected int mDepth;

    /// <summary>Orders panels against each other.</summary>
    [Shell] public int depth { get => mDepth; set => mDepth = value; }

    /// <summary>The clipping in force.</summary>
    [Shell] public virtual UIDrawCall.Clipping ActualClippingType { get => mActualClipping; set => mActualClipping = value; }

    /// <summary>Centre, width and height in the panel's units.</summary>
    [Shell] public virtual Vector4 ActualClippingSize { get => mClipRange; set => mClipRange = value; }
    public virtual Vector4 ClippingSize { get => ActualClippingSize; set => ActualClippingSize = value; }
    [Shell] public Vector2 ClippingSoftness { get => mClipSoftness; set => mClipSoftness = value; }

    [Shell] public bool IsVisible(Vector3 worldPosition) => true;
}
