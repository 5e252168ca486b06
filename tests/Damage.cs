using System.IO;

namespace Xunit;

/// <summary>Kinds of damage that a failing disk or an interrupted copy causes to a file.</summary>
public enum Damage
{
    Truncated,
    Garbage,
    Empty,
    /// <summary>One bit is changed, in the middle of the file or of a given text in it.</summary>
    Flipped,
}

internal static class DamageExtensions
{
    /// <summary>Damages the file and returns its new contents.</summary>
    public static byte[] DoTo(this Damage damage, string file, ReadOnlySpan<byte> within = default)
    {
        var bytes = File.ReadAllBytes(file);
        if (damage == Damage.Garbage)
            new Random(1).NextBytes(bytes);
        else if (damage == Damage.Flipped)
            bytes[within.IsEmpty ? bytes.Length / 2 : bytes.AsSpan().LastIndexOf(within) + within.Length / 2] ^= 1;
        else
            bytes = bytes[..(damage == Damage.Empty ? 0 : bytes.Length / 2)];
        File.WriteAllBytes(file, bytes);
        return bytes;
    }
}
