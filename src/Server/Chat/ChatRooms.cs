using System.Collections.Concurrent;
using System.Globalization;
using System.Linq;
using System.Security.Cryptography;
using System.Text;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// Who talks in which room; a room is named by its guild's tag. Each player has a password of its own for each room, which the
/// game world hands out and which proves who somebody is. Seats change under the world's lock only.
/// </summary>
internal sealed class ChatRooms : Feature
{
    private static readonly ChatSerializer Codec = new();

    private readonly ConcurrentDictionary<ClientSession, ChatMember> seats = new();
    private byte[] secret;

    public override string[] Migrations =>
    [
        """
        CREATE TABLE IF NOT EXISTS messages (number INTEGER PRIMARY KEY, room TEXT NOT NULL, message BLOB NOT NULL);
        CREATE INDEX IF NOT EXISTS messagesOfRoom ON messages (room);
        """,
        "ALTER TABLE messages ADD COLUMN speaker TEXT NOT NULL DEFAULT ''",
    ];

    public override void Start(Transaction transaction) => secret = transaction.Database.Secret("chat");

    public string PasswordFor(string room, long player) => Convert.ToHexString(
        HMACSHA256.HashData(secret, Encoding.UTF8.GetBytes(player.ToString(CultureInfo.InvariantCulture) + " " + room)));

    public bool IsPassword(string room, long player, string? password) => CryptographicOperations.FixedTimeEquals(
        Encoding.UTF8.GetBytes(PasswordFor(room, player)), Encoding.UTF8.GetBytes(password ?? ""));

    public ChatMember? SeatOf(ClientSession session) => seats.GetValueOrDefault(session);

    /// <summary>A player has one seat: a line that has silently died gives way to the new one.</summary>
    public ChatHistory Enter(Transaction transaction, ClientSession session, ChatMember seat)
    {
        var others = seats.Values.Where(other => other.Room == seat.Room && other.Player != seat.Player);
        var history = new ChatHistory { roomId = seat.Room };
        history.msgs.AddRange(transaction.Database.Read(
            "SELECT message FROM messages WHERE room = $room ORDER BY number",
            row => Codec.Deserialize<ChatMessage>((byte[])row[0]), ("room", seat.Room)));
        history.participants.AddRange(others.Append(seat)
            .Concat(ComputerPlayers.In(transaction, seat.Room).Select(player => ChatMember.For(player, seat.Room)))
            .Select(one => new Participant { userId = one.User, alias = one.Alias, status = PresenceStatus.AVAILABLE }));
        Dismiss(transaction, seat.Room, seat.Player);
        transaction.Afterwards(() =>
        {
            TellOthers(seat, ChatMessageType.AvailableMessage);
            seats[session] = seat;
            session.Welcome();
            session.WhenEnded(() => Vacate(session));
        });
        return history;
    }

    /// <summary>A computer player has come, who is there without a line.</summary>
    public void Greet(Transaction transaction, string room, Player computer)
    {
        var seat = ChatMember.For(computer, room);
        transaction.Afterwards(() => TellOthers(seat, ChatMessageType.AvailableMessage));
    }

    /// <summary>Everybody in the room gets it, also who said it.</summary>
    public void Say(Transaction transaction, string room, ChatMessage message)
    {
        if (IsHistory(message))
        {
            transaction.Database.Execute(
                $"""
                INSERT INTO messages (room, message, speaker) VALUES ($room, $message, $speaker);
                {DeleteBeyond("$all", "")};
                {DeleteBeyond("$ofSpeaker", "AND speaker = $speaker")}
                """,
                ("room", room), ("message", Codec.Serialize(message)), ("speaker", message.senderId ?? ""),
                ("all", Limits.ChatHistory), ("ofSpeaker", Limits.ChatHistoryOfSpeaker));
        }
        transaction.Afterwards(() => Broadcast(room, message));
    }

    /// <summary>The player still hears what this transaction has said so far, and nothing more.</summary>
    public void Dismiss(Transaction transaction, string room, long player) => transaction.Afterwards(() =>
    {
        foreach (var (session, _) in seats.Where(entry => entry.Value.Room == room && entry.Value.Player == player))
        {
            // First, so that no line that finds no seat any more is answered as if it had been taken.
            session.Close();
            seats.TryRemove(session, out _);
        }
    });

    public void Forget(Transaction transaction, string room) =>
        transaction.Database.Execute("DELETE FROM messages WHERE room = $room", ("room", room));

    private static string DeleteBeyond(string count, string which) =>
        $"DELETE FROM messages WHERE room = $room {which} AND number <= "
        + $"(SELECT number FROM messages WHERE room = $room {which} ORDER BY number DESC LIMIT 1 OFFSET {count})";

    /// <summary>The other messages are news of the guild, and who logs in gets the guild as it is.</summary>
    private static bool IsHistory(ChatMessage message) => (ChatMessageType)message.type is ChatMessageType.BasicMessage
        or ChatMessageType.JoinMessage or ChatMessageType.FriendlyBattleMessage or ChatMessageType.PromotionMessage
        or ChatMessageType.ClanCreatedMessage;

    private void Vacate(ClientSession session)
    {
        lock (Server.Database.Gate)
        {
            if (seats.TryRemove(session, out var seat))
                TellOthers(seat, ChatMessageType.OfflineMessage);
        }
    }

    private void TellOthers(ChatMember seat, ChatMessageType presence) =>
        Broadcast(seat.Room, new ChatMessage { type = (int)presence, senderId = seat.User, time = (ulong)Server.Now });

    private void Broadcast(string room, ChatMessage message)
    {
        foreach (var (session, _) in seats.Where(entry => entry.Value.Room == room))
            session.Push(HandlerCodeChat.NEW_MESSAGE_BROADCAST, new NewMessageBroadcast { msg = message, roomId = room });
    }
}
