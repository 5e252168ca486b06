using System.IO;
using System.Runtime.CompilerServices;
using Gloamcraft.Game;
using Gloamcraft.Server;

namespace Gloamcraft.Playthrough;

/// <summary>
/// Runs the whole real program with its server, and controls it like a person. There can be one in each process: see
/// <see cref="FreshProgram"/>. It throws when an error is logged or content is missing.
/// </summary>
public sealed partial class Play : IDisposable
{
    public const double FrameTime = 1.0 / 30;

    /// <summary>How long a step waits for what it needs, in seconds of the game's time.</summary>
    public const double Patience = 60;

    private readonly PlayOptions options;
    private readonly SteppedTime time;
    private readonly GameSpeed pace;
    private readonly List<string> log = [];
    private readonly PackedFolder? package;
    private GameServer? server;

    private Play(PlayOptions options)
    {
        NativeHeap.Limit();
        this.options = options;
        DataFolder = options.DataFolder == "" ? CreateScratchFolder() : Path.GetFullPath(options.DataFolder);
        PrivateFile.CreateFolder(DataFolder);
        time = new SteppedTime(DataFolder, options.Date);
        pace = new GameSpeed(realTime: options.Server != null);
        package = options.Package == null ? null : new PackedFolder(options.Package).OpenPackage();
        if (options.Server == null)
            StartServer();
        else
            ServerAddresses.SettingsUrl = LocalServer.SettingsUrl(options.Server);
        Host = TestHost.Start(HostOptions(), StartClient);
        Host.Draws = false;
    }

    public string DataFolder { get; }

    public TestHost Host { get; }

    public GameServer Server => server ?? throw new PlayException("The program's own server does not run.");

    /// <summary>Causes faults at the server.</summary>
    public FaultInjector FaultInjector { get; } = new();

    public bool HasPictures => options.Pictures && TestHost.HasDisplay;

    public static string? Scene => NavigationZL.Instance.CurrentScene?.SceneName;

    /// <summary>The game's time in seconds, without simulated sleep of the computer.</summary>
    private double SecondsAwake { get; set; }

    /// <summary>Raised after every frame.</summary>
    public event Action? Framed;

    /// <summary>Starts the program and runs its first frame.</summary>
    public static Play Start(PlayOptions? options = null) => new(options ?? new PlayOptions());

    /// <summary>
    /// Starts the program with an account past the tutorials, and waits for the main menu. It does not draw, which is faster.
    /// </summary>
    public static Play StartVeteran(PlayOptions? options = null) =>
        Start((options ?? new PlayOptions { Pictures = false }) with { Veteran = true }).Wait("MainMenu").Step(1);

    /// <summary>Runs frames until the condition is true.</summary>
    public Play Until(Func<bool> isSo, string what, double seconds = Patience)
    {
        for (var waited = 0.0; !isSo(); waited += FrameTime)
        {
            if (waited > seconds)
                throw new PlayException($"Waited {seconds} s for {what}. On the screen:\n{VisibleGui.Describe()}");
            Frame();
        }
        return this;
    }

    [Step("step SECONDS", "waits that long, in the game's time")]
    public Play Step(double seconds)
    {
        for (var passed = FrameTime / 2; passed < seconds; passed += FrameTime)
            Frame();
        return this;
    }

    [Step("clock HOURS", "simulates that the computer sleeps: the clocks of server and client jump")]
    public Play Sleep(double hours)
    {
        Host.Step(hours * 3600);
        return Step(1);
    }

    [Step("later HOURS", "moves only the server's clock, and tells the client: the player stays logged in")]
    public Play Later(double hours)
    {
        var milliseconds = (long)(hours * TimeUtils.MilisecondsInHour);
        time.Skipped += TimeSpan.FromMilliseconds(milliseconds);
        OffsetOf((SessionServerClock)SessionZl.GameworldServer.ServerClock!) += milliseconds;
        return Step(1.1);

        // The client measures the difference to the server's clock only when it connects, so this updates it.
        [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "serverTimeOffset")]
        static extern ref long OffsetOf(SessionServerClock clock);
    }

    [Step("settle", "waits until the server has executed all requests, including those without an answer")]
    public Play Settle()
    {
        var isAnswered = false;
        SessionZl.GameworldServer.Send(
            Protocol.HandlerCode.GET_SERVER_TIME, new Protocol.GetServerTimeRequest(), (_, _) => isAnswered = true);
        return Until(() => isAnswered, "the server's answer").Step(2 * FrameTime);
    }

    [Step("expect TEXT", "from now on errors with this text are allowed")]
    public Play Expect(string partOfError)
    {
        Host.Expect(partOfError);
        return this;
    }

    [Step("stop-server", "stops the built-in server")]
    public Play StopServer()
    {
        line?.Dispose();
        Server.Dispose();
        server = null;
        line = null;
        return this;
    }

    [Step("start-server", "starts the built-in server again, with its data")]
    public Play StartServer()
    {
        var own = LocalServer.OptionsForThisGame(
            DataFolder, options.ServedContent is { } served ? new PackedFolder(served) : package) with
        {
            FaultInjector = FaultInjector,
            // A fixed seed gives the same quests, chests and opponents in every run.
            Random = new Random(1),
            Time = time,
            BattleTime = time,
            MakesVeterans = options.Veteran,
            AllowsCheats = options.Cheats,
            SkipsTutorials = !options.Tutorials,
            PublicAddress = options.HasWeakLine ? InterruptibleProxy.Address : null,
        };
        server = LocalServer.StartForThisGame(options.AtServer?.Invoke(own) ?? own);
        line = options.HasWeakLine ? new InterruptibleProxy(server) : null;
        return this;
    }

    /// <summary>Returns the lines that were logged since the last call.</summary>
    public IReadOnlyList<string> TakeLog()
    {
        lock (log)
        {
            string[] lines = [.. log];
            log.Clear();
            return lines;
        }
    }

    public void Frame(double seconds = FrameTime)
    {
        Host.Step(seconds);
        SecondsAwake += seconds;
        pace.AfterFrame(seconds);
        Watch(seconds);
        LastResult = BattleModel.Instance.LastBattleInfo ?? LastResult;
        Framed?.Invoke();
    }

    public void Dispose()
    {
        try
        {
            Record();
            time.Remember();
            Host.Dispose();
        }
        finally
        {
            line?.Dispose();
            server?.Dispose();
            if (options.DataFolder == "")
                Directory.Delete(DataFolder, recursive: true);
        }
    }

    private HostOptions HostOptions() => new()
    {
        Mode = HasPictures ? HostMode.Hidden : HostMode.None,
        Width = options.Width,
        Height = options.Height,
        DataFolder = DataFolder,
        Link = options.Link,
        IsMute = !options.Sounds,
        PackageFolder = package?.Package ?? "",
        ManualStart = options.Server == null ? time.Start : null,
    };

    private void StartClient()
    {
        time.IsRunning = true;
        Platform.Host.Log += (kind, message, error) =>
        {
            lock (log)
                log.Add($"{kind}: {message} {error}");
        };
        MissingContent.Noticed += static what => EngineLog.Error(what);
        AudioEngine.Heard += Note;
        options.BeforeStart?.Invoke();
        ClientProgram.Start();
    }

    /// <summary>
    /// Creates a temporary folder. It is deleted when the process ends, because nobody disposes of an object whose constructor
    /// has thrown.
    /// </summary>
    private static string CreateScratchFolder()
    {
        var folder = Directory.CreateTempSubdirectory("play-").FullName;
        AppDomain.CurrentDomain.ProcessExit += (_, _) =>
        {
            if (Directory.Exists(folder))
                Directory.Delete(folder, recursive: true);
        };
        return folder;
    }
}
