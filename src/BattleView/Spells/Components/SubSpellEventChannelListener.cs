namespace Gloamcraft.BattleView;

public enum EventChannel
{
    None = -1,
    Channel0,
    Channel1,
    Channel2,
    Channel3,
    Channel4,
    Channel5,
    Channel6,
    Channel7,
}

/// <summary>Reacts when an animation clip of its template raises an event on its channel.</summary>
public abstract class SubSpellEventChannelListener : SubSpellViewBase
{
    [Authored] private EventChannel listeningChannel = EventChannel.None;

    /// <summary>Called by events in animation clips.</summary>
    public void EventFiredOnChannel(int channel)
    {
        if (channel == (int)listeningChannel)
            EventReceivedOnChannel();
    }

    protected abstract void EventReceivedOnChannel();
}
