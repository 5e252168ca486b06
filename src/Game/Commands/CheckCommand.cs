using System.Linq;
using Gloamcraft.Client;
using Gloamcraft.Platform;

namespace Gloamcraft.Game;

/// <summary>Loads all content and lists its errors.</summary>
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
        // The log contains each of these errors again, but also other problems.
        var errors = new List<string>();
        Host.Log = (kind, message, _) =>
        {
            if (kind == LogKind.Error)
                errors.Add(message);
        };
        try
        {
            var faults = Content.Check().Concat(TranslationCheck.Faults());
            if (!Content.Files.Any())
                errors.Add("There is no content.");
            // The content in a separate folder may depend on the game's own content and the other way round, so this check
            // makes sense only for the latter.
            var unmet = folder.Length == 0 && errors.Count == 0 ? ReachCheck.Faults() : [];
            string[] lines = [.. faults.Select(fault => fault.ToString()).Concat(errors).Concat(unmet).Distinct()];
            foreach (var line in lines)
                Console.WriteLine(line);
            Console.WriteLine($"{Content.Files.Count()} files, {lines.Length} faults");
            return lines.Length == 0 ? 0 : 1;
        }
        finally
        {
            Host.Log = output;
            Content.Close();
        }
    }
}
