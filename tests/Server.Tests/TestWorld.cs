using System.IO;
using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Platform;

namespace Gloamcraft.Server.Tests;

/// <summary>
/// A server with the game's records, a temporary database, fixed random numbers and a stepped clock. If the server logs an error,
/// the test fails at its end.
/// </summary>
internal sealed class TestWorld : IDisposable
{
    /// <summary>The date at the start, which is a Monday.</summary>
    public static readonly DateTimeOffset Beginning = new(2030, 1, 7, 9, 0, 0, TimeSpan.Zero);

    private static readonly Lazy<SettingsProvider> records = new(() =>
    {
        Content.AddAssembly(typeof(SettingsProvider).Assembly);
        Content.AddFieldMark(typeof(StreamedAttribute));
        return new ResourceSettingsProvider(Content.Load<BaseMechanicsSettings>);
    });

    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("gloamcraft");
    private readonly List<TestPlayer> players = [];
    private ServerOptions options;

    public TestWorld(Func<ServerOptions, ServerOptions>? change = null)
    {
        options = new ServerOptions
        {
            DataFile = Path.Combine(folder.FullName, "server.db"),
            Mechanics = Mechanics,
            Time = Time,
            SkipsTutorials = true,
            Random = new Random(1),
            FaultInjector = FaultInjector,
            Log = Log.Enqueue,
            RateLimitFactor = 1000,
        };
        options = change?.Invoke(options) ?? options;
        Server = GameServer.Start(options);
    }

    public static SettingsProvider Mechanics => records.Value;

    public GameServer Server { get; private set; }
    public SteppedTime Time { get; } = new(Beginning);
    public FaultInjector FaultInjector { get; } = new();
    public System.Collections.Concurrent.ConcurrentQueue<string> Log { get; } = new();
    public long Now => Server.Now;

    /// <summary>Logs in. The same name gives the same player.</summary>
    public TestPlayer Join(string name) => Join(name, TestClient.Home);

    /// <param name="home">The player's address.</param>
    /// <param name="canResume">Whether the session can be resumed.</param>
    public TestPlayer Join(string name, string home, bool canResume = false)
    {
        players.Add(new TestPlayer(this, name, home, canResume));
        return players[^1];
    }

    /// <summary>Advances the clock, and waits until the server has done everything that has become due.</summary>
    public void Pass(TimeSpan time)
    {
        Time.Advance(time);
        Server.World.TickIfDue();
    }

    /// <summary>Starts a new server with the files as they are now, as after a crash. All players have to log in again.</summary>
    public void Restart(Func<ServerOptions, ServerOptions>? change = null)
    {
        var copy = CopyFiles();
        Stop();
        options = (change?.Invoke(options) ?? options) with { DataFile = copy };
        Server = GameServer.Start(options);
    }

    /// <summary>Copies the files as a crash would leave them now. Returns the name of the database.</summary>
    public string CopyFiles()
    {
        var target = folder.CreateSubdirectory(Guid.NewGuid().ToString("N")).FullName;
        lock (Server.Database.Gate)
        {
            foreach (var file in Directory.GetFiles(Path.GetDirectoryName(options.DataFile)!))
                File.Copy(file, Path.Combine(target, Path.GetFileName(file)));
        }
        return Path.Combine(target, Path.GetFileName(options.DataFile));
    }

    public void Dispose()
    {
        Stop();
        folder.Delete(true);
        var failures = string.Join('\n', Log.Where(line => line.Contains(" failed: ")));
        Assert.True(failures == "", failures);
    }

    private void Stop()
    {
        Server.Dispose();
        players.ForEach(player => player.Dispose());
        players.Clear();
    }
}
