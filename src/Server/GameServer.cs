using System.Net;
using System.Threading;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// Stands in for the maker's servers: accounts, the game world, battles, chat, analytics, settings and content, each at a port
/// of its own. Clients need only the address of the settings.
/// </summary>
public sealed class GameServer : IDisposable
{
    /// <summary>How many ports in a row a server with a given port takes.</summary>
    public const int PortCount = 6;

    private readonly FrameServer accountServer;
    private readonly FrameServer worldServer;
    private readonly FrameServer battleServer;
    private readonly FrameServer chatServer;
    private readonly FrameServer analyticsServer;
    private readonly WebServer webServer;
    private readonly RateLimitedLog log;
    private readonly BattleClock battleClock;
    private long lead;
    private int isDisposed;

    private GameServer(ServerOptions options)
    {
        Options = options;
        log = new RateLimitedLog(options.Log);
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
        // Before anybody logs in who was in one.
        Battles.Resume();
        accountServer = Listen("accounts", ServerType.Overseer, new Serializer(), 1);
        worldServer = Listen("world", ServerType.Gameworld, new Serializer(), 2);
        chatServer = Listen("chat", ServerType.Chat, new ChatSerializer(), 4);
        analyticsServer = Listen("analytics", ServerType.VorhaleAnalytics, new AnalyticsSerializer(), 5);
        webServer = new WebServer(this, EndPoint(0));
        World.Start();
        Log($"settings at {SettingsUrl}");
    }

    /// <summary>Where clients begin.</summary>
    public string SettingsUrl => WebRoot + SettingsDocuments.Path;

    public int AccountPort => accountServer.Port;
    public int WorldPort => worldServer.Port;
    public int BattlePort => battleServer.Port;
    public int DatagramPort => Datagrams.Port;
    public int ChatPort => chatServer.Port;
    public int AnalyticsPort => analyticsServer.Port;

    /// <summary>Before a request is executed: the server's name, the code and the transaction id. On any thread.</summary>
    public event Action<string, int, int>? Executing;

    /// <summary>Each event that a client tells the analytics server, in that client's order. On any thread.</summary>
    public event Action<Event>? Tracked;

    internal ServerOptions Options { get; }
    internal Database Database { get; }
    internal Features Features { get; }

    // Apart, so that strangers who guess proofs keep no battle from being judged, and those who guess passwords keep nobody out.
    internal BackgroundWorkQueue Hashing { get; } = new();
    internal BackgroundWorkQueue Proving { get; } = new();
    internal BackgroundWorkQueue Judging { get; } = new();

    /// <summary>What <see cref="WorldRecords.Look{T}"/> has unpacked. Guarded by the world's lock.</summary>
    internal Dictionary<(string Kind, string Key), object> KnownRecords { get; } = [];

    // Of all ports together.
    internal ByteBudget UnfinishedFrames { get; } = new(Limits.BytesUnfinished);
    internal ByteBudget UntakenFrames { get; } = new(Limits.BytesUntaken);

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

    /// <summary>Milliseconds since 1970, by which all clients set their clocks.</summary>
    internal long Now => Options.Time.GetUtcNow().ToUnixTimeMilliseconds() + lead;

    /// <summary>The milliseconds by which battles tick and opponents are waited for.</summary>
    internal long BattleNow => battleClock.Now;

    /// <summary>Another clock may run much faster, and is looked at more often.</summary>
    internal bool KeepsRealTime => Options.BattleTime == TimeProvider.System;

    /// <summary>Runs until it is disposed, on threads of its own.</summary>
    public static GameServer Start(ServerOptions options) => new(options);

    /// <summary>
    /// For a member of a circle who can't sign in any more: returns the new password, and whoever has found the old one out is
    /// signed out. None when nobody has the name.
    /// </summary>
    public string? ForgetPassword(string name) => Features.Get<Circle>().NewPasswordOf(name);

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

    internal void Log(string line)
    {
        // Whatever is still under way at the end fails, and nobody needs to know.
        if (isDisposed == 0)
            log.Write(line);
    }

    /// <summary>One failure must not stop all else.</summary>
    internal void Guard(string what, Action work)
    {
        try
        {
            work();
        }
        catch (Exception error)
        {
            Log($"{what} failed: {error}");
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
            // If the machine's clock was ahead and has been put right, the world's time goes on from there. Chests, gifts and
            // quests would otherwise wait until that date comes round again.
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
