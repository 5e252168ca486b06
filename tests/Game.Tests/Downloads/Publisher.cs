using System.IO;
using Gloamcraft.Platform;

namespace Gloamcraft.Game.Tests;

/// <summary>A folder with packed content, and a player's data folder.</summary>
internal sealed class Publisher : IDisposable
{
    private readonly string root = Directory.CreateTempSubdirectory("packed-").FullName;

    public string Packed => Path.Combine(root, "packed");
    public string Data => Path.Combine(root, "data");

    public PlayOptions Options => new() { Package = Packed, DataFolder = Data, Veteran = true, Pictures = false };

    /// <summary>Packs the next version. Texts in its files can be replaced.</summary>
    public void Pack(string embed = "none", params (string File, string Old, string New)[] changes) => FreshProgram.Run(() =>
    {
        var content = Path.GetDirectoryName(Array.Find([.. Content.Files], file => file.Path == "Root")!.DiskPath)!;
        var changed = Directory.CreateDirectory(Path.Combine(root, "changed")).FullName;
        foreach (var (file, old, replacement) in changes)
        {
            var text = File.ReadAllText(Path.Combine(content, file));
            Assert.Contains(old, text);
            Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(changed, file))!);
            File.WriteAllText(Path.Combine(changed, file), text.Replace(old, replacement));
        }
        Content.Open(content, changed);
        Assert.Equal(0, CommandLine.Run(["pack", Packed, "--embed", embed]));
    });

    /// <summary>The number of the first or second version that was packed.</summary>
    public int Version(int nth) => new PackedFolder(Packed).Versions[nth - 1];

    /// <summary>The path of a file that the content server serves.</summary>
    public string Served(int nth, string name) =>
        Path.Combine(
            Packed,
            ContentPaths.WithVersion(
                AssetBundleManager.Paths.GetRemotePath(name, AssetBundleManager.Paths.GetPlatformName()), Version(nth)));

    public void Dispose() => Directory.Delete(root, recursive: true);
}
