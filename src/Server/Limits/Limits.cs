namespace Gloamcraft.Server;

/// <summary>
/// What one player, one address and all strangers together may have of the server. Honest players meet none of these, however
/// fast they are. Operators of <c>game server</c> change those that <see cref="ServerOptions"/> has as well.
/// </summary>
internal static class Limits
{
    // Connections.

    /// <summary>At each port. Whoever comes then takes the place of the stranger who has waited longest.</summary>
    public const int Connections = 10_000;

    /// <summary>The same for the web server, where each needs more memory and most are over in a moment.</summary>
    public const int WebCalls = 1000;

    /// <summary>At each port, for each player behind an address: one, a few that have died, and downloads side by side.</summary>
    public const int ConnectionsOfPlayer = 8;

    /// <summary>A client logs in as soon as it is connected, and has to be able to do so on a slow line.</summary>
    public static readonly TimeSpan TimeToLogIn = TimeSpan.FromSeconds(15);

    /// <summary>A settings form is small. An answer can be a large file on a slow line.</summary>
    public static readonly TimeSpan TimeToAskTheWeb = TimeSpan.FromSeconds(10), TimeOfWebCall = TimeSpan.FromMinutes(10);

    /// <summary>Without a sign of life from the other machine a line is dead, and its player has left.</summary>
    public static readonly TimeSpan TimeOfDeadLine = TimeSpan.FromSeconds(40);

    /// <summary>Who is being shown out gets so long to take what was sent before.</summary>
    public static readonly TimeSpan TimeToSayGoodbye = TimeSpan.FromSeconds(10);

    // Sessions that outlive their connections.

    /// <summary>Longer than any tunnel. Then the client logs in anew.</summary>
    public static readonly TimeSpan TimeOfAbsence = TimeSpan.FromMinutes(15);

    /// <summary>Of players, and as many of strangers: beyond that the longest absent go.</summary>
    public const int AbsentSessions = 1000;

    /// <summary>
    /// So many requests back, a repeated one is still known, and so many bytes back its answer: the last one always is.
    /// </summary>
    public const int RememberedRequests = 256, BytesOfRememberedAnswers = 128 << 10;

    /// <summary>A client that has confirmed so little is better off with a new login.</summary>
    public const int BytesOfUnconfirmedPushes = 256 << 10;

    // Memory.

    /// <summary>The largest request. No client of the game sends a larger one.</summary>
    public const int BytesOfRequest = 256 << 10;

    /// <summary>The largest request of a client that has not logged in.</summary>
    public const int BytesOfLogin = 16 << 10;

    /// <summary>The head and the body of a call to the web server. The longest body is a message to the support desk.</summary>
    public const int BytesOfWebHead = 8 << 10, BytesOfWebBody = 64 << 10;

    /// <summary>
    /// The state of a crowded battle takes a fifth of the first. All that come at the same time share the other.
    /// </summary>
    public const int BytesOfBattleDump = 1 << 20, BytesOfLongWebBodies = 8 << 20;

    /// <summary>Recorded battles on their way to the validator, and the size of one: twice that of the largest.</summary>
    public const int ValidatorCalls = 32, BytesOfValidatorBody = 2 << 20;

    /// <summary>Hundreds of recorded battles that wait while another one is played anew.</summary>
    public const int BytesWaitingForValidator = 16 << 20;

    /// <summary>
    /// All connections together: requests that have arrived in part, and answers and pushes that the clients have not received yet.
    /// </summary>
    public const long BytesUnfinished = 8 << 20, BytesUntaken = 32 << 20;

    /// <summary>All sessions together: answers and pushes that are kept in case they are lost with a connection.</summary>
    public const long BytesKept = 64 << 20;

    /// <summary>With so many bytes untaken, no further request is read: who doesn't take answers gets no more.</summary>
    public const int BytesUntakenBeforeRequest = 64 << 10;

    /// <summary>Pushes come unasked. A client that leaves so many bytes untaken is gone.</summary>
    public const int BytesUntakenOfConnection = 1 << 20;

    /// <summary>Descriptions of players, with a few kilobytes each, that are at hand for who asks for them.</summary>
    public const int KnownPeople = 3000;

    // The disk.

    /// <summary>States of battles that ran apart. The latest are kept.</summary>
    public const int BattleDumps = 100;

    /// <summary>A busy day's battles and a hundred failures with all their details. Strangers can cause lines as well.</summary>
    public static readonly RateLimit LogSigns = new(1 << 20, 100);

    /// <summary>The cause of a failure stands at its beginning, and so does what is wrong with a path.</summary>
    public const int SignsOfLogLine = 4000, SignsOfLoggedPath = 100;

    /// <summary>The first mistakes of a client say what is wrong with it.</summary>
    public const int LoggedMistakes = 10;

    /// <summary>A player's battles in the history, ten pages of it, and how many go at once when there is no more room.</summary>
    public const int RecordingsOfPlayer = 100, RecordingsAtOnce = 20;

    /// <summary>Devices on which somebody is logged in, and networks by which one player can log in.</summary>
    public const int ProofsOfAccount = 20, IdentitiesOfAccount = 10;

    /// <summary>Of a name at another network, a device's name, a language's code, a purchase's number. Real ones are far shorter.</summary>
    public const int SignsOfIdentity = 256, SignsOfDevice = 256, SignsOfLanguage = 16, SignsOfPurchase = 64;

    /// <summary>What a client may keep at the server for itself. The game's own keeps nothing there.</summary>
    public const int BytesOfPrototypeState = 4 << 10;

    /// <summary>What the support desk keeps of a player, and of a ticket. Clients show the latest thirty.</summary>
    public const int Tickets = 30, TicketEntries = 100, SignsOfTicket = 6000;

    /// <summary>An answer to a question in the news.</summary>
    public const int SignsOfMailAnswer = 1000;

    // Requests. Whoever asks for more is served later, not refused.

    /// <summary>A login brings about twenty requests at once, and a battle ten in a second.</summary>
    public static readonly RateLimit Requests = new(500, 50);

    /// <summary>Requests and their answers. The largest are a login's, with some ten thousand bytes.</summary>
    public static readonly RateLimit Bytes = new(1 << 20, 256 << 10);

    /// <summary>All who share an address ask for no more than this part of them could: they don't all click at once.</summary>
    public const double BusyPlayers = 0.25;

    /// <summary>Seconds for which an address may hold the lock of the world. A thousand players need a few hundredths.</summary>
    public static readonly RateLimit WorldTime = new(2, 0.25);

    /// <summary>That one request can ask for: twice the longest list that a client shows.</summary>
    public const int PeopleOfRequest = 200;

    /// <summary>
    /// New accounts behind an address that so many players may share. With the usual number, fifty people can come at once, and
    /// twenty more in each hour. Accounts stay on the disk for good.
    /// </summary>
    public static RateLimit Registrations(int players) => RateLimit.PerMinute(1.6, 0.01) * Math.Max(2, players);

    // Battles.

    /// <summary>
    /// Battles for which a player, and all players of an address, may fail to appear. Beyond that, they only meet bots for a while,
    /// and players of the same address meet each other.
    /// </summary>
    public static readonly RateLimit MissedBattles = RateLimit.PerMinute(1, 0.1), MissedBattlesOfAddress = RateLimit.PerMinute(4, 0.2);

    /// <summary>More than any player does within a tick or has waiting; the rest is taken when there is room again.</summary>
    public const int PlaysAtOnce = 50;

    /// <summary>More units than a field ever holds.</summary>
    public const int TargetsOfPlay = 500;

    /// <summary>Several times what a player can play in the longest battle.</summary>
    public const int BytesOfPlays = 128 << 10;

    /// <summary>
    /// Clients number their plays from the time of day in milliseconds, and on from the highest number in the ticks. Centuries
    /// at a time, nobody uses up the numbers of a battle.
    /// </summary>
    public const long StepOfPlayNumbers = 1L << 44;

    /// <summary>To a battle, which needs ten in a second.</summary>
    public static readonly RateLimit Datagrams = new(500, 50);

    /// <summary>States of a battle that wait for the other player's: those of more than a minute.</summary>
    public const int WaitingStates = 200;

    // People among each other.

    /// <summary>Faster than anybody types.</summary>
    public static readonly RateLimit ChatLines = RateLimit.PerMinute(20, 30);

    /// <summary>The same for all members of a guild who share an address.</summary>
    public static readonly RateLimit ChatLinesOfAddress = RateLimit.PerMinute(60, 60);

    /// <summary>A line in the chat is one thought, and so is a taunt.</summary>
    public const int SignsOfChatLine = 200;

    /// <summary>The lines that a newcomer finds in a guild's chat.</summary>
    public const int ChatHistory = 50;

    /// <summary>To friends or the whole guild, whether they are taken back or not.</summary>
    public static readonly RateLimit Challenges = RateLimit.PerMinute(5, 4);

    /// <summary>Members hear of each who joins or wants to. Whoever founds a guild invites all friends at once.</summary>
    public static readonly RateLimit GuildsEntered = RateLimit.PerMinute(5, 1), Invitations = RateLimit.PerMinute(30, 5);

    /// <summary>Players of one address who enter the same guild, or apply to it.</summary>
    public static readonly RateLimit GuildSeatsOfAddress = RateLimit.PerMinute(8, 0.02);

    /// <summary>
    /// Of passwords and of circles' words, for each address, and for each member who looks for another circle. That many find
    /// only the commonest.
    /// </summary>
    public static readonly RateLimit Guesses = new(1, 0.5);

    /// <summary>Of a circle: those who were there last.</summary>
    public const int ShownFriends = 100;

    /// <summary>
    /// Between the name and the password of those who sign in; and how long a name is kept that never came to play.
    /// </summary>
    public const int VisitsOfCircle = 1000;
    public const long TimeOfIdleMember = UnixTime.Week;

    /// <summary>Names that are freed in one go, which takes a few milliseconds.</summary>
    public const int UnusedMembersAtOnce = 1000;

    /// <summary>So often does somebody say no to the same player or guild. Then that one cannot ask for ten minutes.</summary>
    public static readonly RateLimit Declined = RateLimit.PerMinute(2, 0.1);

    /// <summary>Those who were removed from a guild and need an invitation to come back: the latest.</summary>
    public const int RemovedMembers = 100;

    /// <summary>Open ones, of a guild and of a player. Nobody reads through more.</summary>
    public const int ApplicationsToGuild = 50, InvitationsOfPlayer = 20, Bookmarks = 50;
}
