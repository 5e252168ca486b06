using System.IO;

namespace Gloamcraft.Framework.Tests;

/// <summary>The client's engine without a window, with stepped clocks and its own data folder.</summary>
internal sealed partial class Stage : IDisposable
{
    private readonly LogSink logBefore = Host.Log;
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("stage");

    public Stage(string? dataFolder = null, params (string File, string Text)[] content)
    {
        Host.Log = (kind, message, _) =>
        {
            if (kind == LogKind.Error)
                Errors.Add(message);
        };
        Content.AddAssembly(typeof(Stage).Assembly);
        var contentFolder = Directory.CreateDirectory(Path.Combine(folder.FullName, "content")).FullName;
        foreach (var (file, text) in content)
        {
            var path = Path.Combine(contentFolder, file);
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllText(path, text);
        }
        var options = new HostOptions
        {
            Mode = HostMode.None,
            ManualClock = true,
            FirstScene = "",
            ContentFolder = contentFolder,
            DataFolder = dataFolder ?? folder.FullName,
        };
        try
        {
            Host.Start(options, StartProgram);
        }
        catch
        {
            // If the constructor throws, nobody else can dispose of the stage.
            Dispose();
            throw;
        }
    }

    /// <summary>Starts the part of the program that the test project references.</summary>
    private static partial void StartProgram();

    public List<string> Errors { get; } = [];

    public void Step(double seconds = 0.1, int frames = 1)
    {
        for (var i = 0; i < frames; i++)
            Host.Step(seconds);
    }

    public void Dispose()
    {
        Host.Stop();
        Host.Log = logBefore;
        folder.Delete(true);
    }
}
