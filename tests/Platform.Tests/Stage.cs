/*
 * Gives a test a running host with its own temporary content, and records what components and the
 * log do. Stage writes the content files, starts the host without a window and moves time only
 * through Step. Tracer components append their callbacks to one static list, which Stage shows as
 * Trace and empties in Read and Dispose. Host, log and list are shared by the whole process, so
 * only one Stage may live at a time, and it must be disposed.
 */
using System.IO;

namespace Gloamcraft.Platform.Tests;

/// <summary>A running host without a window, with stepped clocks and its own content folder.</summary>
internal sealed class Stage : IDisposable
{
    /// <summary>
    /// Field initialisers run before the constructor's body, so this holds the log from before the
    /// replacement.
    /// </summary>
    private readonly LogSink logBefore = Host.Log;
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("stage");

    public Stage(params (string File, string Text)[] content)
    {
        // Set before the host starts, so that warnings during the start are recorded too.
        Host.Log = (kind, message, _) =>
        {
            if (kind != LogKind.Info)
                Logged.Add(message);
        };
        Content.AddAssembly(typeof(Stage).Assembly);
        foreach (var (file, text) in content)
            Write(file, text);
        // The folder must exist even if no content was given.
        Directory.CreateDirectory(ContentFolder);
        Host.Start(
            new HostOptions { Mode = HostMode.None, ManualClock = true, FirstScene = "", ContentFolder = ContentFolder },
            () => { });
    }

    /// <summary>The logged warnings and errors.</summary>
    public List<string> Logged { get; } = [];

    /// <summary>The callbacks of the test components, in order.</summary>
    public List<string> Trace => Tracer.Lines;

    public string ContentFolder => Path.Combine(folder.FullName, "content");

    /// <summary>
    /// The name may contain subfolders, which are created. An existing file is replaced.
    /// </summary>
    public void Write(string file, string text)
    {
        var path = Path.Combine(ContentFolder, file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }

    /// <summary>
    /// The seconds are for each frame: 0.1 with 3 frames advances the clock by 0.3.
    /// </summary>
    public void Step(double seconds = 0.1, int frames = 1)
    {
        for (var i = 0; i < frames; i++)
            Host.Step(seconds);
    }

    /// <summary>Returns the callbacks since the last call, in one line.</summary>
    public string Read()
    {
        var text = string.Join(", ", Trace);
        Trace.Clear();
        return text;
    }

    public void Dispose()
    {
        // The host stops first, so that callbacks and messages during the stop still reach this
        // stage's lists and not those of the next test.
        Host.Stop();
        Trace.Clear();
        Host.Log = logBefore;
        folder.Delete(true);
    }
}

/// <summary>Records every callback as "object.callback".</summary>
internal class Tracer : Component
{
    /// <summary>
    /// Static, so that callbacks of different objects stand in one common order.
    /// </summary>
    public static readonly List<string> Lines = [];

    public Action<string>? OnCallback;

    protected virtual string Mark => Name;

    private void Note(string callback)
    {
        Lines.Add($"{Mark}.{callback}");
        // Called after the line is written, so whatever the action causes is listed behind its
        // cause.
        OnCallback?.Invoke(callback);
    }

    protected internal override void EngineAwake() => Note("wake");
    protected internal override void EngineEnable() => Note("enable");
    protected internal override void EngineStart() => Note("start");
    protected internal override void EngineUpdate() => Note("update");
    protected internal override void EngineLateUpdate() => Note("late");
    protected internal override void EngineDisable() => Note("disable");
    protected internal override void EngineDestroy() => Note("destroy");
}

/// <summary>
/// Behaves like Tracer except for its place in the update order, which shows in the order of the
/// recorded lines.
/// </summary>
[UpdateOrder(UpdateOrderAttribute.Last)]
internal sealed class LastTracer : Tracer;

[UpdateOrder(-5)]
internal sealed class EarlyTracer : Tracer;
