namespace Gloamcraft.Base;

/// <summary>
/// Takes an object graph value by value. Before each field its name is set; list elements have none.
/// Whoever implements it decides what becomes of the values: bytes, a hash or a text.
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

    /// <summary>For a value without write code: writes nothing and reports that once.</summary>
    void Write(object? value);

    /// <summary>True when the elements must follow. <see cref="EndList"/> is called in either case.</summary>
    bool BeginList<T>(List<T>? list);
    void EndList();
    string? NameOfFieldThatWillBeWrittenNext { get; set; }
}
