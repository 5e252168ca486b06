namespace Gloamcraft.Protocol;

/// <summary>
/// An item of the feed: a post, a poster, a video or a question of a survey. Its texts are displayed unchanged.
/// </summary>
public class Mail
{
    public const string TypeMessage = "message", TypeQuestion = "question", TypePoster = "poster", TypeVideo = "video";
    public const string ChannelInbox = "inbox", ChannelCommunityNews = "community-tab";
    public const string ButtonActionGoToUrl = "goToUrl", ButtonActionOpenUrl = "openUrl",
        ButtonActionGoToDeeplink = "goToDeeplink";
    public const string StatusNew = "new", StatusRead = "read", StatusCompleted = "completed";
    public const string ActionMarkAsRead = "read", ActionMarkAsComplete = "complete", ActionSetQuestionScore = "question-score";
    public const string TagUpdate = "update", TagNewContent = "new_content", TagArticle = "article",
        TagTutorial = "tutorial_video";

    public int id;
    public string? type;
    public List<string>? channels;
    public List<string>? tags;
    public string? buttonText;
    public string? titleText;
    public string? messageText;
    public string? openEndedQuestionText;
    public string? scaleLabelLeftText;
    public string? scaleLabelRightText;
    public string? imagePath;
    public string? action;
    public string? urlToOpen;
    public int scaleFrom;
    public int scaleTo;
    public string? status;

    /// <summary>The place where the player has responded to the item.</summary>
    public string? origin;
    public string? score;
    public string? openEndedAnswer;
}

/// <summary>A player's answer to a question.</summary>
public class PostmanRequestBody
{
    public string? score;
    public string? openEndedAnswer;
    public string? origin;
}

public class PostmanOriginRequestBody
{
    public string? origin;
}
