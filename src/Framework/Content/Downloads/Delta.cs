using System.IO;

namespace Gloamcraft.Framework;

/// <summary>
/// Patches in the Fossil delta format: the size of the result and a line feed, then "COUNT@OFFSET," to copy from the old file,
/// "COUNT:" and that many new bytes, and "CHECKSUM;" at the end. Numbers are written in base 64.
/// </summary>
public static partial class Delta
{
    private const int BufferSize = 65536;

    private static ReadOnlySpan<byte> Digits => "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ_abcdefghijklmnopqrstuvwxyz~"u8;

    /// <summary>
    /// Applies a patch without reading the whole old file into memory. The patch's own checksum is ignored, because callers check
    /// the CRC of the manifest.
    /// </summary>
    public static void ApplyToFile(Stream origin, ReadOnlySpan<byte> delta, Stream target)
    {
        var left = ReadNumber(ref delta);
        Require(ReadByte(ref delta) == '\n', @"size integer not terminated by '\n'");
        var buffer = new byte[BufferSize];
        while (!delta.IsEmpty)
        {
            var count = ReadNumber(ref delta);
            switch (ReadByte(ref delta))
            {
                case '@':
                    var offset = ReadNumber(ref delta);
                    Require(ReadByte(ref delta) is ',' or -1, "copy command not terminated by ','");
                    Require((left -= count) >= 0, "copy exceeds output file size");
                    Require(offset + count <= origin.Length, "copy extends past end of input");
                    Copy(origin, offset, count, target, buffer);
                    break;
                case ':':
                    Require((left -= count) >= 0, "insert command gives an output larger than predicted");
                    Require(count <= delta.Length, "insert count exceeds size of delta");
                    target.Write(delta[..(int)count]);
                    delta = delta[(int)count..];
                    break;
                case ';':
                    Require(left == 0, "generated size does not match predicted size");
                    return;
                default:
                    throw new InvalidDataException("unknown delta operator");
            }
        }
        throw new InvalidDataException("unterminated delta");
    }

    private static void Copy(Stream origin, long offset, long count, Stream target, byte[] buffer)
    {
        origin.Position = offset;
        for (; count > 0; count -= buffer.Length)
        {
            var piece = buffer.AsSpan(0, (int)Math.Min(count, buffer.Length));
            origin.ReadExactly(piece);
            target.Write(piece);
        }
    }

    private static long ReadNumber(ref ReadOnlySpan<byte> delta)
    {
        uint number = 0;
        for (; !delta.IsEmpty && Digits.IndexOf(delta[0]) is >= 0 and var digit; delta = delta[1..])
            number = (number << 6) + (uint)digit;
        return number;
    }

    /// <summary>Returns -1 at the end.</summary>
    private static int ReadByte(ref ReadOnlySpan<byte> delta)
    {
        if (delta is not [var first, .. var rest])
            return -1;
        delta = rest;
        return first;
    }

    private static void Require(bool holds, string otherwise)
    {
        if (!holds)
            throw new InvalidDataException(otherwise);
    }
}
