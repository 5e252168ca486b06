namespace Gloamcraft.Framework;

public static class StreamingAssetsUtil
{
    /// <summary>Reads a file that is shipped with the program. Returns null when it doesn't exist.</summary>
    public static byte[]? LoadFile(string path) => Package.Open(NApplication.StreamingAssetsPath).Read(path);
}
