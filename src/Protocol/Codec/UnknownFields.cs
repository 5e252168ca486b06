namespace Gloamcraft.Protocol;

/// <summary>Fields of a newer peer, kept byte for byte so that they survive being written again.</summary>
public sealed class UnknownFields
{
    private byte[] bytes = [];

    public ReadOnlySpan<byte> Bytes => bytes.AsSpan(0, Length);

    public int Length { get; private set; }

    public void Clear() => (bytes, Length) = ([], 0);

    /// <summary>Adds one field, its key and its value.</summary>
    internal void Append(ReadOnlySpan<byte> field)
    {
        if (bytes.Length - Length < field.Length)
            Array.Resize(ref bytes, Math.Max(Length + field.Length, bytes.Length * 2));
        field.CopyTo(bytes.AsSpan(Length));
        Length += field.Length;
    }
}
