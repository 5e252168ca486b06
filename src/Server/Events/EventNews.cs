using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Adds a post about the current event at the top of the news.</summary>
[StoredAs("EventNews")]
internal sealed class EventNews : Feature, IListener<MailGathered>
{
    /// <summary>
    /// The post's id is this number plus the day on which the event begins. The ids of written posts are lower.
    /// </summary>
    private const int FirstId = 1_000_000;

    /// <summary>A cached post. It depends on the date alone, so it stays valid when a transaction is rolled back.</summary>
    private Mail? post;

    public void Handle(MailGathered gathered)
    {
        var transaction = gathered.Player.Transaction;
        var id = FirstId + (int)(EventCalendar.StartAt(transaction.Now) / UnixTime.Day);
        if (post?.id != id)
            post = EventCalendar.At(transaction.Now, transaction.Mechanics) is { } running ? Write(id, running) : null;
        if (post != null)
            gathered.Items.Insert(0, post);
    }

    private static Mail Write(int id, Protocol.LiveEventSettings running) => new()
    {
        id = id,
        type = Mail.TypeMessage,
        channels = [Mail.ChannelCommunityNews],
        tags = [Mail.TagNewContent],
        titleText = "live_event_title_" + running.eventName,
        messageText = "live_event_description_" + running.eventName,
        imagePath = $"News/{running.eventSkin}.jpg",
    };
}
