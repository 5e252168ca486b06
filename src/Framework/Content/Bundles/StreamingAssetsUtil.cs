namespace Gloamcraft.Framework;

public static class StreamingAssetsUtil
{
    /// <summary>A file that came with the program; null when there is none.</summary>
    public static byte[]? LoadFile(string path) => Package.Open(NApplication.StreamingAssetsPath).Read(path);
}
