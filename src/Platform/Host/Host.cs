namespace Gloamcraft.Platform;

/// <summary>The program's main loop and its notices.</summary>
public static partial class Host
{
    /// <summary>The one way out for errors and log lines, from any thread. Add to it to listen.</summary>
    public static LogSink Log = (kind, message, error) =>
        Console.Error.WriteLine(error == null ? $"{kind}: {message}" : $"{kind}: {message}\n{error}");

    public static void LogInfo(string message) => Log(LogKind.Info, message, null);
    public static void LogWarning(string message) => Log(LogKind.Warning, message, null);
    public static void LogError(string message, Exception? error = null) => Log(LogKind.Error, message, error);

    public static HostOptions Options { get; private set; } = new() { Mode = HostMode.None };

    /// <summary>Between start and end of the host.</summary>
    public static bool IsRunning { get; private set; }

    /// <summary>The engine's subsystems, in the order of their turns.</summary>
    internal static List<FramePart> Parts { get; } = [new GraphicsPart()];

    /// <summary>Starts the host, calls <paramref name="start"/>, loads the first scene and repeats frames until the program ends.</summary>
    [Shell] public static void Run(HostOptions options, Action start) { }

    /// <summary>The same up to the first frame; then <see cref="Step"/> runs the frames.</summary>
    [Shell] public static void Start(HostOptions options, Action start) { }

    /// <summary>All clocks advance by that much and one frame runs.</summary>
    [Shell] public static void Step(double seconds) { }

    /// <summary>Ends what <see cref="Start"/> began and destroys every object.</summary>
    [Shell] public static void Stop() { }

    /// <summary>Ends the program after this frame.</summary>
    [Shell] public static void Quit() { }

    /// <summary>Calls a method by name on the components of a named object: the way messages of device plug-ins arrive.</summary>
    [Shell] public static void Send(string objectName, string method, string text) { }

    [Shell] internal static void NotifyFocus(bool focused) { }
}
