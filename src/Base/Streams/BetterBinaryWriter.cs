using System.IO;
using System.Text;

namespace Gloamcraft.Base;

/// <summary>Writes simple values in the format of the binary stream. Disposing it doesn't close the stream.</summary>
public sealed class BetterBinaryWriter : IDisposable
{
    private readonly BinaryWriter writer;
    private readonly Stream stream;

    public BetterBinaryWriter(Stream output) : this(output, new UTF8Encoding(false))
    {
    }

    public BetterBinaryWriter(Stream output, Encoding encoding)
    {
        stream = output;
        writer = new BinaryWriter(output, encoding);
    }

    public void Write(bool value) => writer.Write(value);
    public void Write(byte value) => writer.Write(value);
    public void Write(sbyte value) => writer.Write(value);
    public void Write(char value) => writer.Write(value);
    public void Write(short value) => writer.Write(value);
    public void Write(ushort value) => writer.Write(value);
    public void Write(int value) => writer.Write(value);
    public void Write(uint value) => writer.Write(value);
    public void Write(long value) => writer.Write(value);
    public void Write(ulong value) => writer.Write(value);
    public void Write(float value) => writer.Write(value);
    public void Write(double value) => writer.Write(value);
    public void Write(decimal value) => writer.Write(value);
    public void Write(string value) => writer.Write(value);
    public void Write(byte[] buffer) => writer.Write(buffer);
    public void Write(byte[] buffer, int index, int count) => writer.Write(buffer, index, count);
    public void Write(char[] chars) => writer.Write(chars);
    public void Write(char[] chars, int index, int count) => writer.Write(chars, index, count);

    public long Seek(int offset, SeekOrigin origin) => stream.Seek(offset, origin);

    /// <summary>Also closes the stream.</summary>
    public void Close() => writer.Close();

    /// <summary>Does nothing, because values are written to the stream immediately.</summary>
    public void Flush()
    {
    }

    public void Dispose() => writer.Flush();
}
