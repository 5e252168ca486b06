using System.Linq;
using Gloamcraft.Client;

namespace Gloamcraft.Game;

/// <summary>
/// Creates the bundles that players download or that are included in the program, from the loose content files.
/// </summary>
internal sealed class PackCommand : Command
{
    public override string Name => "pack";
    public override string Usage => "FOLDER [--version N] [--embed none|first|all]";
    public override string Summary => "Makes the bundles out of content/.";

    public override string Details => """
          FOLDER        where they are written; the versions that it holds already get patches
          --version N   the version of what is packed (one more than the last, or the program's own)
          --embed WHAT  what comes with the program: nothing, what the first battles need, or all (none)

        "game server --content FOLDER" serves the newest version; "game --package FOLDER" plays from it.
        """;

    public override int Run(Arguments arguments)
    {
        var version = arguments.Number("version", 0, 1);
        var embed = arguments.Option("embed") ?? "none";
        var folder = new PackedFolder(arguments.Word("folder"));
        arguments.End();
        if (!embed.All(char.IsLetter) || !Enum.TryParse<Embedding>(embed, ignoreCase: true, out var embedding))
            throw new UsageException($"--embed needs none, first or all, not '{embed}'.");
        ClientProgram.RegisterContent();
        if (version == 0)
            version = Math.Max(folder.Versions.LastOrDefault() + 1, AssetBundleConfiguration.I?.EmbeddedVersion ?? 0);
        var packed = new Packer(folder, version, embedding).Pack();
        Console.WriteLine(
            $"Version {packed.Version}: {packed.BundleData.Count} bundles and {packed.RawData.Count} raw files in {folder.Root}");
        return 0;
    }
}
