using System.IO;

namespace Gloamcraft.Protocol;

/// <summary>
/// Converts the messages of one package to bytes and back. Each type has a key, which isn't part of the data. A codec has no
/// state, so several threads can use it at the same time.
/// </summary>
public abstract class MessageCodec
{
    /// <summary>Returns the key of exactly this type, or -1.</summary>
    public abstract int GetKeyImpl(Type type);

    /// <summary>Writes the value as the type with the given key. It writes nothing when the key is unknown.</summary>
    public abstract void Serialize(int key, object? value, ProtoWriter writer);

    /// <summary>
    /// Reads a value of the type with the given key, into the given object if there is one. It returns null when the key is
    /// unknown.
    /// </summary>
    public abstract object? Deserialize(int key, object? value, ReadOnlySpan<byte> source);

    public byte[] Serialize(object message)
    {
        var writer = Write(message);
        var bytes = writer.Written.ToArray();
        writer.Release();
        return bytes;
    }

    public void Serialize(Stream destination, object message)
    {
        var writer = Write(message);
        destination.Write(writer.Written);
        writer.Release();
    }

    public object Deserialize(ReadOnlySpan<byte> source, Type type) => Deserialize(KeyOf(type), null, source)!;

    public T Deserialize<T>(ReadOnlySpan<byte> source) => (T)Deserialize(source, typeof(T));

    public object Deserialize(Stream source, Type type)
    {
        using var bytes = new MemoryStream();
        source.CopyTo(bytes);
        return Deserialize(bytes.GetBuffer().AsSpan(0, (int)bytes.Length), type);
    }

    /// <summary>Returns a copy that shares no objects with the message.</summary>
    public object DeepClone(object message)
    {
        var writer = Write(message);
        var copy = Deserialize(writer.Written, message.GetType());
        writer.Release();
        return copy;
    }

    private ProtoWriter Write(object message)
    {
        ArgumentNullException.ThrowIfNull(message);
        var key = KeyOf(message.GetType());
        var writer = ProtoWriter.Rent();
        Serialize(key, message, writer);
        return writer;
    }

    private int KeyOf(Type type)
    {
        var key = GetKeyImpl(type);
        if (key < 0)
            CodecException.NoKey(type);
        return key;
    }
}
