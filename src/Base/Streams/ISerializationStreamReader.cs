namespace Gloamcraft.Base;

/// <summary>Gives back, in the same order, what a writer was given.</summary>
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

    /// <summary>Sets the list to fill and returns how many elements to read and append.</summary>
    int ReadList<T>(ref List<T>? list);
    string? NameOfFieldThatWillBeReadNext { get; set; }
}
