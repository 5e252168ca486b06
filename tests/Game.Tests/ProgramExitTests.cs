using System.Diagnostics;
using System.IO;
using System.Runtime.InteropServices;
using System.Threading;
using System.Threading.Tasks;
using Gloamcraft.Platform;
using Gloamcraft.Server;

namespace Gloamcraft.Game.Tests;

/// <summary>Tests how the program ends when it is killed, and when a start fails.</summary>
[Collection(nameof(Serial))]
public sealed class ProgramExitTests : IDisposable
{
    /// <summary>The signal SIGXFSZ on Linux.</summary>
    private const PosixSignal FileTooLarge = (PosixSignal)25;

    private readonly string data = Directory.CreateTempSubdirectory("ending-").FullName;

    public void Dispose() => Directory.Delete(data, recursive: true);

    [Theory]
    [InlineData("TERM")]
    [InlineData("INT")]
    [InlineData("HUP")]
    public void Termination_by_a_signal_saves_preferences(string signal)
    {
        FreshProgram.Run(() => RunUntilEnded(HostMode.None, $"kill -{signal} {Environment.ProcessId}"));
        Assert.Contains("\"saved at exit\": 1", File.ReadAllText(Path.Combine(data, "preferences.json")));
    }

    [Fact]
    public void Start_waits_until_the_previous_process_has_released_the_data_folder()
    {
        var old = DataFolder.Claim(data);
        var farewell = new Thread(() =>
        {
            Thread.Sleep(200);
            old.Dispose();
        });
        farewell.Start();
        DataFolder.Claim(data).Dispose();
        farewell.Join();
    }

    [VirtualScreenFact]
    public void Loss_of_the_display_saves_preferences()
    {
        // The process ends with its display.
        Assert.Throws<PlayException>(() => FreshProgram.Run(() =>
        {
            using var display = new OwnDisplay();
            RunUntilEnded(HostMode.Window, $"kill {display.ProcessId}");
        }));
        Assert.Contains("\"saved at exit\": 1", File.ReadAllText(Path.Combine(data, "preferences.json")));
    }

    [VirtualScreenFact]
    public void Missing_OpenGL_is_reported_in_a_plain_window()
    {
        FreshProgram.Run(() =>
        {
            OwnDisplay.SetVariable("MESA_GL_VERSION_OVERRIDE", "2.1");
            ReadPlainWindow();
        });
        Assert.Contains("OpenGL 3.3", File.ReadAllText(Path.Combine(data, "log.txt")));
    }

    [VirtualScreenFact]
    public void Missing_content_is_reported_in_a_plain_window()
    {
        FreshProgram.Run(() =>
        {
            Content.Open(data);
            ReadPlainWindow();
        });
        Assert.Contains("'content' is missing", File.ReadAllText(Path.Combine(data, "log.txt")));
    }

    /// <summary>
    /// Sets the limit for file sizes so low that the database cannot be written. That either kills the program, or fails like a
    /// full disk.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Next_start_works_after_the_database_could_not_be_created(bool isKilled)
    {
        var file = Path.Combine(data, "server.db");
        Assert.Throws<PlayException>(() => FreshProgram.Run(() =>
        {
            var options = LocalServer.Options() with { DataFile = file };
            using var survival = isKilled ? null : PosixSignalRegistration.Create(FileTooLarge, signal => signal.Cancel = true);
            using (var limit = Process.Start("prlimit", $"--fsize=0 --pid {Environment.ProcessId}"))
                limit.WaitForExit();
            GameServer.Start(options);
        }));

        GameServer.Start(LocalServer.Options() with { DataFile = file }).Dispose();
    }

    private void ReadPlainWindow()
    {
        _ = Task.Run(() =>
            Process.Start("xdotool", $"windowfocus --sync {WindowFinder.Find("cannot.start")} key Return").Dispose());
        Assert.Equal(1, CommandLine.Run(["--data", data]));
    }

    private void RunUntilEnded(HostMode mode, string end) => Host.Run(
        new HostOptions { Mode = mode, FirstScene = "", DataFolder = data },
        () => new SceneObject("EndingComponent").AddComponent<EndingComponent>().End = end);

    private sealed class EndingComponent : Component
    {
        public string End { get; set; } = "";

        /// <summary>The shell has its own "kill", which a minimal system lacks as a program.</summary>
        protected override void EngineStart() => Process.Start("sh", ["-c", End]).Dispose();

        protected override void EngineQuit() => Preferences.Set("saved at exit", 1);
    }
}
