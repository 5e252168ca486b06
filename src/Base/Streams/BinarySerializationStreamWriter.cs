using System.IO;
using System.Text;

namespace Gloamcraft.Base;

/// <summary>
/// Writes objects in a compact little-endian format. If an object occurs again, only its number is written. This preserves shared
/// references and cycles.
/// </summary>
public class BinarySerializationStreamWriter : SerializationStreamWriter, IDisposable
{
    private readonly Dictionary<object, int> alreadyWrittenObjects = new(4096, ReferenceEqualityComparer.Instance);
    private BinaryWriter? writer;
    private int idGenerator;

    public BinarySerializationStreamWriter()
    {
    }

    public BinarySerializationStreamWriter(Stream output) => SetOutput(output);

    private BinaryWriter Output => writer ?? throw new InvalidOperationException("The stream writer has no output.");

    /// <summary>Starts a new stream. The numbers of objects begin with 1 again.</summary>
    public void SetOutput(Stream output)
    {
        writer = new BinaryWriter(output, new UTF8Encoding(false), leaveOpen: true);
        alreadyWrittenObjects.Clear();
        idGenerator = 0;
    }

    public int GetNextId() => ++idGenerator;

    public override void Write(byte value) => Output.Write(value);
    public override void Write(int value) => Output.Write(value);
    public override void Write(long value) => Output.Write(value);
    public override void Write(float value) => Output.Write(value);
    public override void Write(double value) => Output.Write(value);
    public override void Write(bool value) => Output.Write(value);
    public override void Write(char value) => Output.Write(value);
    public override void Write(string? value) => Output.Write(value!);
    public override void WriteStruct<T>(T value) => Write((object?)value);

    public override void Write(IWritableToStream? value)
    {
        if (!WriteObjectHeader(value))
            return;
        Write(value!.ClassId);
        value.WriteToStream(this);
    }

    public override bool BeginList<T>(List<T>? list)
    {
        if (!WriteObjectHeader(list))
            return false;
        Write(list!.Count);
        return true;
    }

    public override void EndList()
    {
    }

    /// <summary>
    /// Returns true when the object occurs for the first time in this stream, so that its content must be written.
    /// </summary>
    public bool WriteObjectHeader(object? value)
    {
        if (value == null)
        {
            Write(0);
            return false;
        }
        if (alreadyWrittenObjects.TryGetValue(value, out var id))
        {
            Write(id);
            return false;
        }
        id = GetNextId();
        alreadyWrittenObjects.Add(value, id);
        Write(id);
        return true;
    }

    public virtual void Dispose()
    {
        if (writer == null)
            return;
        writer.Flush();
        writer = null;
        alreadyWrittenObjects.Clear();
    }
}
