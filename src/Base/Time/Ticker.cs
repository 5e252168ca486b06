namespace Gloamcraft.Base;

/// <summary>Raises an event for each full second of real time. It is used for countdowns on the screen.</summary>
public class Ticker : GenericSingletonEventDispatcher<Ticker>
{
    public static readonly EventType TickEvent = EventManager.CreateEventType();

    /// <summary>Reused for all ticks, so that no memory is allocated.</summary>
    private TickEventArgs? tick;

    private float lastSample = Now;

    protected Ticker() => NEngineEvents.Update += Update;

    private static float Now => (float)EngineAccess.RealTimeSinceStartup();

    private void Update()
    {
        if (!NApplication.IsPlaying)
            return;
        var now = Now;
        var elapsed = now - lastSample;
        if (elapsed < 1f)
            return;
        tick ??= new TickEventArgs(this, 0, false, false);
        tick.ElapsedTicks = (int)elapsed;
        Dispatch(TickEvent, tick);
        lastSample = now;
    }
}

public class TickEventArgs(IEventDispatcher? target, int elapsedTicks, bool bubbles, bool cancelable)
    : EventArgs(target, bubbles, cancelable)
{
    /// <summary>The number of full seconds since the previous tick.</summary>
    public int ElapsedTicks { get; set; } = elapsedTicks;
}
