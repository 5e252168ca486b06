namespace Gloamcraft.Framework;

/// <summary>Detects gestures with two fingers. During such a gesture there are no pointer events.</summary>
public class MultiTouchEventManager : GenericSceneSingleton<MultiTouchEventManager>
{
    /// <summary>The distance from which on a finger counts as moved.</summary>
    public static Dimension DragThreshold = new(0f, 0.5f);

    public static readonly EventType Pinch = EventManager.CreateEventType();
    public static readonly EventType PinchStarted = EventManager.CreateEventType();
    public static readonly EventType PinchEnded = EventManager.CreateEventType();

    private const float SmallestChange = 0.0001f;

    private readonly Dictionary<int, Touch> fingerIdToPosition = [];

    public bool IsInMultitouchMode { get; set; }

    protected override void EngineUpdate()
    {
        var touches = Platform.Input.Touches;
        if (touches.Count == 2 && AreKnown(touches) && (IsInMultitouchMode || HasMoved(touches[0]) || HasMoved(touches[1])))
            Move(touches[0], touches[1]);
        else if (IsInMultitouchMode && touches.Count <= 1)
            End(touches.Count);
        fingerIdToPosition.Clear();
        for (var i = 0; i < touches.Count; i++)
            fingerIdToPosition[touches[i].FingerId] = touches[i];
    }

    private bool AreKnown(IReadOnlyList<Touch> touches) =>
        fingerIdToPosition.ContainsKey(touches[0].FingerId) && fingerIdToPosition.ContainsKey(touches[1].FingerId);

    private bool HasMoved(Touch touch) =>
        (touch.Position - fingerIdToPosition[touch.FingerId].Position).Length > DragThreshold.ActualValue;

    private void Move(Touch first, Touch second)
    {
        var before = (fingerIdToPosition[first.FingerId].Position - fingerIdToPosition[second.FingerId].Position).Length;
        var change = (first.Position - second.Position).Length - before;
        if (!IsInMultitouchMode)
        {
            IsInMultitouchMode = true;
            InputEventManager.Instance.SendFakeMouseUpEvent();
            Dispatch(PinchStarted, new EventArgs(this, true, true));
        }
        if (MathF.Abs(change) <= SmallestChange)
            return;
        var middle = (first.Position + second.Position) / 2f;
        Dispatch(Pinch, new PinchEventArgs(this, change, new Vector2(middle.x, Screen.Height - middle.y)));
    }

    /// <summary>Ends the gesture. If one finger remains, a new gesture begins for it, without a component.</summary>
    private void End(int fingersLeft)
    {
        IsInMultitouchMode = false;
        Dispatch(PinchEnded, new EventArgs(this, true, true));
        if (fingersLeft == 1)
            InputEventManager.Instance.SendFakeMouseDownEvent();
    }

    public class PinchEventArgs(IEventDispatcher? target, float delta, Vector2 pinchCenter) : EventArgs(target, false, false)
    {
        /// <summary>The change of the distance between the fingers, in pixels.</summary>
        public float Delta { get; set; } = delta;

        /// <summary>Measured from the top left corner.</summary>
        public Vector2 PinchCenter { get; set; } = pinchCenter;
    }
}
