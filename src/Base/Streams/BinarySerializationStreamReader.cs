using System.IO;
using System.Text;

namespace Gloamcraft.Base;

/// <summary>Reads objects that were written by a <see cref="BinarySerializationStreamWriter"/>.</summary>
public class BinarySerializationStreamReader : SerializationStreamReader, IDisposable
{
    private const int RoomForObjects = 4096;

    private readonly Dictionary<int, object> alreadyReadObjects = new(RoomForObjects);
    private readonly SerializationClassInstantiator customInstantiator;
    private BinaryReader? reader;

    public BinarySerializationStreamReader(SerializationClassInstantiator instantiator) => customInstantiator = instantiator;

    public BinarySerializationStreamReader(Stream input, SerializationClassInstantiator instantiator) : this(instantiator) =>
        SetStream(input);

    private BinaryReader Input => reader ?? throw new InvalidOperationException("The stream reader has no input.");

    public void SetStream(Stream input)
    {
        reader = new BinaryReader(input, new UTF8Encoding(false), leaveOpen: true);
        alreadyReadObjects.Clear();
    }

    public override byte ReadByte() => Input.ReadByte();
    public override int ReadInt32() => Input.ReadInt32();
    public override long ReadInt64() => Input.ReadInt64();
    public override float ReadSingle() => Input.ReadSingle();
    public override double ReadDouble() => Input.ReadDouble();
    public override bool ReadBoolean() => Input.ReadBoolean();
    public override char ReadChar() => Input.ReadChar();
    public override string ReadString() => Input.ReadString();
    public override Vector2 ReadVector2() => new(ReadSingle(), ReadSingle());
    public override Vector3 ReadVector3() => new(ReadSingle(), ReadSingle(), ReadSingle());
    public override Vector4 ReadVector4() => new(ReadSingle(), ReadSingle(), ReadSingle(), ReadSingle());
    public override Color32 ReadColor32() => new(ReadByte(), ReadByte(), ReadByte(), ReadByte());

    public override IReadableFromStream? ReadObject()
    {
        var id = ReadInt32();
        if (id == 0)
            return null;
        if (alreadyReadObjects.TryGetValue(id, out var known))
            return known as IReadableFromStream;
        var classId = ReadInt32();
        var created = InstantiateObject(classId)
            ?? throw new InvalidDataException($"No object can be made of class id {classId}, so its fields cannot be read.");
        // The object is registered before its fields are read, because they may refer to it.
        alreadyReadObjects.Add(id, created);
        created.ReadFromStream(this);
        return created;
    }

    public IReadableFromStream? InstantiateObject(int classId)
    {
        customInstantiator.Instantiate(classId, out var created);
        return created;
    }

    public override int ReadList<T>(ref List<T>? list)
    {
        var id = ReadInt32();
        if (id == 0)
        {
            list = null;
            return 0;
        }
        if (alreadyReadObjects.TryGetValue(id, out var known))
        {
            list = (List<T>)known;
            return 0;
        }
        var count = ReadInt32();
        if (count < 0)
            throw new InvalidDataException($"A list cannot have {count} elements.");
        // The count may be damaged, so it must not determine how much memory is reserved.
        list = new List<T>(Math.Min(count, RoomForObjects));
        alreadyReadObjects.Add(id, list);
        return count;
    }

    public virtual void Dispose()
    {
        if (reader == null)
            return;
        reader = null;
        alreadyReadObjects.Clear();
    }
}
