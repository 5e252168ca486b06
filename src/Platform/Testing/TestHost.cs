using System.IO;
using System.Text;

namespace Gloamcraft.Platform;

/// <summary>
/// Runs the whole program step by step for tests. Time only advances when the test requests it. The data folder is temporary, and
/// unexpected errors in the log make the test fail.
/// </summary>
public sealed class TestHost : IDisposable
{
    public const double FrameTime = 1.0 / 60;

    private readonly List<string> errors = new();
    private readonly List<string> expected = new();
    private readonly string dataFolder;
    private readonly bool ownsDataFolder;
    private readonly LogSink output;

    private TestHost(HostOptions options, Action? start)
    {
        ownsDataFolder = options.DataFolder.Length == 0;
        if (ownsDataFolder)
            options.DataFolder = Directory.CreateTempSubdirectory("gloamcraft-").FullName;
        dataFolder = options.DataFolder;
        options.ManualClock = true;
        // Errors that an earlier host logs when it is stopped must not make this test fail.
        Host.Stop();
        output = Host.Log;
        Host.Log = Note;
        try
        {
            Host.Start(options, start ?? (static () => { }));
        }
        catch
        {
            Clean();
            throw;
        }
    }

    /// <summary>Whether a hidden window can be opened.</summary>
    public static bool HasDisplay =>
        !OperatingSystem.IsLinux() || Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 };

    public string DataFolder => dataFolder;

    /// <summary>Whether frames are rendered. If it is false, everything else still runs, but the tests are much faster.</summary>
    public bool Draws
    {
        get => !Camera.SkipsScreen;
        set => Camera.SkipsScreen = !value;
    }

    /// <param name="start">The program's own start-up code.</param>
    /// <param name="content">Replaces the program's content folder.</param>
    public static TestHost Start(
        HostMode mode = HostMode.None, int width = Screen.DefaultWidth, int height = Screen.DefaultHeight,
        Action? start = null, string content = "", string dataFolder = "") =>
        new(new HostOptions
        {
            Mode = mode,
            Width = width,
            Height = height,
            ContentFolder = content,
            DataFolder = dataFolder,
            FirstScene = "",
        }, start);

    public static TestHost Start(HostOptions options, Action start) => new(options, start);

    /// <summary>Replaces all scenes by another one and starts its components.</summary>
    public void Load(string scene)
    {
        if (!Scenes.Exists(scene))
            throw new FileNotFoundException($"There is no scene '{scene}'.");
        Scenes.Load(scene);
        Step();
    }

    /// <summary>Adds a copy of a template to the scene.</summary>
    public SceneObject Show(string template)
    {
        var original = Content.Load<SceneObject>(template)
            ?? throw new FileNotFoundException($"There is no template '{template}'.");
        var shown = Content.Clone(original);
        Step();
        return shown;
    }

    /// <summary>Runs a number of frames with the given duration in seconds.</summary>
    public void Step(double seconds = FrameTime, int frames = 1)
    {
        for (var frame = 0; frame < frames; frame++)
        {
            Host.Step(seconds);
            ThrowOnErrors();
        }
    }

    /// <summary>Presses and releases the pointer. The position is measured from the top left corner.</summary>
    public void Tap(float x, float y)
    {
        Input.ReportMove(x, y);
        Input.ReportButton(0, true);
        Step();
        Input.ReportButton(0, false);
        Step();
    }

    public void Drag(Vector2 from, Vector2 to, double seconds = 0.25)
    {
        Input.ReportMove(from.x, from.y);
        Input.ReportButton(0, true);
        Step();
        var frames = Math.Max(1, (int)Math.Round(seconds / FrameTime));
        for (var frame = 1; frame <= frames; frame++)
        {
            var point = Vector2.Lerp(from, to, (float)frame / frames);
            Input.ReportMove(point.x, point.y);
            Step();
        }
        Input.ReportButton(0, false);
        Step();
    }

    /// <summary>Turns the mouse wheel. Positive values mean that it is turned away from the player.</summary>
    public void Wheel(float x, float y, float notches)
    {
        Input.ReportMove(x, y);
        Input.ReportWheel(0, notches);
        Step();
    }

    /// <summary>Types a text. '\n' stands for the enter key and '\b' for the backspace key.</summary>
    public void Type(string text)
    {
        Input.ReportText(text);
        Step();
    }

    public void Press(KeyCode key)
    {
        Input.ReportKey(key, true);
        Step();
        Input.ReportKey(key, false);
        Step();
    }

    /// <summary>Saves the screen as it was last rendered. If rendering is disabled, a frame is rendered for it.</summary>
    public void Save(string file)
    {
        if (!Draws)
        {
            Draws = true;
            Step(0);
            Draws = false;
        }
        Screen.Target.Save(file);
    }

    /// <summary>Allows errors that contain this text until the end of the test.</summary>
    public void Expect(string partOfError) => expected.Add(partOfError);

    /// <summary>Throws an exception when errors were logged since the last step.</summary>
    public void Dispose()
    {
        try
        {
            Host.Stop();
        }
        finally
        {
            Clean();
        }
        ThrowOnErrors();
    }

    private void Clean()
    {
        Host.Log = output;
        Draws = true;
        if (ownsDataFolder)
            Directory.Delete(dataFolder, recursive: true);
    }

    private void Note(LogKind kind, string message, Exception? error)
    {
        if (kind != LogKind.Error)
            return;
        var text = error == null ? message : $"{message}\n{error}";
        lock (errors)
        {
            if (!expected.Exists(text.Contains))
                errors.Add(text);
        }
    }

    private void ThrowOnErrors()
    {
        StringBuilder text;
        lock (errors)
        {
            if (errors.Count == 0)
                return;
            text = new StringBuilder();
            foreach (var error in errors)
                text.Append('\n').Append(error);
            errors.Clear();
        }
        throw new LoggedErrorException("An error was logged:" + text);
    }
}
