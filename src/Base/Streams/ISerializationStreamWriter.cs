namespace Gloamcraft.Base;

/// <summary>
/// Receives the values of objects. The name of each field is set before its value is written; list elements have no name.
/// Implementations write bytes or text, or calculate a hash.
/// </summary>
public interface ISerializationStreamWriter
{
    void Write(byte value);
    void Write(int value);
    void Write(long value);
    void Write(float value);
    void Write(double value);
    void Write(bool value);
    void Write(char value);
    void Write(string? value);
    void WriteVector2(Vector2 value);
    void WriteVector3(Vector3 value);
    void WriteVector4(Vector4 value);
    void WriteColor(Color value);
    void WriteColor32(Color32 value);
    void Write(IWritableToStream? value);

    /// <summary>Called for values of unsupported types. It writes nothing and reports the first such value.</summary>
    void Write(object? value);

    /// <summary>Returns true when the elements must be written. <see cref="EndList"/> must be called in both cases.</summary>
    bool BeginList<T>(List<T>? list);
    void EndList();
    string? NameOfFieldThatWillBeWrittenNext { get; set; }
}
