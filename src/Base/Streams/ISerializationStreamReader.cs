namespace Gloamcraft.Base;

/// <summary>Reads values in the order in which a writer has written them.</summary>
public interface ISerializationStreamReader
{
    byte ReadByte();
    int ReadInt32();
    long ReadInt64();
    float ReadSingle();
    double ReadDouble();
    bool ReadBoolean();
    char ReadChar();
    string ReadString();
    Vector2 ReadVector2();
    Vector3 ReadVector3();
    Vector4 ReadVector4();
    Color32 ReadColor32();
    Color ReadColor();
    IReadableFromStream? ReadObject();

    /// <summary>Sets the list and returns how many elements must be read and added.</summary>
    int ReadList<T>(ref List<T>? list);
    string? NameOfFieldThatWillBeReadNext { get; set; }
}
