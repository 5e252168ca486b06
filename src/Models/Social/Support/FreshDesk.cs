using System.Text;

namespace Gloamcraft.Models;

/// <summary>
/// The client for the support desk. It reads the player's latest ticket, sends messages and posts ratings. Nothing is
/// retried: a failed step raises <see cref="ActionFailed"/> and ends the operation.
/// </summary>
public sealed partial class FreshDesk : GenericSingletonEventDispatcher<FreshDesk>
{
    public static readonly EventType MessageSent = EventManager.CreateEventType("FreshDesk message sent");
    public static readonly EventType MessagesFetched = EventManager.CreateEventType("FreshDesk messages fetched");
    public static readonly EventType RatingPosted = EventManager.CreateEventType("Freshdesk rating posted");
    public static readonly EventType ActionFailed = EventManager.CreateEventType("Freshdesh action failed");

    private static readonly UserPrefsStruct ContactId = new("FreshdeskUserId");

    /// <summary>Replaced for each player. Responses to the requests of a previous player are ignored.</summary>
    private Account? account;

    public bool Initialized => account != null;

    /// <summary>True if the support desk knows the player from an earlier visit.</summary>
    public static bool IsUserCached => ContactId.IsStored;

    /// <summary>Null before the first fetch.</summary>
    public Conversation? LatestConversation { get; private set; }

    /// <param name="userId">The support desk stores it as the player's phone number.</param>
    public void Initialize(string apiKey, string userId, string userName, string ticketTitle)
    {
        Clear();
        account = new Account(userId, userName, ticketTitle, new()
        {
            ["Authorization"] = "Basic " + Convert.ToBase64String(Encoding.UTF8.GetBytes(apiKey + ":X")),
            ["Content-Type"] = "application/json",
        });
    }

    public void Clear()
    {
        account = null;
        LatestConversation = null;
    }

    /// <summary>
    /// Returns null if the messages have to be fetched first. <see cref="MessagesFetched"/> is raised afterwards.
    /// </summary>
    public List<Message>? GetOrFetchLatestTicketMessages(bool refresh)
    {
        AssertInitialized();
        if (!refresh && LatestConversation is { MessagesFetched: true } known)
            return known.Messages;

        GetFDUserId(isKnown =>
        {
            if (!isKnown)
                Fetched(new Conversation());
            else if (refresh || LatestConversation is not { } unfetched)
                GetLatestTicket();
            else
                GetAllMessages(unfetched);
        });
        return null;
    }

    /// <summary>Adds a message to the open ticket. If there is none, a new ticket with the tags is created.</summary>
    public void PostMessage(string content, IReadOnlyList<string> tags)
    {
        AssertInitialized();
        if (LatestConversation is { IsEmpty: false, IsClosed: false } open)
            PostNote(open, content);
        else
            CreateTicket(content, tags);
    }

    public bool ShouldPostRating()
    {
        AssertInitialized();
        return LatestConversation is { IsClosed: true, IsRated: false };
    }

    public void PostRating(Rating rating) => PostRating(
        ShouldPostRating()
            ? LatestConversation!.Id
            : throw new InvalidOperationException("Support is not supposed to be rated now"),
        rating);

    public void PostRating(long ticketId, Rating rating)
    {
        AssertInitialized();
        var ratings = new Dictionary<string, int> { ["default_question"] = (int)rating };
        Post($"{Tickets}{ticketId}/satisfaction_ratings", new() { ["ratings"] = ratings }, _ =>
        {
            // A message sent right after the rating may have opened the next ticket.
            if (LatestConversation?.Id == ticketId)
                LatestConversation.IsRated = true;
            Dispatch(RatingPosted);
        });
    }

    private void AssertInitialized()
    {
        if (!Initialized)
            throw new InvalidOperationException("Freshdesk should be initialized first");
    }

    private sealed record Account(string UserId, string UserName, string TicketTitle, Dictionary<string, string> Headers);
}
