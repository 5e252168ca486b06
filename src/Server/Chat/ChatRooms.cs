using System.Collections.Concurrent;
using System.Globalization;
using System.Linq;
using System.Net;
using System.Security.Cryptography;
using System.Text;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// The chat rooms of the guilds, and who is connected to them. A room's name is the guild's tag. A player logs in with a password
/// that the game world gives out for each player and room. Members change only under the world's lock.
/// </summary>
[StoredAs("ChatRooms")]
internal sealed class ChatRooms : Feature
{
    private static readonly ChatSerializer Codec = new();

    private const int BytesOfOrigin = 8;

    private readonly ConcurrentDictionary<ClientSession, ChatMember> members = new();
    private byte[] secret;

    public override string[] Migrations =>
    [
        """
        CREATE TABLE IF NOT EXISTS messages (number INTEGER PRIMARY KEY, room TEXT NOT NULL, message BLOB NOT NULL);
        CREATE INDEX IF NOT EXISTS messagesOfRoom ON messages (room);
        """,
        "ALTER TABLE messages ADD COLUMN speaker TEXT NOT NULL DEFAULT ''",
        "ALTER TABLE messages ADD COLUMN origin TEXT NOT NULL DEFAULT ''",
    ];

    public override void Start(Transaction transaction) => secret = transaction.Database.Secret("chat");

    public string PasswordFor(string room, long player) => Convert.ToHexString(
        HMACSHA256.HashData(secret, Encoding.UTF8.GetBytes(player.ToString(CultureInfo.InvariantCulture) + " " + room)));

    public bool IsPassword(string room, long player, string? password) => CryptographicOperations.FixedTimeEquals(
        Encoding.UTF8.GetBytes(PasswordFor(room, player)), Encoding.UTF8.GetBytes(password ?? ""));

    /// <summary>
    /// Returns a value that is the same for all players with one address. It can be stored without storing the address.
    /// </summary>
    public string OriginOf(IPAddress? address) => address == null
        ? ""
        : Convert.ToHexString(HMACSHA256.HashData(secret, address.GetAddressBytes()).AsSpan(0, BytesOfOrigin));

    public string OriginOf(long player) => OriginOf(Server.World.PresenceOf(player)?.Session.Address);

    public ChatMember? MemberOf(ClientSession session) => members.GetValueOrDefault(session);

    /// <summary>Each player has one session in a room. A new one closes the former, whose connection may be dead.</summary>
    public ChatHistory Enter(Transaction transaction, ClientSession session, ChatMember member)
    {
        var others = members.Values.Where(other => other.Room == member.Room && other.Player != member.Player);
        var history = new ChatHistory { roomId = member.Room };
        history.msgs.AddRange(transaction.Database.Read(
            "SELECT message FROM messages WHERE room = $room ORDER BY number",
            row => Codec.Deserialize<ChatMessage>((byte[])row[0]), ("room", member.Room)));
        history.participants.AddRange(others.Append(member)
            .Concat(ComputerPlayers.In(transaction, member.Room).Select(player => ChatMember.For(player, member.Room)))
            .Select(one => new Participant { userId = one.User, alias = one.Alias, status = PresenceStatus.AVAILABLE }));
        Dismiss(transaction, member.Room, member.Player);
        transaction.Afterwards(() =>
        {
            TellOthers(member, ChatMessageType.AvailableMessage);
            members[session] = member;
            session.NoteLogin();
            session.WhenEnded(() => Leave(session));
        });
        return history;
    }

    /// <summary>Tells the room that a computer player has joined. Computer players are present without a session.</summary>
    public void Greet(Transaction transaction, string room, Player computer)
    {
        var member = ChatMember.For(computer, room);
        transaction.Afterwards(() => TellOthers(member, ChatMessageType.AvailableMessage));
    }

    /// <summary>
    /// Sends the message to everybody in the room, including its sender. If the history is full, it loses the oldest message of
    /// the address, and there of the sender, with the most messages.
    /// </summary>
    public void Say(Transaction transaction, string room, ChatMessage message)
    {
        if (IsHistory(message))
        {
            transaction.Database.Execute(
                """
                INSERT INTO messages (room, message, speaker, origin) VALUES ($room, $message, $speaker, $origin);
                DELETE FROM messages WHERE (SELECT count(*) FROM messages WHERE room = $room) > $most AND number = (
                    SELECT number FROM (
                        SELECT number, count(*) OVER (PARTITION BY origin) AS ofOrigin,
                            count(*) OVER (PARTITION BY speaker) AS ofSpeaker
                        FROM messages WHERE room = $room)
                    ORDER BY ofOrigin DESC, ofSpeaker DESC, number LIMIT 1)
                """,
                ("room", room), ("message", Codec.Serialize(message)), ("speaker", message.senderId ?? ""),
                ("origin", OriginOf(message.senderId)), ("most", Limits.ChatHistory));
        }
        transaction.Afterwards(() => Broadcast(room, message));
    }

    /// <summary>
    /// Closes the player's session in the room after the transaction. The player still receives the transaction's earlier
    /// messages.
    /// </summary>
    public void Dismiss(Transaction transaction, string room, long player) => transaction.Afterwards(() =>
    {
        foreach (var (session, _) in members.Where(entry => entry.Value.Room == room && entry.Value.Player == player))
        {
            // Close the session first: a message that arrives after the member is removed must not be acknowledged.
            session.Close();
            members.TryRemove(session, out _);
        }
    });

    public void Forget(Transaction transaction, string room) =>
        transaction.Database.Execute("DELETE FROM messages WHERE room = $room", ("room", room));

    private string OriginOf(string? speaker) =>
        long.TryParse(speaker, NumberStyles.None, CultureInfo.InvariantCulture, out var id) ? OriginOf(id) : "";

    /// <summary>
    /// Whether new sessions need the message. All other types report changes of the guild, which clients load at login.
    /// </summary>
    private static bool IsHistory(ChatMessage message) => (ChatMessageType)message.type is ChatMessageType.BasicMessage
        or ChatMessageType.JoinMessage or ChatMessageType.FriendlyBattleMessage or ChatMessageType.PromotionMessage
        or ChatMessageType.ClanCreatedMessage;

    private void Leave(ClientSession session)
    {
        lock (Server.Database.Gate)
        {
            if (members.TryRemove(session, out var member))
                TellOthers(member, ChatMessageType.OfflineMessage);
        }
    }

    private void TellOthers(ChatMember member, ChatMessageType presence) =>
        Broadcast(member.Room, new ChatMessage { type = (int)presence, senderId = member.User, time = (ulong)Server.Now });

    private void Broadcast(string room, ChatMessage message)
    {
        foreach (var (session, _) in members.Where(entry => entry.Value.Room == room))
            session.Push(HandlerCodeChat.NEW_MESSAGE_BROADCAST, new NewMessageBroadcast { msg = message, roomId = room });
    }
}
