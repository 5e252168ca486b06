using System.Collections.Concurrent;
using System.Globalization;
using System.Linq;
using System.Security.Cryptography;
using System.Text;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// Who talks in which room. Each player has a password of its own for each room, which the game world hands out; so it proves
/// both who somebody is and that the room is open to them.
/// </summary>
internal sealed class ChatRooms : Feature
{
    private const int HistoryLength = 50;

    private static readonly ChatSerializer codec = new();

    private readonly ConcurrentDictionary<ClientSession, ChatSeat> seats = new();
    private byte[] secret;

    public override string[] Migrations =>
    [
        """
        CREATE TABLE IF NOT EXISTS messages (number INTEGER PRIMARY KEY, room TEXT NOT NULL, message BLOB NOT NULL);
        CREATE INDEX IF NOT EXISTS messagesOfRoom ON messages (room);
        """,
    ];

    public override void Start(Transaction transaction) => secret = transaction.Database.Secret("chat");

    public string PasswordFor(string room, long player) => Convert.ToHexString(
        HMACSHA256.HashData(secret, Encoding.UTF8.GetBytes(player.ToString(CultureInfo.InvariantCulture) + " " + room)));

    public bool IsInvited(string? room, string? user, string? password) =>
        !string.IsNullOrEmpty(room) && password != null
        && long.TryParse(user, NumberStyles.None, CultureInfo.InvariantCulture, out long player)
        && CryptographicOperations.FixedTimeEquals(
            Encoding.UTF8.GetBytes(PasswordFor(room, player)), Encoding.UTF8.GetBytes(password));

    public void Enter(ClientSession session, ChatSeat seat)
    {
        if (!seats.ContainsKey(session))
            session.WhenEnded(() => seats.TryRemove(session, out _));
        seats[session] = seat;
    }

    public ChatSeat? SeatOf(ClientSession session) => seats.GetValueOrDefault(session);

    public ChatHistory HistoryOf(string room)
    {
        var history = new ChatHistory { roomId = room };
        history.msgs.AddRange(Server.Database.Read(
            "SELECT message FROM messages WHERE room = $room ORDER BY number DESC LIMIT $count",
            row => codec.Deserialize<ChatMessage>((byte[])row[0]), ("room", room), ("count", HistoryLength)));
        history.msgs.Reverse();
        history.participants.AddRange(seats.Values.Where(seat => seat.Room == room)
            .Select(seat => new Participant { userId = seat.User, alias = seat.Alias, status = PresenceStatus.AVAILABLE }));
        return history;
    }

    /// <summary>Everybody in the room gets it, also who said it.</summary>
    public void Say(Transaction transaction, string room, ChatMessage message)
    {
        transaction.Database.Execute(
            "INSERT INTO messages (room, message) VALUES ($room, $message); "
            + "DELETE FROM messages WHERE room = $room AND number <= "
            + "(SELECT number FROM messages WHERE room = $room ORDER BY number DESC LIMIT 1 OFFSET $count)",
            ("room", room), ("message", codec.Serialize(message)), ("count", HistoryLength));
        transaction.Afterwards(() =>
        {
            foreach (var (session, _) in seats.Where(entry => entry.Value.Room == room))
                session.Push(HandlerCodeChat.NEW_MESSAGE_BROADCAST, new NewMessageBroadcast { msg = message, roomId = room });
        });
    }
}

internal sealed record ChatSeat(string Room, string User, string Alias);
