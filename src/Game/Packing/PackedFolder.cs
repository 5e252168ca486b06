using System.Globalization;
using System.IO;
using System.Linq;
using Gloamcraft.Platform;

namespace Gloamcraft.Game;

/// <summary>
/// The output folder of "game pack". It contains all versions of the downloadable content, and in "Package" the files that
/// are included in a program of the newest version.
/// </summary>
internal sealed class PackedFolder(string root)
{
    /// <summary>The bundles are the same for all systems, but each system downloads them from its own folder.</summary>
    public static readonly string[] Systems = ["StandaloneWindows", "StandaloneOSXUniversal"];

    public string Root { get; } = Path.GetFullPath(root);

    public string Package => Path.Combine(Root, "Package");

    /// <summary>The loose files of the package.</summary>
    public string Resources => Path.Combine(Package, "content");

    /// <summary>Sorted in ascending order.</summary>
    public List<int> Versions =>
    [
        .. from folder in Directory.Exists(PathOf("AssetBundles")) ? Directory.GetDirectories(PathOf("AssetBundles")) : []
           let version = int.TryParse(Path.GetFileName(folder), NumberStyles.None, CultureInfo.InvariantCulture, out var number)
               ? number
               : -1
           where File.Exists(PathOf(ManifestOf(version, Systems[0])))
           orderby version
           select version,
    ];

    public static string ManifestOf(int version, string system) =>
        ContentPaths.WithVersion(AssetBundleManager.Paths.GetRemotePath(ContentPaths.ManifestName, system), version);

    /// <summary>Switches the program to the content of the package.</summary>
    public PackedFolder OpenPackage()
    {
        if (!Directory.Exists(Resources))
            throw new UsageException($"'{Root}' holds no package; \"game pack\" makes one.");
        Content.Open(Resources);
        return this;
    }

    public string PathOf(string file) => Path.Combine(Root, file);

    public byte[] Read(string file) => File.ReadAllBytes(PathOf(file));

    public void Write(string file, byte[] bytes)
    {
        using var written = new PendingFile(PathOf(file));
        written.Stream.Write(bytes);
        written.Commit();
    }

    public Bundle OpenMechanics(int version)
    {
        var file = GameMechanicsLoader.RemotePath(version, Systems[0]);
        try
        {
            return Bundle.Open(BundleWriter.Decompress(Read(file))) ?? throw new InvalidDataException("it holds no records");
        }
        catch (InvalidDataException error)
        {
            throw new InvalidDataException($"The game mechanics in '{PathOf(file)}' cannot be read: {error.Message}", error);
        }
    }
}
