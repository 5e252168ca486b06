using System.IO;

namespace Gloamcraft.Framework;

/// <summary>
/// Writes and reads an <see cref="AssetSource"/> as its path followed by its bundle. Missing values become empty strings.
/// </summary>
public static class AssetSourceSerializationSupport
{
    public static void WriteAssetSource(this BinaryWriter writer, AssetSource source)
    {
        writer.Write(source.Path ?? "");
        writer.Write(source.BundleName ?? "");
    }

    public static AssetSource ReadAssetSource(this BinaryReader reader) => new(reader.ReadString(), reader.ReadString());
}
