using System.Globalization;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>The player's conversation with the support desk, and the star ratings that have not been sent yet.</summary>
public sealed class HelpshiftModel : BaseWizardModel<HelpshiftModel>
{
    private const string TicketTitle = "Gloamcraft Support";

    private string[] tags = [];

    private string? textOnItsWay, returnedText;

    /// <summary>Whether the player has opened the chat. Before that, a failure is not reported.</summary>
    private bool isInUse;

    public List<HelpshiftChatData> Messages { get; private set; } = [];

    public bool IsSending => textOnItsWay != null;

    /// <summary>The number of stars by message id.</summary>
    public Dictionary<string, int> MessageRatings { get; } = [];

    public bool MessagesFetched => Desk.LatestConversation is { MessagesFetched: true };

    private static FreshDesk Desk => FreshDesk.Instance;

    /// <summary>The support desk is contacted at login only if the player has written before.</summary>
    public override void Initialize(WizardLoginResponse response)
    {
        if (FreshDesk.IsUserCached && FreshDesk.IsOffered)
            InitializeAPI();
        isInUse = false;
    }

    public override void Unsubscribe()
    {
        if (!Desk.Initialized)
            return;

        foreach (var news in (EventType[])[FreshDesk.MessageSent, FreshDesk.MessagesFetched, FreshDesk.RatingPosted])
            Desk.Unsubscribe(news, RefreshMessages);
        Desk.Unsubscribe(FreshDesk.MessageSent, OnMessageSent);
        Desk.Unsubscribe(FreshDesk.ActionFailed, OnActionFailed);
        DeepLinkManager.Instance.UnregisterActionForRemoteNotification(CheckForMessages);
    }

    /// <summary>The next player must not see this player's messages.</summary>
    public override void Clear()
    {
        base.Clear();
        Desk.Clear();
        textOnItsWay = returnedText = null;
        Messages = [];
        MessageRatings.Clear();
    }

    public void InitializeAPI()
    {
        isInUse = true;
        if (!Desk.Initialized)
        {
            var user = UserModel.Instance.UserInfo;
            ListenToDesk();
            Desk.Initialize(
                OptionalModulesSettingsZL.Instance?.SupportDeskKey ?? "", user.UserId.ToString(CultureInfo.InvariantCulture),
                user.UserName ?? "", TicketTitle);
            var language = NLocalization.Instance.CurrentLanguage.LanguageInfo.Code;
            tags = ["gloamcraft_ingame", "Android", $"Level {user.Level}", language];
        }

        Desk.GetOrFetchLatestTicketMessages(refresh: false);
    }

    public void RefreshMessages()
    {
        if (Desk.GetOrFetchLatestTicketMessages(refresh: false) is not { } messages)
            return;

        Messages = messages.ConvertAll(
            message => new HelpshiftChatData(message.MessageId, message.Content, message.Time, message.Incoming));
        if (Desk.ShouldPostRating())
        {
            var ticket = Desk.LatestConversation!.Id.ToString(CultureInfo.InvariantCulture);
            Messages.Add(new HelpshiftChatData(ticket, NLocalization.Get("helpshift_please_rate_our_answer"), NTime.Now, true));
            Messages.Add(new HelpshiftChatData(ticket, "", NTime.Now, true, IsRatingMessage: true));
        }

        DispatchModelUpdated();
    }

    public void Send(string text)
    {
        if (!Desk.Initialized)
            return;

        CheckIfShouldSendRatings();
        textOnItsWay = text;
        Desk.PostMessage(text, tags);
    }

    /// <summary>Returns the message that could not be sent, and then forgets it. It is kept until the chat is open.</summary>
    public string? TakeReturnedText()
    {
        var text = returnedText;
        returnedText = null;
        return text;
    }

    public void CheckForMessages(string? data = null)
    {
        if (Desk.Initialized)
            Desk.GetOrFetchLatestTicketMessages(refresh: true);
    }

    public void SetRatingForMessage(string messageId, int stars) => MessageRatings[messageId] = stars;

    public void CheckIfShouldSendRatings()
    {
        foreach (var (messageId, stars) in MessageRatings)
            SendRatingForMessage(messageId, stars);
        MessageRatings.Clear();
    }

    private static void SendRatingForMessage(string messageId, int stars) => Desk.PostRating(
        long.Parse(messageId, CultureInfo.InvariantCulture),
        stars switch
        {
            1 => FreshDesk.Rating.ExtremelyUnhappy,
            2 => FreshDesk.Rating.VeryUnhappy,
            4 => FreshDesk.Rating.VeryHappy,
            5 => FreshDesk.Rating.ExtremelyHappy,
            _ => FreshDesk.Rating.Neutral,
        });

    private void ListenToDesk()
    {
        Desk.Subscribe(FreshDesk.MessageSent, OnMessageSent);
        foreach (var news in (EventType[])[FreshDesk.MessageSent, FreshDesk.MessagesFetched, FreshDesk.RatingPosted])
            Desk.Subscribe(news, RefreshMessages);
        Desk.Subscribe(FreshDesk.ActionFailed, OnActionFailed);
        DeepLinkManager.Instance.RegisterActionForRemoteNotification(CheckForMessages);
    }

    private void OnMessageSent() => textOnItsWay = null;

    private void OnActionFailed()
    {
        returnedText = textOnItsWay ?? returnedText;
        textOnItsWay = null;
        if (isInUse)
            Toaster.ToastLocalized("helpshift_toast_actionFailed");
        DispatchModelUpdated();
    }

    /// <param name="IsReplyMessage">True if the support staff wrote the message.</param>
    /// <param name="IsRatingMessage">True for the row of stars.</param>
    public sealed record HelpshiftChatData(
        string? MessageID, string Message, DateTime Time, bool IsReplyMessage, bool IsRatingMessage = false)
    {
        public const int LongestMessage = 5000;

        public string Message { get; } = Message.Trim().Shorten(LongestMessage);
    }
}
