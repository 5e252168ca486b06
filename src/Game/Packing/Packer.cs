using System.IO;
using System.IO.Hashing;
using System.Linq;
using System.Text;
using System.Xml.Linq;
using Gloamcraft.Platform;

namespace Gloamcraft.Game;

/// <summary>Packs the loose files as one version, and creates patches from the versions that are already in the folder.</summary>
internal sealed class Packer(PackedFolder folder, int version, Embedding embedding)
{
    private const string Mechanics = "GameMechanics/";
    private const string ConfigurationFile = SingletonDataAssetConstants.Folder + nameof(AssetBundleConfiguration);
    private const int VersionsToPatchFrom = 3;

    private readonly List<int> olderVersions = [.. folder.Versions.Where(older => older < version).TakeLast(VersionsToPatchFrom)];
    private readonly HashSet<ContentFile> loose = [.. Content.Files];
    private readonly List<string> embedded = [];
    private readonly CDNManifest manifest = new() { Version = version };

    public CDNManifest Pack()
    {
        var configuration = AssetBundleConfiguration.I ?? throw new InvalidOperationException("There is no content to pack.");
        if (Directory.Exists(folder.Package))
            Directory.Delete(folder.Package, recursive: true);
        PackMechanics();
        var members = loose.ToLookup(BundleOf);
        foreach (var bundle in configuration.AssetBundleConfigs)
            PackBundle(bundle, [.. members[bundle.Name]]);
        foreach (var raw in configuration.RawFilesConfig)
            PackRawFile(raw);
        loose.RemoveWhere(file => file.IsBelow(AssetBundleManager.RawFolder));
        WriteResources();
        // The manifests are written last, because a version counts as complete when they exist.
        foreach (var system in PackedFolder.Systems)
            folder.Write(PackedFolder.ManifestOf(version, system), Encoding.UTF8.GetBytes(manifest.ToJson()));
        return manifest;
    }

    private static string? BundleOf(ContentFile file) =>
        AssetBundleDatabase.Instance.BundlesThatMayHold(file.Path + file.Extension).FirstOrDefault();

    private void PackMechanics()
    {
        var records = loose.Where(file => file.IsBelow(Mechanics)).ToList();
        var bundle = BundleWriter.Write(records);
        loose.ExceptWith(records);
        Embed(GameMechanicsLoader.EmbeddedPath, bundle);
        foreach (var system in PackedFolder.Systems)
            folder.Write(GameMechanicsLoader.RemotePath(version, system), BundleWriter.Compress(bundle));
    }

    private void PackBundle(AssetBundleConfiguration.Config bundle, List<ContentFile> files)
    {
        var bytes = BundleWriter.Write(files);
        loose.ExceptWith(files);
        manifest.BundleData.Add(Publish(AssetBundleManager.Paths, bundle.Name, bytes, CDNManifest.ContentsType.Deflate));
        if (IsEmbedded(bundle.IsEmbedded))
        {
            Embed(
                AssetBundleManager.Paths.GetEmbdeddedPathRelativeToStreamingAssets(bundle.Name, version),
                bundle.IsCompressedOnAndroid ? BundleWriter.Compress(bytes) : bytes);
        }
    }

    private void PackRawFile(RawFileConfig raw)
    {
        var bytes = AssetBundleManager.LoadRawFile(raw.Path)
            ?? throw new FileNotFoundException($"There is no raw file '{raw.Path}'.");
        manifest.RawData.Add(Publish(AssetBundleManager.RawPaths, raw.Path, bytes, CDNManifest.ContentsType.Raw));
        if (IsEmbedded(raw.IsEmbedded))
            Embed(AssetBundleManager.RawPaths.GetEmbdeddedPathRelativeToStreamingAssets(raw.Path, version), bytes);
    }

    private bool IsEmbedded(bool isForFirstRun) => embedding == Embedding.All || embedding == Embedding.First && isForFirstRun;

    private CDNManifest.Data Publish(ContentPaths paths, string name, byte[] bytes, CDNManifest.ContentsType sentAs)
    {
        var isCompressed = sentAs == CDNManifest.ContentsType.Deflate;
        var entry = new CDNManifest.Data { BundleName = name, CRC = (int)Crc32.HashToUInt32(bytes), ContentsType = sentAs };
        void Write(Func<string, string> fileOfPattern, byte[] body) =>
            Array.ForEach(PackedFolder.Systems, system => folder.Write(fileOfPattern(paths.GetRemotePath(name, system)), body));

        Write(pattern => ContentPaths.WithVersion(pattern, version), isCompressed ? BundleWriter.Compress(bytes) : bytes);
        foreach (var older in olderVersions)
        {
            var file = ContentPaths.WithVersion(paths.GetRemotePath(name, PackedFolder.Systems[0]), older);
            if (!File.Exists(folder.PathOf(file)))
                continue;
            var patch = Delta.Create(isCompressed ? BundleWriter.Decompress(folder.Read(file)) : folder.Read(file), bytes);
            Write(pattern => FetchableResource.PatchOf(pattern, older, version), BundleWriter.Compress(patch));
            entry.AvailablePatchVersions.Add(new CDNManifest.PatchVersion(older, CDNManifest.ContentsType.Deflate));
        }
        return entry;
    }

    private void Embed(string file, byte[] bytes)
    {
        folder.Write(Path.Combine(folder.Package, file), bytes);
        embedded.Add(file);
    }

    private void WriteResources()
    {
        void Write(string file, byte[] bytes) => folder.Write(Path.Combine(folder.Resources, file), bytes);

        foreach (var file in loose)
            Write(file.Path + file.Extension, file.Path == ConfigurationFile ? Stamp(file.ReadText()) : file.ReadBytes());
        Write(NResources.StreamingAssetsListing + ".txt", Encoding.UTF8.GetBytes(string.Join('\n', embedded)));
    }

    private byte[] Stamp(string configuration)
    {
        var root = XElement.Parse(configuration);
        root.SetAttributeValue("embeddedVersion", version);
        root.SetAttributeValue("everythingIsEmbedded", embedding == Embedding.All);
        return Encoding.UTF8.GetBytes(root.ToString());
    }
}
