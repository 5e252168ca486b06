/*
 * Declares the typed read calls that concrete readers implement, and builds ReadColor on top of
 * ReadColor32.
 */
namespace Gloamcraft.Base;

/// <summary>The base class of all readers.</summary>
public abstract class SerializationStreamReader : ISerializationStreamReader
{
    public string? NameOfFieldThatWillBeReadNext { get; set; }

    public abstract byte ReadByte();
    public abstract int ReadInt32();
    public abstract long ReadInt64();
    public abstract float ReadSingle();
    public abstract double ReadDouble();
    public abstract bool ReadBoolean();
    public abstract char ReadChar();
    public abstract string ReadString();
    public abstract Vector2 ReadVector2();
    public abstract Vector3 ReadVector3();
    public abstract Vector4 ReadVector4();
    public abstract Color32 ReadColor32();
    public abstract IReadableFromStream? ReadObject();
    public abstract int ReadList<T>(ref List<T>? list);

    public Color ReadColor()
    {
        // Maps each channel from 0..255 to 0..1, so 51 becomes 0.2. The float divisor matters,
        // because an integer division would give 0 for values below 255.
        var color = ReadColor32();
        return new Color(color.r / 255f, color.g / 255f, color.b / 255f, color.a / 255f);
    }
}
