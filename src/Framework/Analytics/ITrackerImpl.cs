namespace Gloamcraft.Framework;

/// <summary>Takes the trackers' events.</summary>
public interface ITrackerImpl
{
    /// <summary>The list is only lent for the call.</summary>
    void Track(int eventId, int eventType, List<EventParam> parameters);

    void Track(int eventId, int eventType, byte[]? payload);
}
