using System.Globalization;
using System.Linq;
using System.Text.Json.Nodes;

namespace Gloamcraft.Server;

/// <summary>The stored tickets, in the format that clients read. Methods return null to refuse a request.</summary>
internal sealed class Tickets(Transaction transaction)
{
    public const string Tables = """
        CREATE TABLE tickets (
            id INTEGER PRIMARY KEY, player INTEGER NOT NULL REFERENCES players(id) ON DELETE CASCADE, subject TEXT NOT NULL,
            description TEXT NOT NULL, tags TEXT NOT NULL, time INTEGER NOT NULL);
        CREATE INDEX ticketsOfPlayer ON tickets (player);
        CREATE TABLE ticketEntries (
            id INTEGER PRIMARY KEY, ticket INTEGER NOT NULL REFERENCES tickets(id) ON DELETE CASCADE, author INTEGER NOT NULL,
            source INTEGER NOT NULL, body TEXT NOT NULL, time INTEGER NOT NULL);
        CREATE INDEX entriesOfTicket ON ticketEntries (ticket);
        """;

    /// <summary>Marks earlier tickets as rated, as <see cref="Open"/> does for new ones.</summary>
    public const string Ratings =
        "INSERT INTO ticketEntries (ticket, author, source, body, time) SELECT id, 0, 6, '', time FROM tickets";

    private const int Closed = 5;
    private const int ReplySource = 0, NoteSource = 2, RatingSource = 6;
    private const long Staff = 0;
    private Database Database => transaction.Database;

    /// <summary>A player becomes a contact with the first ticket.</summary>
    public JsonArray Contacts(long player) => new([.. Database.Read(
        "SELECT DISTINCT player FROM tickets WHERE player = $player",
        row => new JsonObject { ["id"] = row.GetInt64(0) }, ("player", player))]);

    /// <summary>Returns the player's tickets, the newest first.</summary>
    public JsonArray Of(long player) => new([.. Database.Read(
        "SELECT id, description, time FROM tickets WHERE player = $player ORDER BY id DESC LIMIT $count",
        row => new JsonObject
        {
            ["id"] = row.GetInt64(0), ["status"] = Closed, ["description_text"] = row.GetString(1),
            ["created_at"] = Date(row.GetInt64(2)),
        },
        ("player", player), ("count", Limits.Tickets))]);

    public JsonArray Entries(long ticket) => new([.. Database.Read(
        "SELECT id, author, source, body, time FROM ticketEntries WHERE ticket = $ticket ORDER BY id",
        row => new JsonObject
        {
            ["id"] = row.GetInt64(0), ["user_id"] = row.GetInt64(1), ["incoming"] = row.GetInt64(1) != Staff, ["private"] = false,
            ["source"] = row.GetInt32(2), ["body_text"] = row.GetString(3), ["created_at"] = Date(row.GetInt64(4)),
        },
        ("ticket", ticket))]);

    /// <summary>
    /// Creates a ticket. An automatic reply says that nobody staffs the desk, and the ticket is closed. It counts as rated,
    /// because clients would otherwise ask how the player liked the reply.
    /// </summary>
    public JsonObject? Open(long player, string subject, string description, string[] tags)
    {
        if (transaction.Find(player) is not { } asker || description.Length > Limits.CharactersOfTicket)
            return null;

        var ticket = Database.Insert(
            "INSERT INTO tickets (player, subject, description, tags, time) "
            + "VALUES ($player, $subject, $description, $tags, $now)",
            ("player", player), ("subject", subject), ("description", description), ("tags", string.Join(", ", tags)),
            ("now", transaction.Now));
        Database.Execute(
            "DELETE FROM tickets WHERE id IN "
            + "(SELECT id FROM tickets WHERE player = $player ORDER BY id DESC LIMIT -1 OFFSET $most)",
            ("player", player), ("most", Limits.Tickets));
        Add(ticket, Staff, ReplySource, new ServerTexts(asker).Of("support_desk_automatic_reply"));
        Add(ticket, Staff, RatingSource, "");
        return new JsonObject { ["id"] = ticket, ["requester_id"] = player };
    }

    public JsonObject? AddNote(long ticket, long author, string body) =>
        OwnerOf(ticket) == author && body.Length <= Limits.CharactersOfTicket && HasRoom(ticket)
            ? Add(ticket, author, NoteSource, body)
            : null;

    public JsonObject? Rate(long ticket, int rating) =>
        OwnerOf(ticket) is { } owner && HasRoom(ticket)
            ? Add(ticket, owner, RatingSource, rating.ToString(CultureInfo.InvariantCulture))
            : null;

    private bool HasRoom(long ticket) => Limits.TicketEntries > Database.Read(
        "SELECT count(*) FROM ticketEntries WHERE ticket = $ticket", row => row.GetInt32(0), ("ticket", ticket)).Single();

    private static string Date(long moment) =>
        DateTimeOffset.FromUnixTimeMilliseconds(moment).ToString("O", CultureInfo.InvariantCulture);

    private long? OwnerOf(long ticket) =>
        Database.Read("SELECT player FROM tickets WHERE id = $id", row => (long?)row.GetInt64(0), ("id", ticket))
            .SingleOrDefault();

    private JsonObject Add(long ticket, long author, int source, string body) => new()
    {
        ["id"] = Database.Insert(
            "INSERT INTO ticketEntries (ticket, author, source, body, time) VALUES ($ticket, $author, $source, $body, $now)",
            ("ticket", ticket), ("author", author), ("source", source), ("body", body), ("now", transaction.Now)),
    };
}
