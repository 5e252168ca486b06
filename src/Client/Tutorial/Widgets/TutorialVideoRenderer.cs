namespace Gloamcraft.Client;

/// <summary>The tile of a video for new players. A click opens the video in the browser.</summary>
public sealed class TutorialVideoRenderer : NRenderer
{
    private const string NewFlag = "ui_comTab_notification_new", WatchedFlag = "ui_comTab_notification_watched";

    [Authored(Required = true)] private NComponent tutorialVideoGroup, flagSprite;
    [Authored(Required = true)] private NExternalImage externalImage;
    [Authored(Required = true)] private NLabel titleLabel;

    private MailWrapper? tutorialVideo;

    protected override void OnStart()
    {
        base.OnStart();
        SafeSubscribe(tutorialVideoGroup, MouseEvents.OnPress, AudioUtil.OnPress("UI_MAIN_COMMUNITYTAB_TILE_SELECT_PRESS"));
        SafeSubscribe(tutorialVideoGroup, MouseEvents.OnClick, Watch);
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        if (Data == tutorialVideo || (tutorialVideo = Data as MailWrapper) is not { } video)
            return;
        if (video.IsNew)
            CommunityNewsModel.Instance.MarkAsRead(video, ignoreFresh: false);
        titleLabel.Label!.Text = video.Title;
        externalImage.ImageUrl = video.ImageUrl;
        flagSprite.Visible = video.IsFresh || video.IsCompleted;
        flagSprite.Sprite!.SpriteName = video.IsFresh ? NewFlag : WatchedFlag;
    }

    private void Watch()
    {
        if (string.IsNullOrWhiteSpace(tutorialVideo?.UrlToOpen))
            return;
        AudioSystem.PostEvent("UI_MAIN_COMMUNITYTAB_TILE_SELECT_RELEASE");
        tutorialVideo.Origin = "TutorialsSection";
        CommunityNewsModel.Instance.MarkAsComplete(tutorialVideo);
        tutorialVideo.HandleAction(webView: null);
        flagSprite.Visible = true;
        flagSprite.Sprite!.SpriteName = WatchedFlag;
    }
}
