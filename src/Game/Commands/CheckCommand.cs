using System.Linq;
using Gloamcraft.Client;
using Gloamcraft.Platform;

namespace Gloamcraft.Game;

/// <summary>Loads all content and names its faults.</summary>
internal sealed class CheckCommand : Command
{
    public override string Name => "check";
    public override string Usage => "[FOLDER]";
    public override string Summary => "Loads every file under content/ and reports each fault with file and line.";
    public override string Details => "  FOLDER   another folder to check in place of the game's own content";

    public override int Run(Arguments arguments)
    {
        var folder = arguments.OptionalWord() ?? "";
        arguments.End();
        if (folder.Length > 0 && !System.IO.Directory.Exists(folder))
            throw new UsageException($"There is no folder '{folder}'.");
        ClientProgram.RegisterContent();
        if (folder.Length > 0)
            Content.Open(folder);
        var output = Host.Log;
        // The log would name each fault a second time.
        Host.Log = static (_, _, _) => { };
        try
        {
            var faults = Content.Check();
            foreach (var fault in faults)
                Console.WriteLine(fault);
            Console.WriteLine($"{Content.Files.Count()} files, {faults.Count} faults");
            return faults.Count == 0 ? 0 : 1;
        }
        finally
        {
            Host.Log = output;
            Content.Close();
        }
    }
}
