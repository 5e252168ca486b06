using System.Linq;
using Gloamcraft.Client;
using Gloamcraft.Platform;

namespace Gloamcraft.Game;

/// <summary>Updates the pictures that are generated from 3D figures.</summary>
internal sealed class PortraitsCommand : Command
{
    public override string Name => "portraits";
    public override string Usage => "[--again PATH]";
    public override string Summary => "Renders the card and wizard pictures whose 3D models have changed.";

    public override string Details => """
          --again PATH   Renders all pictures whose resource path starts with PATH, even if nothing has changed.
        """;

    public override int Run(Arguments arguments)
    {
        var again = arguments.Option("again");
        arguments.End();
        ClientProgram.RegisterContent();
        var painted = 0;
        foreach (var path in Content.Files.Where(file => file.Extension == ".xml").Select(file => file.Path).ToList())
        {
            if (Content.Load<Portrait>(path) is not { } portrait)
                continue;
            if (again == null ? !portrait.IsStale : !path.StartsWith(again, StringComparison.OrdinalIgnoreCase))
                continue;
            Console.WriteLine(portrait.Paint());
            painted++;
        }

        Console.WriteLine($"{painted} painted");
        return 0;
    }
}
