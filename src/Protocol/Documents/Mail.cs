/*
 * Carries feed items and the players' answers as JSON. A Mail holds the content of an item
 * together with the player's response in status, origin, score and openEndedAnswer, while the
 * request bodies repeat only response members under the same JSON names. The string constants are
 * texts of the data format, and as constants they aren't serialized themselves.
 */
using System.Text.Json.Serialization;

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
    /// <summary>
    /// Actions and statuses share the text "read", but the action is "complete" where the status is
    /// "completed", so one set can't replace the other.
    /// </summary>
    public const string ActionMarkAsRead = "read", ActionMarkAsComplete = "complete", ActionSetQuestionScore = "question-score";
    public const string TagUpdate = "update", TagNewContent = "new_content", TagArticle = "article",
        TagTutorial = "tutorial_video";

    [JsonPropertyName("id")] public int id;
    [JsonPropertyName("type")] public string? type;
    [JsonPropertyName("channels")] public List<string>? channels;
    [JsonPropertyName("tags")] public List<string>? tags;
    [JsonPropertyName("buttonText")] public string? buttonText;
    [JsonPropertyName("titleText")] public string? titleText;
    [JsonPropertyName("messageText")] public string? messageText;
    [JsonPropertyName("openEndedQuestionText")] public string? openEndedQuestionText;
    [JsonPropertyName("scaleLabelLeftText")] public string? scaleLabelLeftText;
    [JsonPropertyName("scaleLabelRightText")] public string? scaleLabelRightText;
    [JsonPropertyName("imagePath")] public string? imagePath;
    [JsonPropertyName("action")] public string? action;
    [JsonPropertyName("urlToOpen")] public string? urlToOpen;
    [JsonPropertyName("scaleFrom")] public int scaleFrom;
    [JsonPropertyName("scaleTo")] public int scaleTo;
    [JsonPropertyName("status")] public string? status;

    /// <summary>The place where the player has responded to the item.</summary>
    [JsonPropertyName("origin")] public string? origin;
    /// <summary>
    /// This is text although scaleFrom and scaleTo are integers, so a comparison with them needs a
    /// conversion. Null means that no score is set.
    /// </summary>
    [JsonPropertyName("score")] public string? score;
    [JsonPropertyName("openEndedAnswer")] public string? openEndedAnswer;
}

/// <summary>A player's answer to a question.</summary>
public class PostmanRequestBody
{
    /// <summary>
    /// The empty default means that JSON without this member gives "" and not null. An explicit
    /// null in the JSON still replaces it.
    /// </summary>
    [JsonPropertyName("score")] public string score = "";
    [JsonPropertyName("openEndedAnswer")] public string openEndedAnswer = "";
    [JsonPropertyName("origin")] public string origin = "";
}

public class PostmanOriginRequestBody
{
    [JsonPropertyName("origin")] public string origin = "";
}
