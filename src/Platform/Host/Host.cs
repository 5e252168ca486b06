using System.IO;
using System.Runtime.InteropServices;

namespace Gloamcraft.Platform;

/// <summary>The program's main loop and its life-cycle events.</summary>
public static partial class Host
{
    /// <summary>Receives all errors and log lines from any thread. Handlers can be added.</summary>
    public static LogSink Log = WriteToConsole;

    private static volatile bool quitting;
    private static FramePace pace = new();

    public static HostOptions Options { get; private set; } = new() { Mode = HostMode.None };

    /// <summary>True from the start to the end of the host.</summary>
    public static bool IsRunning { get; private set; }

    /// <summary>The engine's subsystems in the order in which they are called.</summary>
    internal static List<FramePart> Parts { get; } = [new GraphicsPart(), new DevicesPart(), new AnimationPart()];

    static Host() => EngineLog.Output = static entry => Log(KindOf(entry.Level), entry.Text, entry.Exception);

    /// <summary>
    /// Starts the host, calls <paramref name="start"/>, loads the first scene and runs frames until the program ends.
    /// </summary>
    public static void Run(HostOptions options, Action start)
    {
        Start(options, start);
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, OnQuitSignal);
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, OnQuitSignal);
        using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, OnQuitSignal);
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

    /// <summary>Does the same up to the first frame. Further frames are run by <see cref="Step"/>.</summary>
    public static void Start(HostOptions options, Action start)
    {
        if (IsRunning && !Options.ManualClock)
            throw new InvalidOperationException("The host runs already.");
        // A test that has failed during its set-up may have left a running host.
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
            ConfigureBase(options);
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

    /// <summary>Advances all clocks by the given time and runs one frame.</summary>
    public static void Step(double seconds) => Frame(seconds);

    /// <summary>Stops the host and destroys all objects.</summary>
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

    /// <summary>Runs a frame while Windows blocks the call that polls for window messages.</summary>
    internal static void RunFrameWhilePollIsBlocked() => Frame(pace.WaitForTurn(static () => { }));

    /// <summary>Ends the program after this frame.</summary>
    public static void Quit() => quitting = true;

    /// <summary>
    /// Ends the program when that can't be delayed. It notifies all components and saves the preferences. It must be called on
    /// the main thread, and the process must exit afterwards.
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

    /// <summary>
    /// Calls a method by name on the components of an object with the given name. Device plug-ins use this to send messages.
    /// </summary>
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

    /// <summary>Handles the system's request to end the program. The second request ends it immediately.</summary>
    private static void OnQuitSignal(PosixSignalContext signal)
    {
        signal.Cancel = !quitting;
        Quit();
    }

    /// <summary>Provides clocks, folders and texts to the assembly Base, which doesn't know this one.</summary>
    private static void ConfigureBase(HostOptions options)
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
