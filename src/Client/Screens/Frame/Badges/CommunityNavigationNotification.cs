/*
 * Feeds the news badge with a red count of unread messages, which stays empty until all tutorial
 * battles are finished. Both news events make the badges read it again.
 */
namespace Gloamcraft.Client;

/// <summary>Counts the unread news.</summary>
public sealed class CommunityNavigationNotification : GameNotificationWrapper
{
    public override NotificationData Data() => TutorialsModel.Instance.AreAllTutorialBattlesFinished
        ? NotificationData.GetRed(CommunityNewsModel.Instance.NumOfUnreadMsgs)
        : NotificationData.Empty;

    protected override void Subscribe()
    {
        CommunityNewsModel.Instance.Subscribe(CommunityNewsModel.NewsUpdated, Signal);
        CommunityNewsModel.Instance.Subscribe(CommunityNewsModel.NewsStatusChanged, Signal);
    }
}
