using System.Globalization;
using System.IO;
using System.Linq;
using Gloamcraft.Client;
using Gloamcraft.Platform;

namespace Gloamcraft.Game;

/// <summary>Makes the bundles that players download, or that come with a program, out of the loose files.</summary>
internal sealed class PackCommand : Command
{
    const string Mechanics = "GameMechanics/";
    const string RawFiles = "Raw/";
    const string BundleList = "AllAssetBundlesFiles";
    const string TaggedRoot = "/AssetBundles/";

    /// <summary>Bundles are the same everywhere, but each system looks in a folder of its own.</summary>
    static readonly string[] systems = ["StandaloneWindows", "StandaloneOSXUniversal"];

    readonly List<string> written = new();
    string folder = "";

    public override string Name => "pack";
    public override string Usage => "FOLDER [--version N]";
    public override string Summary => "Makes the bundles out of content/.";

    public override string Details => """
          FOLDER        where they are written, in the form of the content network
          --version N   the version that the settings name (1)
        """;

    public override int Run(Arguments arguments)
    {
        var version = arguments.Number("version", 1, 0).ToString(CultureInfo.InvariantCulture);
        folder = Path.GetFullPath(arguments.Word("folder"));
        arguments.End();
        ClientProgram.RegisterContent();
        var files = Content.Files.ToList();

        var mechanics = files.Where(file => IsBelow(file, Mechanics)).ToList();
        if (mechanics.Count == 0)
            throw new InvalidOperationException("There are no game mechanics to pack.");
        var bundle = BundleWriter.Write(mechanics);
        Write($"Settings/{GameMechanicsLoader.BundleName}", bundle);
        foreach (var system in systems)
            Write($"Settings/GameMechanics/{version}/{system}/{GameMechanicsLoader.BundleName}.gzip", BundleWriter.Compress(bundle));

        var packed = new HashSet<ContentFile>(mechanics);
        foreach (var (name, paths) in ReadBundleList())
        {
            var members = files.Where(file => paths.Exists(path => IsTagged(file, path))).ToList();
            Write($"AssetBundles/{version}/{name}", BundleWriter.Write(members));
            packed.UnionWith(members);
        }
        foreach (var raw in AssetBundleConfiguration.I?.RawFilesConfig ?? [])
        {
            if (AssetBundleManager.LoadRawFile(raw.Path) is { } bytes)
                Write($"RawFiles/{version}/{raw.Path}", bytes);
        }
        packed.UnionWith(files.Where(file => IsBelow(file, RawFiles)));
        WriteListing("AllStreamingAssetsFiles.txt", written);
        WriteListing("AllResourcesFiles.txt", files.Where(file => !packed.Contains(file)).Select(file => file.Path + file.Extension));
        Console.WriteLine($"{written.Count} files in {folder}");
        return 0;
    }

    static bool IsBelow(ContentFile file, string start) => file.Path.StartsWith(start, StringComparison.OrdinalIgnoreCase);

    /// <summary>A path with a slash at its end means everything below it.</summary>
    static bool IsTagged(ContentFile file, string path) => path.EndsWith('/')
        ? IsBelow(file, path)
        : path.Equals(file.Path, StringComparison.OrdinalIgnoreCase) || path.Equals(file.Path + file.Extension, StringComparison.OrdinalIgnoreCase);

    /// <summary>For each bundle a line with its name, one with the number of its paths, and the paths.</summary>
    static IEnumerable<(string Name, List<string> Paths)> ReadBundleList()
    {
        var lines = (Content.Load<string>(BundleList) ?? "").Split(['\r', '\n'], StringSplitOptions.RemoveEmptyEntries);
        for (var at = 0; at < lines.Length;)
        {
            var name = lines[at++];
            if (at == lines.Length || !int.TryParse(lines[at++], NumberStyles.None, CultureInfo.InvariantCulture, out var count) || count > lines.Length - at)
                throw new InvalidDataException($"{BundleList}: the paths of '{name}' are not counted right.");
            yield return (name, lines[at..(at + count)].Select(WithoutRoot).ToList());
            at += count;
        }
    }

    static string WithoutRoot(string path) =>
        path.IndexOf(TaggedRoot, StringComparison.Ordinal) is >= 0 and var root ? path[(root + TaggedRoot.Length)..] : path;

    void Write(string file, byte[] bytes)
    {
        var path = Path.Combine(folder, file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, bytes);
        written.Add(file);
    }

    void WriteListing(string file, IEnumerable<string> lines) =>
        File.WriteAllLines(Path.Combine(folder, file), lines.Order(StringComparer.Ordinal));
}
