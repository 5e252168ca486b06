namespace Gloamcraft.Server;

/// <summary>
/// The limits for one player, one address, and all clients that have not logged in. Normal players never reach any of them. The
/// operator of <c>game server</c> can change those that <see cref="ServerOptions"/> contains.
/// </summary>
internal static class Limits
{
    /// <summary>How many players may share an address, unless the operator expects another number.</summary>
    public const int UsualPlayersOfAddress = 32;

    // Connections.

    /// <summary>
    /// The connections at each port. When they are used up, the address with the most connections without a login loses
    /// one of them.
    /// </summary>
    public const int Connections = 10_000;

    /// <summary>The same for the web server, where each connection needs more memory and most are short.</summary>
    public const int WebConnections = 1000;

    /// <summary>
    /// The connections at each port for each player behind an address: one, some dead ones, and simultaneous downloads.
    /// </summary>
    public const int ConnectionsOfPlayer = 8;

    /// <summary>Clients log in immediately after connecting. This is long enough for slow connections.</summary>
    public static readonly TimeSpan LoginTimeout = TimeSpan.FromSeconds(15);

    /// <summary>
    /// The time for sending a request, which is short, and for the whole exchange, which can include a large file.
    /// </summary>
    public static readonly TimeSpan WebRequestTimeout = TimeSpan.FromSeconds(10), WebExchangeTimeout = TimeSpan.FromMinutes(10);

    /// <summary>A connection without any packet from the client for this time is dead, and its player has left.</summary>
    public static readonly TimeSpan ConnectionTimeout = TimeSpan.FromSeconds(40);

    /// <summary>After a connection was closed, the client has this time to receive the remaining data.</summary>
    public static readonly TimeSpan CloseTimeout = TimeSpan.FromSeconds(10);

    // Sessions that can be resumed on a new connection.

    /// <summary>How long a session waits for its client to reconnect. Afterwards the client has to log in again.</summary>
    public static readonly TimeSpan SessionResumeTimeout = TimeSpan.FromMinutes(15);

    /// <summary>
    /// The number of waiting sessions at each port. Above it, the address with the most of them loses its oldest.
    /// </summary>
    public const int AbsentSessions = 1000;

    /// <summary>
    /// How many earlier requests are recognised if they are repeated, and how many bytes of their answers are stored. The last
    /// answer is always stored.
    /// </summary>
    public const int RememberedRequests = 256, BytesOfRememberedAnswers = 128 << 10;

    /// <summary>If a client has not confirmed this much data, a new login is faster than sending it again.</summary>
    public const int BytesOfUnconfirmedPushes = 256 << 10;

    // Memory.

    /// <summary>The largest request. The game's client never sends a larger one.</summary>
    public const int BytesOfRequest = 256 << 10;

    /// <summary>The largest request of a client that has not logged in.</summary>
    public const int BytesOfLogin = 16 << 10;

    /// <summary>
    /// The game's logins are shorter. Decoding a longer request takes time, so each address does that for one at a time.
    /// </summary>
    public const int BytesOfUsualLogin = 2 << 10;

    /// <summary>
    /// The header and the body of a request to the web server. The longest body is a message to the support desk.
    /// </summary>
    public const int BytesOfWebHead = 8 << 10, BytesOfWebBody = 64 << 10;

    /// <summary>
    /// The size of one state dump, which is five times that of a crowded battle, and the size of all that arrive at the same
    /// time.
    /// </summary>
    public const int BytesOfBattleDump = 1 << 20, BytesOfLongWebBodies = 8 << 20;

    /// <summary>
    /// The number of simultaneous requests to the validator, and the size of one, which is twice that of the longest battle.
    /// </summary>
    public const int ValidatorCalls = 32, BytesOfValidatorBody = 2 << 20;

    /// <summary>
    /// The total size of requests that wait for the validator. This is enough for hundreds of recorded battles. Above it, the
    /// address with the largest total loses its largest request.
    /// </summary>
    public const int BytesWaitingForValidator = 16 << 20;

    /// <summary>For all connections together: incomplete requests, and data that clients have not received yet.</summary>
    public const long BytesUnfinished = 8 << 20, BytesUndelivered = 32 << 20;

    /// <summary>For all sessions together: answers and pushes that are stored in case a connection breaks.</summary>
    public const long BytesKept = 40 << 20;

    /// <summary>If a client has not received this much data, the server reads no further request from it.</summary>
    public const int BytesUndeliveredBeforeRequest = 64 << 10;

    /// <summary>A client that has not received this much data, including pushes, is disconnected.</summary>
    public const int BytesUndeliveredOfConnection = 1 << 20;

    /// <summary>The number of cached player profiles. Each takes a few kilobytes.</summary>
    public const int CachedProfiles = 3000;

    // The disk.

    /// <summary>
    /// The number of stored state dumps, and how many one address can send. The oldest ones are deleted.
    /// </summary>
    public const int BattleDumps = 100;
    public static readonly RateLimit BattleDumpsOfAddress = RateLimit.PerMinute(10, 0.01) with { IsOfAddress = true };

    /// <summary>
    /// The characters in the log: enough for the battles of a busy day and a hundred detailed errors. Unknown clients can cause
    /// log entries, too.
    /// </summary>
    public static readonly RateLimit LogCharacters = new(1 << 20, 100);

    /// <summary>The characters in the log that one address can cause.</summary>
    public static readonly RateLimit LogCharactersOfAddress = new(100 << 10, 10) { IsOfAddress = true };

    /// <summary>How often the log repeats that changes cannot be saved.</summary>
    public static readonly RateLimit UnsavedLines = RateLimit.PerMinute(1, 1);

    /// <summary>The length of a log entry and of a path in it. The beginning contains the important part.</summary>
    public const int CharactersOfLogLine = 4000, CharactersOfLoggedPath = 100;

    /// <summary>How many errors of one client are logged.</summary>
    public const int LoggedErrors = 10;

    /// <summary>
    /// The battles in a player's history, which are ten pages, and how many recordings are deleted at once when the disk space is
    /// used up.
    /// </summary>
    public const int RecordingsOfPlayer = 100, RecordingsAtOnce = 20;

    /// <summary>The number of devices on which a player is logged in, and of networks that are linked to an account.</summary>
    public const int ProofsOfAccount = 20, IdentitiesOfAccount = 10;

    /// <summary>
    /// The length of an identity at another network, a device's name, a language code and a purchase number. Real ones are much
    /// shorter.
    /// </summary>
    public const int CharactersOfIdentity = 256, CharactersOfDevice = 256, CharactersOfLanguage = 16, CharactersOfPurchase = 64;

    /// <summary>The size of the data that a client can store for itself. The game's client does not use this.</summary>
    public const int BytesOfPrototypeState = 4 << 10;

    /// <summary>
    /// The number of tickets that are stored for each player, and the number and length of a ticket's entries. Clients show the
    /// last thirty.
    /// </summary>
    public const int Tickets = 30, TicketEntries = 100, CharactersOfTicket = 6000;

    /// <summary>
    /// New tickets and entries. Clients can name any player as the sender, so only the address limits the disk space.
    /// </summary>
    public static readonly RateLimit TicketEntriesOfAddress = RateLimit.PerMinute(30, 1) with { IsOfAddress = true };

    /// <summary>The length of an answer to a question in the news.</summary>
    public const int CharactersOfMailAnswer = 1000;

    // Requests. Above these limits, requests are delayed and not refused.

    /// <summary>The number of requests. A login needs about twenty at once, and a battle ten in a second.</summary>
    public static readonly RateLimit Requests = new(500, 50);

    /// <summary>
    /// The bytes of requests and their answers. The largest are those of a login, with about ten thousand bytes.
    /// </summary>
    public static readonly RateLimit Bytes = new(1 << 20, 256 << 10);

    /// <summary>
    /// The share of the players behind one address who send requests at the same time. It reduces their common limit.
    /// </summary>
    public const double BusyPlayers = 0.25;

    /// <summary>
    /// How many seconds the requests from one address may hold the world's lock. A thousand players need a few hundredths.
    /// </summary>
    public static readonly RateLimit WorldTime = new(2, 0.25);

    /// <summary>
    /// How long an address waits after one of its requests has exceeded the limits. All players there wait, so it is short.
    /// </summary>
    public static readonly TimeSpan LongestPause = TimeSpan.FromSeconds(0.2);

    /// <summary>The number of players in one request, which is twice the longest list that a client shows.</summary>
    public const int PlayersOfRequest = 200;

    /// <summary>
    /// New accounts for an address that this many players may share. With the default number, fifty people can register at once,
    /// and twenty more in each hour. Accounts are never deleted automatically.
    /// </summary>
    public static RateLimit Registrations(int players) => RateLimit.PerMinute(1.6, 0.01) * Math.Max(2, players);

    // Battles.

    /// <summary>
    /// How many arranged battles a player, and all players of one address, may miss. Above the limit, they only get bots for a
    /// while, and players of the same address can only meet each other.
    /// </summary>
    public static readonly RateLimit MissedBattles = RateLimit.PerMinute(3, 0.1),
        MissedBattlesOfAddress = RateLimit.PerMinute(4, 0.2) with { IsOfAddress = true };

    /// <summary>
    /// How many battles a player may lose time with because the opponent has missed them. Above the limit, the player only meets
    /// players whose address has missed none lately. So even many addresses cannot spoil one battle after the other.
    /// </summary>
    public static readonly RateLimit SpoiledBattles = RateLimit.PerMinute(1, 0.1);

    /// <summary>
    /// The number of a player's actions in one tick, which is more than any player needs. The rest is accepted later.
    /// </summary>
    public const int ActionsPerTick = 50;

    /// <summary>The number of targets of one action, which is more than the units on any field.</summary>
    public const int TargetsOfAction = 500;

    /// <summary>The total size of a player's actions in a battle, which is several times that of the longest battle.</summary>
    public const int BytesOfActions = 128 << 10;

    /// <summary>
    /// How far the id of an action may be ahead of the highest one so far. Clients start at the current time in milliseconds.
    /// With this limit, which is some centuries, a player cannot use up all ids of a battle.
    /// </summary>
    public const long LargestActionIdStep = 1L << 44;

    /// <summary>
    /// Logins to a battle. Each is answered with all its ticks so far. A bad connection needs one every few seconds.
    /// </summary>
    public static readonly RateLimit BattleEntries = new(10, 0.5);

    /// <summary>
    /// Reports that a battle has ended. The server simulates the whole battle to check one. More reports are stored, but not
    /// checked at once.
    /// </summary>
    public static readonly RateLimit BattleReports = new(3, 0.1);

    /// <summary>The number of datagrams to a battle, which needs ten in a second.</summary>
    public static readonly RateLimit Datagrams = new(500, 50);

    /// <summary>The number of state hashes that wait for the other player's, which are those of more than a minute.</summary>
    public const int WaitingStates = 200;

    // Interactions between players.

    /// <summary>Messages in the chat. This is faster than anybody can type.</summary>
    public static readonly RateLimit ChatLines = RateLimit.PerMinute(20, 30);

    /// <summary>The same for all members of a guild with the same address, which can be a whole guild of friends.</summary>
    public static readonly RateLimit ChatLinesOfAddress = RateLimit.PerMinute(120, 60) with { IsOfAddress = true };

    /// <summary>The length of a chat message, and of the text of a challenge.</summary>
    public const int CharactersOfChatLine = 200;

    /// <summary>The number of messages in a chat's history.</summary>
    public const int ChatHistory = 50;

    /// <summary>Challenges to friends or the whole guild, including those that were cancelled.</summary>
    public static readonly RateLimit Challenges = RateLimit.PerMinute(5, 4);

    /// <summary>All members are told when somebody joins or applies. A founder may invite all friends at once.</summary>
    public static readonly RateLimit GuildsEntered = RateLimit.PerMinute(5, 1), Invitations = RateLimit.PerMinute(30, 5);

    /// <summary>
    /// How many players of one address may enter the same guild or apply to it: half of its places. The leader's address has no
    /// limit.
    /// </summary>
    public static readonly RateLimit GuildEntriesOfAddress = RateLimit.PerMinute(15, 0.02) with { IsOfAddress = true };

    /// <summary>
    /// Attempts to guess passwords and words of circles, for each member who changes the circle, and for each address, from which
    /// thirty friends may sign in at the same time. This many attempts find only the most common ones.
    /// </summary>
    public static readonly RateLimit Guesses = new(1, 0.5), GuessesOfAddress = new(40, 0.5) { IsOfAddress = true };

    /// <summary>The number of friends in a circle that are shown, beginning with those who played last.</summary>
    public const int ShownFriends = 100;

    /// <summary>
    /// The number of sign-ins that are in progress, and how long a name is reserved for somebody who never plays. Above the
    /// number, the address with the most sign-ins loses its oldest.
    /// </summary>
    public const int VisitsOfCircle = 1000;
    public const long TimeOfIdleMember = UnixTime.Week;

    /// <summary>How many unused names are deleted at once, which takes a few milliseconds.</summary>
    public const int UnusedMembersAtOnce = 1000;

    /// <summary>After this many refusals by the same player, a player or guild cannot ask him again for ten minutes.</summary>
    public static readonly RateLimit Declined = RateLimit.PerMinute(2, 0.1);

    /// <summary>
    /// The number of players who were removed from a guild and need an invitation to return. Only the last ones are stored.
    /// </summary>
    public const int RemovedMembers = 100;

    /// <summary>
    /// The number of open applications to a guild, and of invitations and bookmarks of a player. A full guild refuses the oldest
    /// application of the address with the most.
    /// </summary>
    public const int ApplicationsToGuild = 50, InvitationsOfPlayer = 20, Bookmarks = 50;
}
