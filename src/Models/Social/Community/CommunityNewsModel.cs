using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>The community items of the mail feed: news, videos for new players and a survey question.</summary>
public sealed class CommunityNewsModel : BaseWizardModel<CommunityNewsModel>
{
    /// <summary>This preference is shared by all accounts on the device.</summary>
    public const string TutorialVideosDoneKey = "TutorialVideosDone";

    public static readonly EventType NewsUpdated = EventManager.CreateEventType();
    public static readonly EventType NewsStatusChanged = EventManager.CreateEventType();

    private List<MailWrapper> communityNews = [];

    public MailWrapper? NPSQuestion { get; private set; }

    /// <summary>When the videos no longer have their own section, they are listed with the other news.</summary>
    public List<MailWrapper> CommunityNews =>
        ShowsTutorials ? communityNews.FindAll(item => item.IsCommunityPost) : [.. communityNews];

    public List<MailWrapper>? CommunityVideos => ShowsTutorials ? TutorialVideos : null;
    public int NumOfUnreadMsgs => communityNews.Count(item => item.IsNew);
    public int NumOfCompleteTutorials => CommunityVideos?.Count(video => video.IsCompleted) ?? 0;

    private static bool ShowsTutorials =>
        !Preferences.Has(TutorialVideosDoneKey)
        && UserModel.Instance.UserInfo.Level < OptionalModulesSettingsZL.Instance?.CommunityTutorialLevelCutoff;

    private List<MailWrapper> TutorialVideos => communityNews.FindAll(item => item.IsTutorialVideo);

    public override void Initialize(WizardLoginResponse response)
    {
        MailModel.Instance.Initialize();
        MailModel.Instance.Subscribe(MailModel.MailReceived, OnMailReceived);
    }

    public override void Unsubscribe() => MailModel.Instance.Unsubscribe(MailModel.MailReceived, OnMailReceived);

    public override void Clear()
    {
        base.Clear();
        communityNews = [];
        NPSQuestion = null;
    }

    public void MarkAsRead(MailWrapper item, bool ignoreFresh)
    {
        item.SetStatusRead(ignoreFresh);
        Dispatch(NewsStatusChanged);
    }

    public void MarkAsComplete(MailWrapper item)
    {
        item.SetStatusComplete();
        Dispatch(NewsStatusChanged);
        CheckTutorialVideos();
    }

    public void MarkAllAsRead() => communityNews.ForEach(item => item.SetStatusRead(ignoreFresh: true));

    private void OnMailReceived()
    {
        communityNews = MailModel.Instance.GetMessages(Mail.ChannelCommunityNews);

        // Old news is marked as read for a new player, who would otherwise start with many unread items. The records of the
        // tutorials may be missing here, because a login can replace the game mechanics while the feed arrives.
        if (TutorialsModel.Instance is { CurrentTutorialBattleId: not TutorialsModel.FinishedAllBattlesId }
            or { LastFinishedBattleTillEndOfTutorial: true })
        {
            MarkAllAsRead();
        }
        NPSQuestion = communityNews.Find(item => item.IsNPSQuestion);
        communityNews.Remove(NPSQuestion!);
        CheckTutorialVideos();
        Dispatch(NewsUpdated);
    }

    private void CheckTutorialVideos()
    {
        if (TutorialVideos is { Count: > 0 } videos && videos.TrueForAll(video => video.IsCompleted))
            Preferences.Set(TutorialVideosDoneKey, TutorialVideosDoneKey);
    }
}
