using System.IO;
using System.Linq;

namespace Gloamcraft.Client.Tests;

/// <summary>Checks the game's own content with broken files laid over it.</summary>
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

    /// <summary>In the order of their text, each beginning with its file's path below the content.</summary>
    protected List<string> Faults()
    {
        Content.Open(Repository.Content, Folder);
        return Content.Check().Select(fault => fault.ToString().Replace(Path.GetFileName(Folder) + "/", ""))
            .Order(StringComparer.Ordinal).ToList();
    }
}
