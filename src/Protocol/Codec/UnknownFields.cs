namespace Gloamcraft.Protocol;

/// <summary>
/// Fields that a newer version has sent. They are stored unchanged, so that they are kept when the message is written again.
/// </summary>
public sealed class UnknownFields
{
    private byte[] bytes = [];

    public ReadOnlySpan<byte> Bytes => bytes.AsSpan(0, Length);

    public int Length { get; private set; }

    public void Clear()
    {
        bytes = [];
        Length = 0;
    }

    /// <summary>Adds a field with its key and value.</summary>
    internal void Append(ReadOnlySpan<byte> field)
    {
        if (bytes.Length - Length < field.Length)
            Array.Resize(ref bytes, Math.Max(Length + field.Length, bytes.Length * 2));
        field.CopyTo(bytes.AsSpan(Length));
        Length += field.Length;
    }
}
