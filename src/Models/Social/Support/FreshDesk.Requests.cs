using System.Globalization;
using System.Linq;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Gloamcraft.Models;

/// <summary>The requests to the support desk and the parsing of the responses.</summary>
public sealed partial class FreshDesk
{
    private const string Tickets = "api/v2/tickets/", Contacts = "api/v2/contacts/";
    private const int SourceSatisfactionRating = 6;
    private const int StatusOk = 200, StatusCreated = 201;

    /// <summary>False if the server has no support desk, or none that this machine may use.</summary>
    public static bool IsOffered => Root != null;

    /// <summary>Each request contains the API key, so plain HTTP is only allowed for an address on this machine.</summary>
    private static string? Root =>
        Uri.TryCreate(OptionalModulesSettingsZL.Instance?.SupportDeskURL, UriKind.Absolute, out var root)
        && (root.Scheme == Uri.UriSchemeHttps || root.Scheme == Uri.UriSchemeHttp && root.IsLoopback)
            ? root.AbsoluteUri
            : null;

    private static string Text(JsonNode? record, string name) =>
        (record as JsonObject)?[name]?.ToString() ?? throw new JsonException($"'{name}' is missing.");

    private static long Number(JsonNode? record, string name) => long.Parse(Text(record, name), CultureInfo.InvariantCulture);

    private static bool Flag(JsonNode? record, string name) => bool.Parse(Text(record, name));

    private static Message ReadMessage(JsonNode? record, string textField, bool isFromStaff, long author) => new(
        Text(record, textField), isFromStaff, author,
        DateTimeOffset.Parse(Text(record, "created_at"), CultureInfo.InvariantCulture).LocalDateTime, Text(record, "id"));

    private void GetFDUserId(Action<bool> callback)
    {
        if (IsUserCached)
        {
            callback(true);
            return;
        }

        Get(Contacts, ["phone", account!.UserId], contacts =>
        {
            if (contacts is [JsonObject { Count: > 0 } only])
                ContactId.SetLong(Number(only, "id"));
            callback(IsUserCached);
        });
    }

    private void GetLatestTicket() => Get(Tickets, ["requester_id", ContactId.GetString()], tickets =>
    {
        if (tickets is not [var latest, ..])
        {
            Fetched(new Conversation());
            return;
        }

        GetAllMessages(new Conversation
        {
            Id = Number(latest, "id"),
            PrevConversationId = tickets.Count > 1 ? Number(tickets[1], "id") : -1,
            IsClosed = Number(latest, "status") == (int)Status.Closed,
            StartingMessages =
                [.. tickets.Take(2).Select(ticket => ReadMessage(ticket, "description_text", false, ContactId.GetLong()))],
        });
    });

    /// <summary>The new conversation replaces the previous one only when all its messages have been loaded.</summary>
    private void GetAllMessages(Conversation conversation)
    {
        conversation.Messages = [.. conversation.StartingMessages];
        GetTicketMessages(conversation.Id, conversation, () =>
        {
            if (conversation.PrevConversationId > 0)
                GetTicketMessages(conversation.PrevConversationId, conversation, () => Fetched(conversation));
            else
                Fetched(conversation);
        });
    }

    private void GetTicketMessages(long ticketId, Conversation into, Action callback) =>
        Get($"{Tickets}{ticketId}/conversations", [], entries =>
        {
            foreach (var entry in entries.Where(entry => !Flag(entry, "private")))
            {
                // The support desk marks the player's own messages as incoming, so the flag is inverted.
                if (Number(entry, "source") != SourceSatisfactionRating)
                    into.Messages.Add(ReadMessage(entry, "body_text", !Flag(entry, "incoming"), Number(entry, "user_id")));
                else if (ticketId == into.Id)
                    into.IsRated = true;
            }

            callback();
        });

    private void Fetched(Conversation conversation)
    {
        conversation.Messages = [.. conversation.Messages.OrderBy(message => message.Time)];
        conversation.MessagesFetched = true;
        LatestConversation = conversation;
        Dispatch(MessagesFetched);
    }

    private void CreateTicket(string content, IReadOnlyList<string> tags)
    {
        var ticket = new Dictionary<string, object?>
        {
            ["phone"] = account!.UserId,
            ["subject"] = account.TicketTitle,
            ["description"] = content,
            ["name"] = account.UserName,
            ["priority"] = (int)Priority.Medium,
            ["status"] = (int)Status.Open,
            ["tags"] = tags,
        };
        Post(Tickets, ticket, text =>
        {
            var created = JsonNode.Parse(text);
            var requester = Number(created, "requester_id");
            var id = Number(created, "id");
            if (!IsUserCached)
                ContactId.SetLong(requester);
            LatestConversation =
                new Conversation { Id = id, MessagesFetched = true, Messages = [.. LatestConversation?.Messages ?? []] };
            Sent(LatestConversation, content);
        });
    }

    private void PostNote(Conversation conversation, string content) => Post(
        $"{Tickets}{conversation.Id}/notes",
        new() { ["incoming"] = true, ["private"] = false, ["user_id"] = ContactId.GetLong(), ["body"] = content },
        _ => Sent(LatestConversation ?? conversation, content));

    private void Sent(Conversation conversation, string content)
    {
        conversation.Messages.Add(new Message(content, false, ContactId.GetLong(), NTime.Now));
        conversation.IsClosed = false;
        Dispatch(MessageSent);
    }

    private void Get(string path, string[] query, Action<JsonArray> read) => Send(
        StatusOk, text => read(JsonNode.Parse(text) as JsonArray ?? []),
        (root, done) => HTTPRequest.Instance.SendGetRequestWithHeaders(root + path, account!.Headers, query, done));

    private void Post(string path, Dictionary<string, object?> body, Action<string> read) => Send(
        StatusCreated, read,
        (root, done) => HTTPRequest.Instance.SendPostJsonRequestWithHeaders(root + path, account!.Headers, body, done));

    private void Send(int expectedStatus, Action<string> read, Action<string, Action<WebRequest>> send)
    {
        if (Root is not { } root)
        {
            EngineLog.Warning("Freshdesk: the settings name no desk that can be reached safely");
            Dispatch(ActionFailed);
            return;
        }

        var asker = account;
        send(root, answer =>
        {
            if (ReferenceEquals(asker, account))
                Receive(answer, expectedStatus, read);
        });
    }

    private void Receive(WebRequest answer, int expectedStatus, Action<string> read)
    {
        if (answer.Status != expectedStatus)
        {
            Fail($"Expected status code {expectedStatus} but {answer.Status} returned");
            return;
        }

        try
        {
            read(answer.Text);
        }
        catch (Exception error) when (error is JsonException or FormatException or OverflowException)
        {
            Fail("The answer is malformed: " + error.Message);
        }
    }

    private void Fail(string why)
    {
        EngineLog.Error("Freshdesk: " + why);
        Dispatch(ActionFailed);
    }
}
