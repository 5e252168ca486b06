using System.IO;
using System.Linq;

namespace Gloamcraft.Client.Tests;

/// <summary>Checks the game's own content together with broken files that override parts of it.</summary>
public abstract class ContentRulesTest : IDisposable
{
    private readonly LogSink logBefore = Host.Log;

    protected ContentRulesTest()
    {
        Host.Log = static (_, _, _) => { };
        ClientProgram.RegisterContent();
    }

    protected string Folder { get; } = Directory.CreateTempSubdirectory("broken").FullName;

    public void Dispose()
    {
        Host.Log = logBefore;
        Content.Open();
        Directory.Delete(Folder, true);
    }

    protected void Write(string path, string text)
    {
        var file = Path.Combine(Folder, path.Contains('.') ? path : path + ".xml");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    /// <summary>
    /// Returns the messages of the content check, sorted. Each begins with the file's path in the content folder.
    /// </summary>
    protected List<string> Faults()
    {
        Content.Open(Repository.Content, Folder);
        return Content.Check().Select(fault => fault.ToString().Replace(Path.GetFileName(Folder) + "/", ""))
            .Order(StringComparer.Ordinal).ToList();
    }
}
