namespace Gloamcraft.Base;

/// <summary>Gives back, in the same order, what a writer was given.</summary>
public partial interface ISerializationStreamReader
{
    byte ReadByte();
    int ReadInt32();
    long ReadInt64();
    float ReadSingle();
    double ReadDouble();
    bool ReadBoolean();
    char ReadChar();
    string ReadString();
    IReadableFromStream? ReadObject();

    /// <summary>Sets the list to fill and returns how many elements to read and append.</summary>
    int ReadList<T>(ref List<T>? list);
    string? NameOfFieldThatWillBeReadNext { get; set; }
}
