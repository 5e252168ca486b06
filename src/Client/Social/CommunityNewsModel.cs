namespace Gloamcraft.Client;

/// <summary>News of the community.</summary>
[Shell]
public partial class CommunityNewsModel : BaseWizardModel<CommunityNewsModel>
{
    public static readonly EventType NewsUpdated = EventManager.CreateEventType();
    public static readonly EventType NewsStatusChanged = EventManager.CreateEventType();
    [Shell] public int NumOfUnreadMsgs => 0;
    [Shell] public List<MailWrapper>? CommunityVideos => null;
    [Shell] public void MarkAsRead(MailWrapper mail, bool ignoreFresh) => mail.SetStatusRead(ignoreFresh);
    [Shell] public void MarkAsComplete(MailWrapper mail) => mail.SetStatusComplete();
}
