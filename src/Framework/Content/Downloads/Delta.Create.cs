/*
 * Builds a patch from which ApplyToFile can rebuild the target, given the origin. Create indexes
 * the origin in blocks of 16 bytes, looks them up at the target's offsets and widens each hit in
 * both directions. Insert writes the bytes between matches, and Write the numbers with their
 * command signs.
 */
using System.IO;
using System.Runtime.InteropServices;

namespace Gloamcraft.Framework;

/// <summary>Creates patches. Only the tool that packs the content uses this part.</summary>
public static partial class Delta
{
    /// <summary>The length of the shortest match in bytes. Copying shorter ones costs more than repeating the data.</summary>
    private const int Block = 16;

    public static byte[] Create(ReadOnlySpan<byte> origin, ReadOnlySpan<byte> target)
    {
        var blocks = new Dictionary<UInt128, int>();
        for (var at = 0; at + Block <= origin.Length; at += Block)
            blocks.TryAdd(MemoryMarshal.Read<UInt128>(origin[at..]), at);
        var delta = new MemoryStream();
        Write(delta, (uint)target.Length, '\n');
        var done = 0;
        for (var at = 0; at + Block <= target.Length; at++)
        {
            if (!blocks.TryGetValue(MemoryMarshal.Read<UInt128>(target[at..]), out var from))
                continue;
            // Indexed blocks start only at multiples of 16 in the origin, so a match may begin
            // earlier. The search stops at done, as the target's bytes before it are already
            // written.
            while (from > 0 && at > done && origin[from - 1] == target[at - 1])
            {
                from--;
                at--;
            }
            var count = origin[from..].CommonPrefixLength(target[at..]);
            Insert(delta, target[done..at]);
            Write(delta, (uint)count, '@');
            Write(delta, (uint)from, ',');
            done = at + count;
            // The loop's own at++ then continues exactly at done.
            at = done - 1;
        }
        Insert(delta, target[done..]);
        Write(delta, Checksum(target), ';');
        return delta.ToArray();
    }

    private static void Insert(Stream delta, ReadOnlySpan<byte> bytes)
    {
        if (bytes.IsEmpty)
            return;
        Write(delta, (uint)bytes.Length, ':');
        delta.Write(bytes);
    }

    private static void Write(Stream delta, uint number, char end)
    {
        // Skips leading zeros but always writes the last digit: 64 becomes "10", and 0 becomes
        // "0".
        for (var shift = 30; shift >= 0; shift -= 6)
        {
            if (number >> shift > 0 || shift == 0)
                delta.WriteByte(Digits[(int)(number >> shift) & 63]);
        }
        delta.WriteByte((byte)end);
    }

    /// <summary>Returns the sum of all big-endian 32-bit words.</summary>
    private static uint Checksum(ReadOnlySpan<byte> bytes)
    {
        // A last word of fewer than 4 bytes counts as if filled up with zeros: the bytes 1 to 5
        // give 0x01020304 + 0x05000000 = 0x06020304.
        uint sum = 0;
        for (var i = 0; i < bytes.Length; i++)
            sum += (uint)bytes[i] << (24 - 8 * (i % 4));
        return sum;
    }
}
