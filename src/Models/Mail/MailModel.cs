using System.Linq;
using System.Text.Json;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>The feed that the server pushes, by the channels in which its items are shown.</summary>
public class MailModel : BaseModel<MailModel>
{
    public static readonly EventType MailReceived = EventManager.CreateEventType("MailReceived");

    private List<MailWrapper> all = [];

    /// <summary>Each reader of a channel calls it; a push is handled once.</summary>
    public void Initialize() => SessionZl.GameworldServer.Subscribe(HandlerCode.MAILS_BROADCAST, OnNewMailReceived);

    public override void Clear()
    {
        base.Clear();
        all = [];
        SessionZl.GameworldServer.Unsubscribe(HandlerCode.MAILS_BROADCAST, OnNewMailReceived);
    }

    /// <summary>An item of several channels is the same object in each.</summary>
    public List<MailWrapper> GetMessages(string channel) => all.FindAll(item => item.Channels.Contains(channel));

    public List<MailWrapper> GetUnreadMessages(string channel) => GetMessages(channel).FindAll(item => !item.IsRead);

    /// <summary>Each push is the whole feed. One that cannot be read leaves the last in place.</summary>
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
