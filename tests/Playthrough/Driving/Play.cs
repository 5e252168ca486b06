using System.IO;
using System.Runtime.CompilerServices;
using Gloamcraft.Game;
using Gloamcraft.Server;

namespace Gloamcraft.Playthrough;

/// <summary>
/// The whole real program with its server, played from outside as a person plays it. One for each process: see
/// <see cref="FreshProgram"/>. A logged error or missing content ends it.
/// </summary>
public sealed partial class Play : IDisposable
{
    public const double FrameTime = 1.0 / 30;

    /// <summary>How many seconds of the game's time a step waits for what it needs.</summary>
    public const double Patience = 60;

    private readonly PlayOptions options;
    private readonly SteppedTime time;
    private readonly Pace pace;
    private readonly List<string> log = [];
    private readonly PackedFolder? package;
    private GameServer? server;

    private Play(PlayOptions options)
    {
        this.options = options;
        DataFolder = options.DataFolder == "" ? CreateScratchFolder() : Path.GetFullPath(options.DataFolder);
        PrivateFile.CreateFolder(DataFolder);
        time = new SteppedTime(DataFolder, options.Date);
        pace = new Pace(realTime: options.Server != null);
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

    /// <summary>What goes wrong at the server on purpose.</summary>
    public FaultInjector FaultInjector { get; } = new();

    /// <summary>Every line of the log so far.</summary>
    public IReadOnlyList<string> Log
    {
        get
        {
            lock (log)
                return [.. log];
        }
    }

    public bool HasPictures => options.Pictures && TestHost.HasDisplay;

    public static string? Scene => NavigationZL.Instance.CurrentScene?.SceneName;

    /// <summary>Of the game's time, without what the computer has slept.</summary>
    private double SecondsAwake { get; set; }

    /// <summary>Called after every frame.</summary>
    public event Action? Framed;

    /// <summary>The program stands at its first frame.</summary>
    public static Play Start(PlayOptions? options = null) => new(options ?? new PlayOptions());

    /// <summary>Without pictures, which is faster: an account past the tutorials, in the main menu.</summary>
    public static Play StartVeteran(PlayOptions? options = null) =>
        Start((options ?? new PlayOptions { Pictures = false }) with { Veteran = true }).Wait("MainMenu").Step(1);

    /// <summary>Runs frames until it is so.</summary>
    public Play Until(Func<bool> isSo, string what, double seconds = Patience)
    {
        for (var waited = 0.0; !isSo(); waited += FrameTime)
        {
            if (waited > seconds)
                throw new PlayException($"Waited {seconds} s in vain for {what}. On the screen:\n{Sight.Describe()}");
            Frame();
        }
        return this;
    }

    [Step("step SECONDS", "lets the game's time pass")]
    public Play Step(double seconds)
    {
        for (var passed = FrameTime / 2; passed < seconds; passed += FrameTime)
            Frame();
        return this;
    }

    [Step("clock HOURS", "the computer sleeps that long: the clocks of server and client jump")]
    public Play Sleep(double hours)
    {
        Host.Step(hours * 3600);
        return Step(1);
    }

    [Step("later HOURS", "only the server's clock jumps, and the client knows it: the player stays logged in")]
    public Play Later(double hours)
    {
        var milliseconds = (long)(hours * TimeUtils.MilisecondsInHour);
        time.Skipped += TimeSpan.FromMilliseconds(milliseconds);
        OffsetOf((SessionServerClock)SessionZl.GameworldServer.ServerClock!) += milliseconds;
        return Step(1.1);

        // A client measures it only when it connects.
        [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "serverTimeOffset")]
        static extern ref long OffsetOf(SessionServerClock clock);
    }

    [Step("settle", "until the server has done all that was asked of it, also what it does not answer")]
    public Play Settle()
    {
        var isAnswered = false;
        SessionZl.GameworldServer.Send(
            Protocol.HandlerCode.GET_SERVER_TIME, new Protocol.GetServerTimeRequest(), (_, _) => isAnswered = true);
        return Until(() => isAnswered, "the server's answer").Step(2 * FrameTime);
    }

    [Step("expect TEXT", "from now on an error or a missing thing with these words is right")]
    public Play Expect(string partOfError)
    {
        Host.Expect(partOfError);
        return this;
    }

    [Step("stop-server", "the program's own server ends")]
    public Play StopServer()
    {
        line?.Dispose();
        Server.Dispose();
        (server, line) = (null, null);
        return this;
    }

    [Step("start-server", "it comes back, with its players")]
    public Play StartServer()
    {
        var own = LocalServer.OptionsForThisGame(
            DataFolder, options.ServedContent is { } served ? new PackedFolder(served) : package) with
        {
            FaultInjector = FaultInjector,
            // The same quests, chests and opponents in every run.
            Random = new Random(1),
            Time = time,
            BattleTime = time,
            MakesVeterans = options.Veteran,
            AllowsCheats = options.Cheats,
            SkipsTutorials = !options.Tutorials,
            PublicAddress = options.HasWeakLine ? WeakLine.Address : null,
        };
        server = LocalServer.StartForThisGame(options.AtServer?.Invoke(own) ?? own);
        line = options.HasWeakLine ? new WeakLine(server) : null;
        return this;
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

    /// <summary>Goes with the process at the latest: nobody disposes of a play that failed to start.</summary>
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
