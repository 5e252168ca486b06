using System.Linq;
using System.Text.Json;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>The mail feed that the server pushes. Its items are grouped by the channels in which they are shown.</summary>
public class MailModel : BaseModel<MailModel>
{
    public static readonly EventType MailReceived = EventManager.CreateEventType("MailReceived");

    private List<MailWrapper> all = [];

    /// <summary>Every reader of a channel calls this. The subscription is still made only once.</summary>
    public void Initialize() => SessionZl.GameworldServer.Subscribe(HandlerCode.MAILS_BROADCAST, OnNewMailReceived);

    public override void Clear()
    {
        base.Clear();
        all = [];
        SessionZl.GameworldServer.Unsubscribe(HandlerCode.MAILS_BROADCAST, OnNewMailReceived);
    }

    /// <summary>An item with several channels is the same object in each of them.</summary>
    public List<MailWrapper> GetMessages(string channel) => all.FindAll(item => item.Channels.Contains(channel));

    public List<MailWrapper> GetUnreadMessages(string channel) => GetMessages(channel).FindAll(item => !item.IsRead);

    /// <summary>Each push contains the whole feed. If it cannot be read, the previous feed is kept.</summary>
    private void OnNewMailReceived(int handlerCode, object? message)
    {
        try
        {
            if (message is not StringMessage { message: { } text } || JsonText.Read<List<Mail?>>(text) is not { } items)
                return;
            all = [.. items.OfType<Mail>().Select(item => new MailWrapper(item))];
        }
        catch (JsonException)
        {
            return;
        }
        Dispatch(MailReceived);
    }
}
