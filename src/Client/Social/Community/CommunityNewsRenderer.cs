using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>One tile of the news: an article with a picture, or a poster or video that fills the tile.</summary>
public sealed class CommunityNewsRenderer : NRenderer
{
    /// <summary>The visible tile. It can be moved from its normal position in the column.</summary>
    [Authored(Required = true)] private NGroup tile;

    [Authored(Required = true)] private NComponent normalNewsGroup, colorIndicatorSprite;
    [Authored(Required = true)] private NComponent videoGroup, watchedIndicatorGroup, playVideoSprite, videoSprite;
    [Authored(Required = true)] private NLabel titleLabel, descriptionLabel, videoTitleLabel;
    [Authored(Required = true)] private NExternalImage backgroundImage, videoImage;
    [Authored] private List<NewsTypeIndicatorData> indicatorData = [];

    [Authored] private int narrowFontSize = 31;

    private static CommunityNewsModel Model => CommunityNewsModel.Instance;

    protected override void OnStart()
    {
        base.OnStart();
        this.OnButton(tile, "UI_MAIN_COMMUNITYTAB_TILE_SELECT", OnContentClick);
        var text = descriptionLabel.Label!;
        FitScreen(
            static () => CommunityNewsController.IsNarrow,
            () => (text.OriginalFontSize, narrowFontSize) = (narrowFontSize, text.OriginalFontSize));
    }

    protected override void DataChanged()
    {
        base.DataChanged();
        if (Data is not NewsData { News: var news } data || GetComponentInParents<CommunityNewsController>(true) is not { } feed)
            return;

        // News that arrives while another tab is open has not been seen.
        if (news.IsNew && feed.GlobalVisible)
            Model.MarkAsRead(news, ignoreFresh: false);
        normalNewsGroup.Visible = news.ContentType == Mail.TypeMessage;
        videoGroup.Visible = !normalNewsGroup.Visible;
        if (normalNewsGroup.Visible)
            SetupNormalGroup(news);
        else
            SetupVideoGroup(news);
        watchedIndicatorGroup.Visible = news.IsFresh;
        tile.Clickable = !string.IsNullOrWhiteSpace(news.UrlToOpen);
        tile.LayoutSettings!.LeftOffset.SetRelative(data.IsCentered ? 0.5f : 0);
        tile.LayoutSettings.RightOffset.SetRelative(data.IsCentered ? -0.5f : 0);
        Height = feed.GetRendererHeight(news);
        Visible = Height > 0;
        ForceResize();
        Parent!.ForceResize();
    }

    private void SetupNormalGroup(MailWrapper news)
    {
        titleLabel.Label!.Text = news.Title;
        descriptionLabel.Label!.Text = news.Message;
        colorIndicatorSprite.Sprite!.SpriteName = GetIndicatorSpritesData(news)?.IndicatorSprite;
        backgroundImage.ImageUrl = news.ImageUrl;
    }

    private void SetupVideoGroup(MailWrapper news)
    {
        videoTitleLabel.Label!.Text = news.Title;
        videoImage.ImageUrl = news.ImageUrl;
        playVideoSprite.Visible = videoSprite.Visible = news.ContentType == Mail.TypeVideo;
    }

    private NewsTypeIndicatorData? GetIndicatorSpritesData(MailWrapper news)
    {
        var type = Array.Find([Mail.TagNewContent, Mail.TagUpdate], news.Tags.Contains) ?? Mail.TagArticle;
        return indicatorData.Find(entry => entry.NewsType == type);
    }

    private void OnContentClick()
    {
        if (Data is not NewsData { News: var news })
            return;

        if (news.ContentType == Mail.TypeVideo)
            news.Origin = "FeedSection";
        Model.MarkAsComplete(news);
        news.HandleAction(GetComponentInParents<WebViewController>(true));
    }

    public sealed class NewsTypeIndicatorData
    {
        public string NewsType = "";
        public string IndicatorSprite = "";
    }
}
