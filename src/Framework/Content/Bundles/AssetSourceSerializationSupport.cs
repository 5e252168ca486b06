using System.IO;

namespace Gloamcraft.Framework;

/// <summary>The binary form of an <see cref="AssetSource"/>: its path, then its bundle; a missing one is empty.</summary>
public static class AssetSourceSerializationSupport
{
    public static void WriteAssetSource(this BinaryWriter writer, AssetSource source)
    {
        writer.Write(source.Path ?? "");
        writer.Write(source.BundleName ?? "");
    }

    public static AssetSource ReadAssetSource(this BinaryReader reader) => new(reader.ReadString(), reader.ReadString());
}
