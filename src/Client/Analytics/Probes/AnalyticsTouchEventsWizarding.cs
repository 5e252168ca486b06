namespace Gloamcraft.Client;

/// <summary>Reports every touch that begins or ends while its scene is loaded.</summary>
public sealed class AnalyticsTouchEventsWizarding : SceneBehaviourProxyEventDispatcher
{
    /// <summary>Its arguments are <see cref="TouchEventArgs"/>.</summary>
    public static readonly EventType TouchEvent = EventManager.CreateEventType("Touch Event");

    private readonly HashSet<int> activeTouches = [];

    protected override void EngineUpdate()
    {
        for (var i = 0; i < Input.Touches.Count; i++)
        {
            var touch = Input.Touches[i];
            var hasLifted = touch.Phase is TouchPhase.Ended or TouchPhase.Canceled;
            if (hasLifted ? activeTouches.Remove(touch.FingerId) : activeTouches.Add(touch.FingerId))
                Report(touch, hasLifted ? TouchPhase.Ended : TouchPhase.Began);
        }
    }

    private void Report(Touch touch, TouchPhase phase)
    {
        var place = new Vector2(touch.Position.x / Screen.Width, touch.Position.y / Screen.Height);
        var data = new TouchData(touch.FingerId, phase, TimeUtils.ToEpochTimestamp(NTime.UtcNow) / 1000, place);
        AnalyticsZlTracker.Touch(data);
        Dispatch(TouchEvent, new TouchEventArgs(this, data));
    }

    public sealed class TouchEventArgs(IEventDispatcher target, TouchData data) : EventArgs(target, true, true)
    {
        public TouchData Data => data;
    }
}
