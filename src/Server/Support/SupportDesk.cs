using System.Globalization;
using System.Net;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Gloamcraft.Server;

/// <summary>
/// Implements the support desk's web API. A single key opens all tickets and every client gets it, so the desk exists only if the
/// operator has set a key. A contact's id is the player's id.
/// </summary>
[StoredAs("SupportDesk")]
internal sealed class SupportDesk : Feature, IWebRoute, IListener<SettingsAsked>
{
    public const int Step = 4;

    private const string Prefix = "/api/v2/";

    public override string[] Migrations => [Tickets.Tables, Tickets.Ratings];

    private string Key => Server.Options.SupportKey;

    public void Handle(SettingsAsked asked)
    {
        if (asked.IsPayment || Key.Length == 0)
            return;

        var modules = asked.Section("OptionalModules");
        modules["SupportDeskURL"] = Server.WebRoot + "/";
        modules["SupportDeskKey"] = Key;
    }

    public bool Serves(string path) => Key.Length > 0 && path.StartsWith(Prefix, StringComparison.Ordinal);

    public int StepOf(WebCall call) => Step;

    public WebAnswer Answer(WebCall call)
    {
        var expected = "Basic " + Convert.ToBase64String(Encoding.UTF8.GetBytes(Key + ":X"));
        if (!CryptographicOperations.FixedTimeEquals(
            Encoding.UTF8.GetBytes(expected), Encoding.UTF8.GetBytes(call.Headers["Authorization"] ?? "")))
        {
            return WebAnswer.Empty(HttpStatusCode.Unauthorized);
        }

        var status = call.Method == "POST" ? HttpStatusCode.Created : HttpStatusCode.OK;
        return Server.World.Transact(transaction => MayAsk(call, transaction) ? Serve(call, new Tickets(transaction)) : null)
            is { } document
            ? WebAnswer.Json(document, status)
            : WebAnswer.Empty(HttpStatusCode.BadRequest);
    }

    private static bool MayAsk(WebCall call, Transaction transaction) => call.Method != "POST"
        || transaction.Feature<InteractionLimits>().Take(Limits.TicketEntriesOfAddress, call.Caller);

    private static JsonNode? Serve(WebCall call, Tickets tickets) =>
        (call.Method, call.Path[Prefix.Length..].TrimEnd('/').Split('/'), Read(call.Body)) switch
        {
            ("GET", ["contacts"], _) => tickets.Contacts(Number(call.Query["phone"])),
            ("GET", ["tickets"], _) => tickets.Of(Number(call.Query["requester_id"])),
            ("GET", ["tickets", var id, "conversations"], _) => tickets.Entries(Number(id)),
            ("POST", ["tickets"], { description.Length: > 0 } body) =>
                tickets.Open(Number(body.phone), body.subject ?? "", body.description, body.tags ?? []),
            ("POST", ["tickets", var id, "notes"], { body.Length: > 0 } note) =>
                tickets.AddNote(Number(id), note.user_id, note.body),
            ("POST", ["tickets", var id, "satisfaction_ratings"], { ratings: { } ratings })
                when ratings.TryGetValue("default_question", out var rating) => tickets.Rate(Number(id), rating),
            _ => null,
        };

    private static long Number(string? text) =>
        long.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var id) ? id : -1;

    private static Posted? Read(byte[] body)
    {
        try
        {
            return body.Length == 0 ? null : JsonSerializer.Deserialize<Posted>(body, JsonSerializerOptions.Web);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>The fields of all three kinds of request body.</summary>
    private sealed record Posted(
        string? phone, string? subject, string? description, string[]? tags, long user_id, string? body,
        Dictionary<string, int>? ratings);
}
