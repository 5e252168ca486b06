using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>The player's inbox.</summary>
public class UserMessagesModel : BaseWizardModel<UserMessagesModel>
{
    public static readonly EventType MailReceived = EventManager.CreateEventType();
    public static readonly EventType ReadAllMails = EventManager.CreateEventType();

    public List<MailWrapper> UserMessages { get; private set; } = [];
    public int NumOfUnreadMsgs => UserMessages.Count(mail => mail.IsNew);

    public override void Initialize(WizardLoginResponse response)
    {
        MailModel.Instance.Initialize();
        MailModel.Instance.Subscribe(MailModel.MailReceived, OnNewMailReceived);
        UserMessages = [];
    }

    public override void Unsubscribe() => MailModel.Instance.Unsubscribe(MailModel.MailReceived, OnNewMailReceived);

    /// <summary>The next player must not see this player's messages.</summary>
    public override void Clear()
    {
        base.Clear();
        MailModel.Instance.Clear();
        UserMessages = [];
    }

    public void MarkAllAsRead(bool ignoreFresh)
    {
        UserMessages.ForEach(mail => mail.SetStatusRead(ignoreFresh));
        Dispatch(ReadAllMails);
    }

    private void OnNewMailReceived()
    {
        UserMessages = MailModel.Instance.GetMessages(Mail.ChannelInbox);
        Dispatch(MailReceived);
    }
}
