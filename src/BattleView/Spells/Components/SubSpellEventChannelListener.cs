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

/// <summary>Acts when a clip of its template names its channel.</summary>
public abstract class SubSpellEventChannelListener : SubSpellViewBase
{
    [Authored] private EventChannel listeningChannel = EventChannel.None;

    /// <summary>Called by the events of clips.</summary>
    public void EventFiredOnChannel(int channel)
    {
        if (channel == (int)listeningChannel)
            EventReceivedOnChannel();
    }

    protected abstract void EventReceivedOnChannel();
}
