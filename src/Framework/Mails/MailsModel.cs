using System.Globalization;
using System.Linq;
using System.Text.Json;
using Gloamcraft.Protocol;

namespace Gloamcraft.Framework;

/// <summary>
/// Receives mails from the server and groups them by the places where they are shown. It is meant for games without their own
/// feed, which must start it at each login.
/// </summary>
public sealed partial class MailsModel : BaseModel<MailsModel>
{
    public static readonly EventType OnMailsReceived = EventManager.CreateEventType();

    private List<Mail> mails = [];

    private static Session World => Session.Instance[ServerType.Gameworld];

    public void Initialize() => World.Subscribe(HandlerCode.MAILS_BROADCAST, OnBroadcast);

    public override void Clear()
    {
        base.Clear();
        mails = [];
    }

    /// <summary>A mail with several places is the same object for each of them.</summary>
    public List<Mail> GetMailsFor(string visibility) => mails.FindAll(mail => mail.Visibility.Contains(visibility));

    public void MarkAsRead(Mail mail)
    {
        if (!mail.IsRead)
            Mark(mail, Protocol.Mail.StatusRead, HandlerCode.MAIL_MARK_AS_READ);
    }

    public void MarkAsComplete(Mail mail)
    {
        if (!mail.IsCompleted)
            Mark(mail, Protocol.Mail.StatusCompleted, HandlerCode.MAIL_MARK_AS_COMPLETED);
    }

    private static void Mark(Mail mail, string status, int handlerCode)
    {
        mail.status = status;
        World.Send(handlerCode, new StringMessage { message = mail.id.ToString(CultureInfo.InvariantCulture) });
    }

    /// <summary>Replaces all mails by those of the message. If it can't be read, the old mails are kept.</summary>
    private void OnBroadcast(int handlerCode, object? message)
    {
        try
        {
            mails = [.. (JsonText.Read<List<Mail?>>((message as StringMessage)?.message ?? "") ?? []).OfType<Mail>()];
        }
        catch (JsonException error)
        {
            EngineLog.Error("The mails cannot be read: " + error.Message);
            return;
        }
        Dispatch(OnMailsReceived);
    }
}
