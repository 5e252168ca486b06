using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>The post on the running event, at the head of the news.</summary>
internal sealed class EventNews : Feature, IListener<MailGathered>
{
    /// <summary>With the day on which an event begins, this gives its post an id above those of the written ones.</summary>
    private const int FirstId = 1_000_000;

    /// <summary>It follows from the date alone, so no refusal has to undo it.</summary>
    private Mail? post;

    public void Hear(MailGathered gathered)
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
