using System.Net;
using System.Threading;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// Runs all of the game's servers: accounts, game world, battles, chat, analytics, settings and content, each at its own port.
/// Clients only need the address of the settings.
/// </summary>
public sealed class GameServer : IDisposable
{
    /// <summary>The number of consecutive ports that a server uses, from its configured port on.</summary>
    public const int PortCount = 6;

    private readonly FrameServer accountServer;
    private readonly FrameServer worldServer;
    private readonly FrameServer battleServer;
    private readonly FrameServer chatServer;
    private readonly FrameServer analyticsServer;
    private readonly WebServer webServer;
    private readonly RateLimitedLog log;
    private readonly TokenBucket unsavedLines = new(Limits.UnsavedLines, TimeProvider.System);
    private readonly BattleClock battleClock;
    private long lead;
    private int isDisposed;
    private int hasLoggedUnsaved;

    private GameServer(ServerOptions options)
    {
        Options = options;
        log = new RateLimitedLog(options.Log, options.PlayersOfAddress);
        battleClock = new BattleClock(options.BattleTime);
        Database = new Database(options.DataFile);
        Features = new Features(this, options.FurtherFeatures);
        Accounts = Features.Get<Accounts>();
        Chat = Features.Get<ChatRooms>();
        World = new GameWorld(this);
        MatchMaker = new MatchMaker(this);
        StartFeatures();
        Battles = new BattleRegistry(this);
        Datagrams = new DatagramServer(this, EndPoint(3));
        battleServer = Listen("battles", ServerTypeZL.WizardBattleServer, new Serializer(), 3);
        // Resume before players can log in, because their login names the battle that they are in.
        Battles.Resume();
        accountServer = Listen("accounts", ServerType.Overseer, new Serializer(), 1);
        worldServer = Listen("world", ServerType.Gameworld, new Serializer(), 2);
        chatServer = Listen("chat", ServerType.Chat, new ChatSerializer(), 4);
        analyticsServer = Listen("analytics", ServerType.VorhaleAnalytics, new AnalyticsSerializer(), 5);
        webServer = new WebServer(this, EndPoint(0));
        World.Start();
        Log($"server started, settings URL: {SettingsUrl}");
    }

    /// <summary>The address at which clients start.</summary>
    public string SettingsUrl => WebRoot + SettingsDocuments.Path;

    public int AccountPort => accountServer.Port;
    public int WorldPort => worldServer.Port;
    public int BattlePort => battleServer.Port;
    public int DatagramPort => Datagrams.Port;
    public int ChatPort => chatServer.Port;
    public int AnalyticsPort => analyticsServer.Port;

    /// <summary>
    /// Raised before a request is executed, on any thread, with the server's name, the message code and the transaction id.
    /// </summary>
    public event Action<string, int, int>? Executing;

    /// <summary>
    /// Raised for each analytics event that a client reports, in that client's order. It can be raised on any thread.
    /// </summary>
    public event Action<Event>? Tracked;

    internal ServerOptions Options { get; }
    internal Database Database { get; }
    internal Features Features { get; }

    // Separate queues, so that attackers who guess proofs or passwords don't delay logins to the circle or the judging of
    // battles.
    internal BackgroundWorkQueue Hashing { get; } = new();
    internal BackgroundWorkQueue CircleLogins { get; } = new();
    internal BackgroundWorkQueue Judging { get; } = new();

    /// <summary>
    /// The records that <see cref="WorldRecords.AllForReading{T}"/> has deserialised. Guarded by the world's lock.
    /// </summary>
    internal Dictionary<(string Kind, string Key), object> KnownRecords { get; } = [];

    // These limits apply to all ports together.
    internal SharedByteLimit UnfinishedFrames { get; } = new(Limits.BytesUnfinished);
    internal SharedByteLimit UndeliveredFrames { get; } = new(Limits.BytesUndelivered);
    internal SharedByteLimit KeptFrames { get; } = new(Limits.BytesKept);

    internal Accounts Accounts { get; }
    internal GameWorld World { get; }
    internal ChatRooms Chat { get; }
    internal MatchMaker MatchMaker { get; }
    internal BattleRegistry Battles { get; }
    internal DatagramServer Datagrams { get; }
    internal Serializer Codec { get; } = new();
    internal FaultInjector? FaultInjector => Options.FaultInjector;
    internal SettingsProvider Mechanics => Options.Mechanics ?? SettingsProvider.DefaultProvider;
    internal int BattleTickMillis => Options.BattleTickMillis;
    internal string PublicAddress => Options.VisibleAddress;
    internal string WebRoot => webServer.Root;
    internal int MinimalVersion => Features.Get<SettingsDocuments>().MinimalVersion;
    internal int MechanicsVersion => Features.Get<SettingsDocuments>().MechanicsVersion;

    /// <summary>The server's time in milliseconds since 1970. All clients set their clocks by it.</summary>
    internal long Now => Options.Time.GetUtcNow().ToUnixTimeMilliseconds() + lead;

    /// <summary>The time for battle ticks and matchmaking, in milliseconds.</summary>
    internal long BattleNow => battleClock.Now;

    /// <summary>False for a test's clock. It may run much faster, so timers check it more often.</summary>
    internal bool KeepsRealTime => Options.BattleTime == TimeProvider.System;

    /// <summary>Starts a server. It runs on its own threads until it is disposed.</summary>
    public static GameServer Start(ServerOptions options) => new(options);

    /// <summary>Makes the first login faster. It can run on any thread, and changes nothing.</summary>
    public void WarmUp() => Guard("warm-up", () => WorldLogin.WarmUp(this));

    /// <summary>
    /// Sets and returns a new password for a member of a circle who has forgotten his, and signs out all of the member's devices.
    /// Returns null if nobody has the name.
    /// </summary>
    public string? ForgetPassword(string name) => Features.Get<Circle>().NewPasswordOf(name);

    /// <summary>Returns the players with this name, and the one with this number.</summary>
    public IReadOnlyList<PlayerSummary> FindPlayers(string nameOrNumber) => Database.Read(
        "SELECT id, name, rating FROM players WHERE name = $text COLLATE NOCASE OR CAST(id AS TEXT) = $text ORDER BY id",
        row => new PlayerSummary(row.GetInt64(0), row.GetString(1), row.GetInt32(2)), ("text", nameOrNumber));

    /// <summary>Bans a player, or lifts the ban.</summary>
    public void SetBanned(long player, bool isBanned) => World.Transact(transaction =>
    {
        Accounts.SetBanned(player, isBanned);
        if (isBanned && transaction.Find(player) is { } found)
            World.AskToLogInAgain(found);
    });

    /// <summary>Deletes a player as if he had asked for it himself. Returns false if he is in a battle.</summary>
    public bool DeletePlayer(long player) => World.Transact(transaction => DeleteAccount.Delete(transaction.Find(player)!));

    public void Dispose()
    {
        if (Interlocked.Exchange(ref isDisposed, 1) != 0)
            return;
        World.Dispose();
        webServer.Dispose();
        accountServer.Dispose();
        worldServer.Dispose();
        battleServer.Dispose();
        chatServer.Dispose();
        analyticsServer.Dispose();
        Battles.Dispose();
        Datagrams.Dispose();
        Database.Dispose();
    }

    /// <param name="cause">The address whose clients have caused the line. It can fill only a part of the log.</param>
    internal void Log(string line, IPAddress? cause = null)
    {
        // Requests that are interrupted by the shutdown fail. These errors are not logged.
        if (isDisposed == 0)
            log.Write(line, cause);
    }

    /// <summary>
    /// Logs an error with its stack trace. If the disk is full, every change fails for the same reason, so the following ones get
    /// a short line from time to time.
    /// </summary>
    internal void LogFailure(string what, Exception error, IPAddress? cause = null)
    {
        if (error is not NotSavedException || Interlocked.Exchange(ref hasLoggedUnsaved, 1) == 0)
            Log($"{what} failed: {error}", cause);
        else if (unsavedLines.Take())
            Log($"Changes cannot be saved. {error.Message}");
    }

    /// <summary>Runs the action, and logs an exception instead of passing it on.</summary>
    internal void Guard(string what, Action work)
    {
        try
        {
            work();
        }
        catch (Exception error)
        {
            LogFailure(what, error);
        }
    }

    internal void OnTracked(Event tracked) => Tracked?.Invoke(tracked);

    internal void OnExecuting(string server, Message message) =>
        Executing?.Invoke(server, message.HandlerCode, message.TransactionId);

    private void StartFeatures()
    {
        try
        {
            World.Transact(_ => Features.Migrate(Database));
            // If the machine's clock was ahead and has been corrected, the world's time continues from the latest login.
            // Otherwise, chests, gifts and quests would not continue until the wrong date is reached again.
            lead = Math.Max(0, Accounts.LatestLogin - Now);
            World.Transact(transaction =>
            {
                foreach (var feature in Features.All)
                    feature.Start(transaction);
            });
        }
        catch
        {
            Database.Dispose();
            throw;
        }
    }

    private FrameServer Listen(string name, int serverType, MessageCodec codec, int offset) =>
        new(this, name, serverType, codec, EndPoint(offset));

    private IPEndPoint EndPoint(int offset) => new(Options.Address, Options.Port == 0 ? 0 : Options.Port + offset);
}
