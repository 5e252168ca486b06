namespace Gloamcraft.Framework;

/// <summary>Receives the events of the trackers.</summary>
public interface ITrackerImpl
{
    /// <summary>The list is reused after the call, so implementations must copy what they keep.</summary>
    void Track(int eventId, int eventType, List<EventParam> parameters);

    void Track(int eventId, int eventType, byte[]? payload);
}
