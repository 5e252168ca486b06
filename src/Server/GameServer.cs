using System.Net;
using System.Threading;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// Stands in for the maker's servers: accounts, the game world, battles, chat, analytics, settings and content, each at a port
/// of its own. Clients need only the address of the settings.
/// </summary>
public sealed partial class GameServer : IDisposable
{
    private readonly ServerOptions options;
    private readonly Database database;
    private readonly FrameServer accountServer;
    private readonly FrameServer worldServer;
    private readonly SettingsServer settings;
    private int isDisposed;

    private GameServer(ServerOptions options)
    {
        this.options = options;
        database = new Database(options.DataFile);
        Accounts = new Accounts(database);
        World = new GameWorld(this, database);
        accountServer = Listen("accounts", ServerType.Overseer, new Serializer(), 1);
        worldServer = Listen("world", ServerType.Gameworld, new Serializer(), 2);
        settings = new SettingsServer(this, options);
        Log($"settings at {SettingsUrl}");
    }

    /// <summary>Where clients begin.</summary>
    public string SettingsUrl => settings.Url;

    public int AccountPort => accountServer.Port;
    public int WorldPort => worldServer.Port;

    /// <summary>Before a request is executed: the server's name, the code and the transaction id. On any thread.</summary>
    public event Action<string, int, int>? Executing;

    internal Accounts Accounts { get; }
    internal GameWorld World { get; }
    internal Mishaps? Mishaps => options.Mishaps;
    internal SettingsProvider Mechanics => options.Mechanics ?? SettingsProvider.DefaultProvider;
    internal string PublicAddress => options.VisibleAddress;
    internal int MinimalVersion => settings.MinimalVersion;
    internal int MechanicsVersion => settings.MechanicsVersion;

    /// <summary>Milliseconds since 1970, by which all clients set their clocks.</summary>
    internal long Now => DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();

    /// <summary>Runs until it is disposed, on threads of its own.</summary>
    public static GameServer Start(ServerOptions options) => new(options);

    public void Dispose()
    {
        if (Interlocked.Exchange(ref isDisposed, 1) != 0)
            return;
        settings.Dispose();
        accountServer.Dispose();
        worldServer.Dispose();
        database.Dispose();
    }

    internal void Log(string line) => options.Log(line);

    internal void OnExecuting(string server, Message message) => Executing?.Invoke(server, message.HandlerCode, message.TransactionId);

    private FrameServer Listen(string name, int serverType, MessageCodec codec, int offset) =>
        new(this, name, serverType, codec, new IPEndPoint(options.Address, options.Port == 0 ? 0 : options.Port + offset));
}
