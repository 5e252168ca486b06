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
    public override string Summary => "Packs the content into bundles for downloads and releases.";

    public override string Details => """
          FOLDER        Output folder. If it contains earlier versions, patches from them to the new one are created.
          --version N   Content version (the last one in the folder plus 1, but at least embeddedVersion)
          --embed WHAT  Content to install with the game: none, first (what the first battles need) or all (none).
                        Players download the rest.

        Serve the newest version with "game server --content FOLDER". Play from the folder with "game --package FOLDER".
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
