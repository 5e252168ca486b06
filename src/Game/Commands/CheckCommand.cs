using System.Linq;
using Gloamcraft.Client;
using Gloamcraft.Platform;

namespace Gloamcraft.Game;

/// <summary>Loads all content and lists its errors.</summary>
internal sealed class CheckCommand : Command
{
    public override string Name => "check";
    public override string Usage => "[FOLDER]";
    public override string Summary => "Checks all content, and lists errors with file and line, and unused files.";
    public override string Details => "  FOLDER   Content folder (content/). Another folder is not checked for unused files.";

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
        // The log contains each of these errors again, but also other problems.
        var errors = new List<string>();
        Host.Log = (kind, message, _) =>
        {
            if (kind == LogKind.Error)
                errors.Add(message);
        };
        try
        {
            var faults = Content.Check().Concat(TranslationCheck.Faults()).Select(fault => fault.ToString());
            if (!Content.Files.Any())
                errors.Add("There is no content.");
            // These checks can only read valid files. The content in a separate folder may depend on the game's own content and
            // the other way round, so they make sense only for the latter.
            if (folder.Length == 0 && errors.Count == 0)
                faults = faults.Concat(TextKeyCheck.Faults().Select(fault => fault.ToString())).Concat(ReachCheck.Faults());
            string[] lines = [.. faults.Concat(errors).Distinct()];
            foreach (var line in lines)
                Console.WriteLine(line);
            Console.WriteLine($"Files: {Content.Files.Count()}, faults: {lines.Length}");
            return lines.Length == 0 ? 0 : 1;
        }
        finally
        {
            Host.Log = output;
            Content.Close();
        }
    }
}
