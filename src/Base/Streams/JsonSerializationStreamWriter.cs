using System.Collections.Concurrent;
using System.Globalization;
using System.IO;
using System.Reflection;
using System.Text;

namespace Gloamcraft.Base;

/// <summary>Converts objects to readable JSON. If an object occurs again, a reference is written.</summary>
public class JsonSerializationStreamWriter : SerializationStreamWriter, IDisposable
{
    private static readonly ConcurrentDictionary<Type, string> ClassNames = new();

    private readonly Dictionary<object, int> alreadyWrittenObjects = new(4096, ReferenceEqualityComparer.Instance);
    private readonly Stack<bool> lastObjectIsAlreadyWritten = new(128);
    private JsonTextWriter? writer;
    private int idGenerator;

    public JsonSerializationStreamWriter()
    {
    }

    public JsonSerializationStreamWriter(TextWriter output) => SetOutput(output);

    public JsonSerializationStreamWriter(StringBuilder builder) =>
        SetOutput(new StringWriter(builder, CultureInfo.InvariantCulture));

    protected JsonTextWriter Output => writer ?? throw new InvalidOperationException("The dump writer has no output.");

    public override string? NameOfFieldThatWillBeWrittenNext
    {
        get => base.NameOfFieldThatWillBeWrittenNext;
        set
        {
            base.NameOfFieldThatWillBeWrittenNext = value;
            WriteFieldName();
        }
    }

    /// <summary>Starts a new text in the compact format. The numbers of objects begin with 0 again.</summary>
    public void SetOutput(TextWriter output)
    {
        writer = new JsonTextWriter(output);
        alreadyWrittenObjects.Clear();
        lastObjectIsAlreadyWritten.Clear();
        idGenerator = 0;
    }

    public void WriteFieldName()
    {
        if (lastObjectIsAlreadyWritten.Count > 0)
            Output.WritePropertyName(NameOfFieldThatWillBeWrittenNext ?? "");
    }

    public override void Write(byte value) => Output.Write((long)value);
    public override void Write(int value) => Output.Write((long)value);
    public override void Write(long value) => Output.Write(value);
    public override void Write(float value) => Output.Write((double)value);
    public override void Write(double value) => Output.Write(value);
    public override void Write(bool value) => Output.Write(value);
    public override void Write(char value) => Output.Write((long)value);
    public override void Write(string? value) => Output.Write(value);
    public override void WriteStruct<T>(T value) => Write((object?)value);

    public override void WriteVector2(Vector2 value) => WriteNumbers("xy", value.x, value.y);
    public override void WriteVector3(Vector3 value) => WriteNumbers("xyz", value.x, value.y, value.z);
    public override void WriteVector4(Vector4 value) => WriteNumbers("xyzw", value.x, value.y, value.z, value.w);

    public override void WriteColor32(Color32 value)
    {
        Output.WriteObjectStart();
        WriteChannel("r", value.r);
        WriteChannel("g", value.g);
        WriteChannel("b", value.b);
        WriteChannel("a", value.a);
        Output.WriteObjectEnd();
    }

    public override void Write(IWritableToStream? value)
    {
        if (BeginObject(value))
            value!.WriteToStream(this);
        EndObject();
    }

    public override bool BeginList<T>(List<T>? list)
    {
        if (!BeginObject(list))
            return false;
        Output.WritePropertyName("data");
        Output.WriteArrayStart();
        return true;
    }

    public override void EndList()
    {
        if (!lastObjectIsAlreadyWritten.Peek())
            Output.WriteArrayEnd();
        EndObject();
    }

    /// <summary>
    /// Returns true when the object occurs for the first time in this text, so that its fields must be written.
    /// </summary>
    public bool BeginObject(object? value)
    {
        Output.WriteObjectStart();
        Output.WritePropertyName("Ref_id");
        var isNew = false;
        if (value == null)
        {
            Output.Write("#null");
        }
        else if (alreadyWrittenObjects.TryGetValue(value, out var id))
        {
            Output.Write("#" + id.ToString(CultureInfo.InvariantCulture));
        }
        else
        {
            id = idGenerator++;
            alreadyWrittenObjects.Add(value, id);
            Output.Write("!" + id.ToString(CultureInfo.InvariantCulture));
            Output.WritePropertyName("ClassType");
            Output.Write(ClassNames.GetOrAdd(value.GetType(), ClassNameOf));
            isNew = true;
        }
        lastObjectIsAlreadyWritten.Push(!isNew);
        return isNew;
    }

    public void EndObject()
    {
        Output.WriteObjectEnd();
        lastObjectIsAlreadyWritten.Pop();
    }

    public virtual void Dispose()
    {
        if (writer == null)
            return;
        writer.TextWriter.Flush();
        writer = null;
        alreadyWrittenObjects.Clear();
        lastObjectIsAlreadyWritten.Clear();
    }

    private static string ClassNameOf(Type type)
    {
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>))
            return $"System.Collections.Generic.List`1[{ClassNameOf(type.GenericTypeArguments[0])}]";
        return type.GetCustomAttribute<StreamNameAttribute>(inherit: false)?.Name ?? type.FullName ?? type.Name;
    }

    private void WriteNumbers(string names, params ReadOnlySpan<float> values)
    {
        Output.WriteObjectStart();
        for (var i = 0; i < values.Length; i++)
        {
            Output.WritePropertyName(names.Substring(i, 1));
            Output.Write((double)values[i]);
        }
        Output.WriteObjectEnd();
    }

    private void WriteChannel(string name, byte value)
    {
        Output.WritePropertyName(name);
        Output.Write(value.ToString("x", CultureInfo.InvariantCulture));
    }
}
