using System.IO;
using System.Runtime.InteropServices;

namespace Gloamcraft.Platform;

/// <summary>The program's main loop and its notices.</summary>
public static partial class Host
{
    /// <summary>The one way out for errors and log lines, from any thread. Add to it to listen.</summary>
    public static LogSink Log = WriteToConsole;

    private static volatile bool quitting;
    private static FramePace pace = new();

    public static HostOptions Options { get; private set; } = new() { Mode = HostMode.None };

    /// <summary>Between start and end of the host.</summary>
    public static bool IsRunning { get; private set; }

    /// <summary>The engine's subsystems, in the order of their turns.</summary>
    internal static List<FramePart> Parts { get; } = [new GraphicsPart(), new DevicesPart(), new AnimationPart()];

    static Host() => EngineLog.Output = static entry => Log(KindOf(entry.Level), entry.Text, entry.Exception);

    /// <summary>
    /// Starts the host, calls <paramref name="start"/>, loads the first scene and repeats frames until the program ends.
    /// </summary>
    public static void Run(HostOptions options, Action start)
    {
        Start(options, start);
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, QuitInOrder);
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, QuitInOrder);
        using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, QuitInOrder);
        try
        {
            pace = new FramePace();
            Frame(0);
            Services.PerformanceRecorder.Mark("First picture");
            while (!quitting)
                Frame(pace.WaitForTurn(static () => Each(static part => part.Idle())));
        }
        finally
        {
            Stop();
        }
    }

    /// <summary>The same up to the first frame; then <see cref="Step"/> runs the frames.</summary>
    public static void Start(HostOptions options, Action start)
    {
        if (IsRunning && !Options.ManualClock)
            throw new InvalidOperationException("The host runs already.");
        // A test that fails in its set-up leaves its host behind. That shall fail no other.
        Stop();
        Options = options;
        quitting = false;
        NativeHeap.Limit();
        Clock.Reset(options.ManualClock, options.ManualStart);
        MissingContent.Forget();
        lastFrame = Clock.UtcNow;
        if (options.ContentFolder != "")
            Content.Open(options.ContentFolder);
        IsRunning = true;
        try
        {
            LendToBase(options);
            foreach (var part in Parts)
                part.Start(options);
            start();
            Scenes.LoadFirst(options.FirstScene);
        }
        catch
        {
            Stop();
            throw;
        }
    }

    /// <summary>All clocks advance by that much and one frame runs.</summary>
    public static void Step(double seconds) => Frame(seconds);

    /// <summary>Ends what <see cref="Start"/> began and destroys every object.</summary>
    public static void Stop()
    {
        if (!IsRunning)
            return;
        World.Tell(World.Quit, static component => component.EngineQuit());
        RoutineRunner.Clear();
        Scenes.Clear();
        Destruction.Clear();
        World.Clear();
        for (var i = Parts.Count - 1; i >= 0; i--)
            Guard(Parts[i], static part => part.Stop());
        if (Options.ContentFolder != "")
            Content.Close();
        IsRunning = false;
    }

    /// <summary>Runs a frame from within the poll for the window's messages, while the system does not let it return.</summary>
    internal static void RunFrameWhilePollIsBlocked() => Frame(pace.WaitForTurn(static () => { }));

    /// <summary>Ends the program after this frame.</summary>
    public static void Quit() => quitting = true;

    /// <summary>
    /// For an end that nothing can put off, on the main thread: all hear of it, and what they leave is saved. Then the process
    /// must go.
    /// </summary>
    internal static void EndAtOnce(string reason)
    {
        if (!IsRunning)
            return;
        EngineLog.Warning(reason);
        World.Tell(World.Quit, static component => component.EngineQuit());
        Preferences.Save();
        IsRunning = false;
    }

    /// <summary>Calls a method by name on the components of a named object: the way messages of device plug-ins arrive.</summary>
    public static void Send(string objectName, string method, string text)
    {
        if (SceneObject.Find(objectName) is not { } target)
        {
            EngineLog.Warning($"Nobody is there for the message {method} to '{objectName}'.");
            return;
        }
        var heard = false;
        foreach (var component in target.GetComponents<Component>())
            heard |= Messages.Call(component, method, text);
        if (!heard)
            EngineLog.Warning($"'{objectName}' has no method {method}.");
    }

    /// <summary>The system asks the program to end. Asked twice, it ends at once, whatever it is doing.</summary>
    private static void QuitInOrder(PosixSignalContext signal)
    {
        signal.Cancel = !quitting;
        Quit();
    }

    /// <summary>Clocks, folders and texts for the code that knows nothing of this layer.</summary>
    private static void LendToBase(HostOptions options)
    {
        EngineAccess.RealTimeSinceStartup = static () => Clock.RealTime;
        EngineAccess.UtcNow = static () => Clock.UtcNow;
        EngineAccess.LoadText = static path => Content.Load<string>(path);
        var program = AppContext.BaseDirectory;
        var data = options.DataFolder != "" ? options.DataFolder : program;
        var cache = Path.Combine(options.DataFolder != "" ? data : Path.GetTempPath(), "cache");
        EngineAccess.Application =
            new ApplicationFacts(true, program, options.PackageFolder != "" ? options.PackageFolder : program, data, cache);
    }

    private static LogKind KindOf(EngineLogLevel level) => level switch
    {
        EngineLogLevel.Info => LogKind.Info,
        EngineLogLevel.Warning => LogKind.Warning,
        _ => LogKind.Error,
    };

    private static void WriteToConsole(LogKind kind, string message, Exception? error) =>
        EngineLog.WriteToConsole(error == null ? $"{kind}: {message}" : $"{kind}: {message}\n{error}");
}
