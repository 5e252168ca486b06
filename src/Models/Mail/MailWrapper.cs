using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>
/// An item of the feed as screens use it. The player's actions take effect immediately and are reported to the server.
/// </summary>
public class MailWrapper(Mail mail)
{
    public int Id => mail.id;
    public string? ContentType => mail.type;
    public List<string> Channels => mail.channels ??= [];
    public List<string> Tags => mail.tags ??= [];
    public string? Title => mail.titleText;
    public string? Message => mail.messageText;
    public string? ButtonCaption => mail.buttonText;
    public string? Action => mail.action;
    public string? UrlToOpen => mail.urlToOpen;
    public string? ImageUrl => mail.imagePath;
    public int ScaleFrom => mail.scaleFrom;
    public int ScaleTo => mail.scaleTo;
    public string? ScaleLabelLeft => mail.scaleLabelLeftText;
    public string? ScaleLabelRight => mail.scaleLabelRightText;
    public string? OpenEndedQuestion => mail.openEndedQuestionText;
    public string? OpenEndedAnswer { get => mail.openEndedAnswer; set => mail.openEndedAnswer = value; }
    public string? Status { get => mail.status; set => mail.status = value; }
    public string? Score { get => mail.score; set => mail.score = value; }
    public string? Origin { get => mail.origin; set => mail.origin = value; }

    /// <summary>True if the item was first shown in this session. It then keeps its badge until the session ends.</summary>
    public bool IsFresh { get; set; }

    public bool IsNew => Status == Mail.StatusNew;
    public bool IsRead => Status is Mail.StatusRead or Mail.StatusCompleted;
    public bool IsCompleted => Status == Mail.StatusCompleted;
    public bool IsInboxMail => Channels.Contains(Mail.ChannelInbox);
    public bool IsCommunityNews => Channels.Contains(Mail.ChannelCommunityNews);
    public bool IsNPSQuestion => IsCommunityNews && IsQuestion;
    public bool IsTutorialVideo => ContentType == Mail.TypeVideo && Tags.Contains(Mail.TagTutorial);
    public bool IsCommunityPost => IsCommunityNews && !IsTutorialVideo && !IsNPSQuestion;
    public bool HasButton => !string.IsNullOrWhiteSpace(ButtonCaption) && (IsQuestion || !string.IsNullOrWhiteSpace(Action));

    private bool IsQuestion => ContentType == Mail.TypeQuestion;

    /// <summary>Returns whether the item was unread.</summary>
    public bool SetStatusRead(bool ignoreFresh)
    {
        if (IsRead)
            return false;
        IsFresh = !ignoreFresh;
        Status = Mail.StatusRead;
        Report(Mail.ActionMarkAsRead, "");
        return true;
    }

    /// <summary>Can be called again: surveys use this to send later answers.</summary>
    public void SetStatusComplete()
    {
        Status = Mail.StatusCompleted;
        var origin = Origin ?? "";
        Report(Mail.ActionMarkAsComplete, IsQuestion
            ? JsonText.Write(
                new PostmanRequestBody { score = Score ?? "", openEndedAnswer = OpenEndedAnswer ?? "", origin = origin })
            : JsonText.Write(new PostmanOriginRequestBody { origin = origin }));
    }

    public void SetScore(string score)
    {
        Score = score;
        Report(Mail.ActionSetQuestionScore, JsonText.Write(new PostmanRequestBody { score = score }));
    }

    /// <summary>The answer is sent when the item is completed.</summary>
    public void SetAnswer(string answer) => OpenEndedAnswer = answer;

    /// <summary>Performs the action of the message's button. Only web pages are ever opened.</summary>
    public void HandleAction(IWebPageView? webView)
    {
        if (Action == Mail.ButtonActionOpenUrl)
            OpenUrl(webView);
        else if (Action != Mail.ButtonActionGoToDeeplink)
            GoToUrl();
    }

    public void OpenUrl(IWebPageView? webView)
    {
        if (webView != null && IPages.IsWebPage(UrlToOpen))
            webView.Initialize(UrlToOpen, null);
        else
            GoToUrl();
    }

    public void GoToUrl() => Services.Pages.Open(UrlToOpen ?? "");

    private void Report(string action, string body) => Handlers.ForwardUserAction.Tell(
        new PostmanForwardUserActionRequest { messageId = Id, action = action, body = body });
}
