/*
 * Converts between float samples and the bytes of a wave file. Write puts a fixed header before
 * the samples, whereas Read walks through the chunks, because other files may hold more of them or
 * a longer format. ReadFormat checks the format chunk, and ToStereo then converts the data chunk,
 * doubling a single channel. Both directions scale by short.MaxValue, so written samples return
 * almost unchanged.
 */
using System.Buffers.Binary;
using System.IO;

namespace Gloamcraft.Platform;

/// <summary>Reads and writes 16-bit PCM wave files, which is the only supported uncompressed format.</summary>
public static class WaveFile
{
    private const int HeaderSize = 44;

    /// <summary>
    /// Returns a file with the given stereo samples, which alternate between left and right and have values from -1 to 1.
    /// </summary>
    public static byte[] Write(ReadOnlySpan<float> samples, int sampleRate, int channels)
    {
        var file = new byte[HeaderSize + samples.Length * 2];
        var head = file.AsSpan();
        "RIFF"u8.CopyTo(head);
        // This size doesn't count the eight bytes of the tag and of the size itself.
        BinaryPrimitives.WriteInt32LittleEndian(head[4..], file.Length - 8);
        "WAVEfmt "u8.CopyTo(head[8..]);
        BinaryPrimitives.WriteInt32LittleEndian(head[16..], 16);
        BinaryPrimitives.WriteInt16LittleEndian(head[20..], 1);
        BinaryPrimitives.WriteInt16LittleEndian(head[22..], (short)channels);
        BinaryPrimitives.WriteInt32LittleEndian(head[24..], sampleRate);
        // Bytes per second, then bytes per frame. 48000 Hz in stereo gives 192000 and 4.
        BinaryPrimitives.WriteInt32LittleEndian(head[28..], sampleRate * channels * 2);
        BinaryPrimitives.WriteInt16LittleEndian(head[32..], (short)(channels * 2));
        BinaryPrimitives.WriteInt16LittleEndian(head[34..], 16);
        "data"u8.CopyTo(head[36..]);
        BinaryPrimitives.WriteInt32LittleEndian(head[40..], samples.Length * 2);
        for (var i = 0; i < samples.Length; i++)
        {
            // Without the clamp, a sample of 1.2 would become 39320, which doesn't fit into 16
            // bits.
            var value = (short)MathF.Round(Math.Clamp(samples[i], -1f, 1f) * short.MaxValue);
            BinaryPrimitives.WriteInt16LittleEndian(head[(HeaderSize + i * 2)..], value);
        }

        return file;
    }

    /// <summary>
    /// Returns the samples of a file in stereo. Throws an <see cref="InvalidDataException"/> for all formats except 16-bit PCM.
    /// </summary>
    public static SoundData Read(ReadOnlySpan<byte> file)
    {
        if (file.Length < 12 || !file[..4].SequenceEqual("RIFF"u8) || !file[8..12].SequenceEqual("WAVE"u8))
            throw new InvalidDataException("Not a wave file.");
        int channels = 0, rate = 0;
        for (var at = 12; at + 8 <= file.Length;)
        {
            var size = BinaryPrimitives.ReadInt32LittleEndian(file[(at + 4)..]);
            // Sizes are unsigned in the file, so one above int.MaxValue appears negative here.
            // Subtracting from the length, rather than adding to the size, can't overflow.
            if (size < 0 || size > file.Length - at - 8)
                throw new InvalidDataException("A chunk of the wave file is cut.");
            var body = file.Slice(at + 8, size);
            // Data can only be understood once the format is known, so a data chunk before it is
            // skipped like an unknown one.
            if (file.Slice(at, 4).SequenceEqual("fmt "u8))
                (channels, rate) = ReadFormat(body);
            else if (file.Slice(at, 4).SequenceEqual("data"u8) && channels != 0)
                return new SoundData(ToStereo(body, channels), rate);
            // Chunks are padded to an even length that their size leaves out. A size of 5 moves on
            // by 8 + 5 + 1 = 14 bytes.
            at += 8 + size + (size & 1);
        }

        throw new InvalidDataException("The wave file holds no sound.");
    }

    private static (int Channels, int Rate) ReadFormat(ReadOnlySpan<byte> body)
    {
        // The last field read below, the bits per sample, takes bytes 14 and 15.
        if (body.Length < 16)
            throw new InvalidDataException("The wave file's format is cut.");
        var channels = BinaryPrimitives.ReadInt16LittleEndian(body[2..]);
        var rate = BinaryPrimitives.ReadInt32LittleEndian(body[4..]);
        var pcm = BinaryPrimitives.ReadInt16LittleEndian(body) == 1 && BinaryPrimitives.ReadInt16LittleEndian(body[14..]) == 16;
        if (!pcm || channels is < 1 or > 2 || rate <= 0)
            throw new InvalidDataException("The wave file is not 16-bit PCM with one or two channels.");
        return (channels, rate);
    }

    private static float[] ToStereo(ReadOnlySpan<byte> body, int channels)
    {
        // The division drops an incomplete frame at the end, so 7 bytes of stereo give one frame.
        var frames = body.Length / (2 * channels);
        var samples = new float[frames * 2];
        for (var i = 0; i < samples.Length; i++)
        {
            // For one channel, outputs 0 and 1 both read source 0, and 2 and 3 read source 1.
            var source = channels == 2 ? i : i / 2;
            // The lowest value, -32768, gives slightly less than -1.
            samples[i] = BinaryPrimitives.ReadInt16LittleEndian(body[(source * 2)..]) / (float)short.MaxValue;
        }

        return samples;
    }
}
