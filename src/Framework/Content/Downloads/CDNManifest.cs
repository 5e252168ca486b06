using System.Text.Json;

namespace Gloamcraft.Framework;

/// <summary>
/// The list of all downloadable files of one content version. The property names are those of the JSON document.
/// </summary>
public sealed class CDNManifest
{
    private static readonly JsonSerializerOptions Form = new() { RespectNullableAnnotations = true, WriteIndented = true };

    public enum ContentsType
    {
        Raw = 0,

        /// <summary>The file is sent with gzip compression.</summary>
        Deflate = 1,
    }

    public int Version { get; set; }
    public List<Data> BundleData { get; set; } = [];
    public List<Data> RawData { get; set; } = [];

    /// <summary>Throws a <see cref="JsonException"/> when the text is not a manifest.</summary>
    public static CDNManifest Parse(string json)
    {
        var manifest = JsonSerializer.Deserialize<CDNManifest>(json, Form) ?? throw new JsonException("The manifest is empty.");
        if (manifest.BundleData.Contains(null!) || manifest.RawData.Contains(null!))
            throw new JsonException("An entry of the manifest is empty.");
        foreach (var raw in manifest.RawData)
            raw.BundleName = raw.BundleName.Replace(@"\\", @"\").Replace('\\', '/');
        return manifest;
    }

    public string ToJson() => JsonSerializer.Serialize(this, Form);

    public sealed class Data
    {
        public string BundleName { get; set; } = "";

        /// <summary>The checksum of the file as it is stored on the device.</summary>
        public int CRC { get; set; }
        public List<PatchVersion> AvailablePatchVersions { get; set; } = [];
        public ContentsType ContentsType { get; set; }
    }

    /// <summary>An older version from which a patch to this version exists.</summary>
    public readonly record struct PatchVersion(int version, ContentsType type);
}
