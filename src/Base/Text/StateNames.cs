using System.Text;

namespace Gloamcraft.Base;

/// <summary>
/// Converts names of animation states and parameters to numbers. The battle's view events and the animators use the same hash.
/// </summary>
public static class StateNames
{
    /// <summary>Returns the 32-bit FNV-1a hash of the UTF-8 bytes.</summary>
    public static int Hash(string name)
    {
        var hash = 2166136261u;
        Span<byte> bytes = stackalloc byte[name.Length * 3];
        foreach (var unit in bytes[..Encoding.UTF8.GetBytes(name, bytes)])
            hash = unchecked((hash ^ unit) * 16777619u);
        return unchecked((int)hash);
    }
}
