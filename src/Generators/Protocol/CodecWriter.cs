/*
 * Writes C# source for a codec in the Protocol Buffers wire format. Write gives each message class
 * a Write and a Read method and calls itself for nested messages; WriteEnumerations adds the
 * conversions that those methods call, and WriteDispatch the class that picks the code for a type.
 * Generated writers run from the end of the data to its start, so they put out fields in reverse
 * and a value before its key. Generated readers run forwards and handle a field by its key.
 */
using System.Collections.Generic;
using System.Linq;

namespace Gloamcraft.Generators;

/// <summary>Generates the methods that write and read each message, and those that convert enumerations to numbers.</summary>
internal static class CodecWriter
{
    /// <summary>The maximum number of bytes for a key and a number.</summary>
    private const int LongestField = 5 + 10;

    public static void Write(CodeText code, SchemaType type)
    {
        if (type is not SchemaMessage message)
            return;
        code.Open($"partial class {type.Name}");
        WriteWriter(code, message);
        code.Line();
        WriteReader(code, message);
        foreach (var nested in message.Nested.OfType<SchemaMessage>())
        {
            code.Line();
            Write(code, nested);
        }
        code.Close().Line();
    }

    private static void WriteWriter(CodeText code, SchemaMessage type)
    {
        // The generated method returns the new position. Unknown fields are written first and so
        // end up behind the known ones in the data.
        code.Open($"internal static int Write({type.Name}? value, ProtoWriter writer, int at)")
            .Line("if (value == null)")
            .Under($"CodecException.Missing(\"{type.FullName}\");")
            .Line("at = writer.Unknown(at, value.extensionObject);");
        // The last field comes first, because the data is written backwards.
        var fields = Enumerable.Reverse(type.Fields).ToList();
        for (var i = 0; i < fields.Count; i++)
        {
            // Neighbouring fields of bounded size share one Reserve, emitted at the first of them.
            // For int32, bool, string, int32 in this reversed order, it is 30 before the first,
            // none before the second and 15 before the last. Optional fields count even if they
            // are left out later, so the room is an upper bound.
            if (HasFixedRoom(fields[i]) && (i == 0 || !HasFixedRoom(fields[i - 1])))
                code.Line($"at = writer.Reserve(at, {fields.Skip(i).TakeWhile(HasFixedRoom).Count() * LongestField});");
            if (fields[i].Repeated)
                WriteList(code, fields[i]);
            else
                WriteField(code, type, fields[i]);
        }
        code.Line("return at;").Close();
    }

    private static bool HasFixedRoom(SchemaField field) => !field.Repeated && !MessageTypeWriter.IsReference(field);

    private static void WriteField(CodeText code, SchemaMessage type, SchemaField field)
    {
        var stored = "value._" + field.Name;
        // Null stands for a required field, which is written unconditionally. Where absence
        // differs from a default, the generated code tests for null; otherwise an empty string or
        // a default value is left out of the data.
        var condition = field.Label == FieldLabel.Required ? null
            : MessageTypeWriter.HasPresence(type, field) || field.Type is SchemaMessage
                || field.TypeName == "bytes" ? $"{stored} != null"
            : field.TypeName == "string" ? $"!string.IsNullOrEmpty({stored})"
            : $"{stored} != {MessageTypeWriter.Default(field)}";
        // Appended after the condition is built, because the condition must test the nullable
        // itself while the writer needs the plain value.
        if (MessageTypeWriter.HasPresence(type, field) && !MessageTypeWriter.IsReference(field))
            stored += ".GetValueOrDefault()";
        // The block is opened even without a condition, because WriteValue can declare a local
        // named size, which would clash with that of another field.
        if (condition == null)
            code.Open();
        else
            code.Open($"if ({condition})");
        WriteValue(code, field, stored);
        code.Close();
    }

    /// <summary>
    /// The loop runs from the last element to the first, so that the elements stand in their order
    /// in the data. Numbers get a key each and not the packed form. Room is reserved inside the
    /// loop, because the length of the list is unknown at this point.
    /// </summary>
    private static void WriteList(CodeText code, SchemaField field)
    {
        code.Open($"if (value._{field.Name} != null)")
            .Line($"var items = System.Runtime.InteropServices.CollectionsMarshal.AsSpan(value._{field.Name});")
            .Open("for (var i = items.Length - 1; i >= 0; i--)");
        if (!MessageTypeWriter.IsReference(field))
            code.Line($"at = writer.Reserve(at, {LongestField});");
        WriteValue(code, field, "items[i]");
        code.Close().Close();
    }

    /// <summary>Generates code that writes a value and then its key, which comes before it in the data.</summary>
    private static void WriteValue(CodeText code, SchemaField field, string value)
    {
        switch (field.Type)
        {
            case SchemaMessage message:
                // The size is taken before the nested message is written, so that Length gets the
                // state before and after it.
                code.Line("var size = writer.Size(at);")
                    .Line($"at = writer.Length({MessageTypeWriter.TypeName(field)}.Write({value}, writer, at), size);");
                break;
            case SchemaEnum:
                code.Line($"at = writer.Int32(at, Enumerations.Number({value}));");
                break;
            default:
                code.Line($"at = writer.{Operation(field)}(at, {value});");
                break;
        }
        code.Line($"at = writer.Key(at, {Key(field)});");
    }

    private static void WriteReader(CodeText code, SchemaMessage type)
    {
        // The generated method fills the given object or a new one. It remembers start, the
        // position before the key, so that Keep can take an unknown field together with its key.
        code.Open($"internal static {type.Name} Read({type.Name}? value, System.ReadOnlySpan<byte> data)")
            .Line($"value ??= new {type.Name}();")
            .Line("var at = 0;")
            .Open("while (at < data.Length)")
            .Line("var start = at;")
            .Line("var key = ProtoReader.Key(data, ref at);")
            .Open("switch (key)");
        for (var i = 0; i < type.Fields.Count; i++)
        {
            var field = type.Fields[i];
            code.Line($"case {Key(field)}:").Open();
            if (field.Repeated)
                ReadList(code, field);
            else
                ReadField(code, field);
            // Fields usually arrive in their order, and a comparison is faster than the jump of the switch.
            if (i + 1 < type.Fields.Count)
            {
                // Follows must step over a matching key, because the case that is jumped to reads
                // the value at once. The local start is then out of date, which does not matter,
                // as the jump leads to a known field and not to default.
                var next = Key(type.Fields[i + 1]);
                code.Line($"if (ProtoReader.Follows(data, ref at, {next}))").Under($"goto case {next};");
            }
            code.Line("break;").Close();
            if (field.Repeated && !MessageTypeWriter.IsReference(field))
                ReadPacked(code, field);
        }
        code.Line("default:");
        // A known number that reaches default has the wrong wire type: an int32 field 1 has key 8,
        // but key 10 also gives 10 >> 3 = 1. Without fields the pattern would be empty, and the
        // generated code would not compile.
        if (type.Fields.Count > 0)
        {
            code.Under($"if (key >> 3 is {Numbers(type.Fields)})")
                .Under("    CodecException.WrongWireType(key);");
        }
        code.Under("at = ProtoReader.Keep(data, start, at, key, value);")
            .Under("break;")
            .Close()
            .Close()
            .Line("return value;")
            .Close();
    }

    private static void ReadField(CodeText code, SchemaField field)
    {
        var stored = "value._" + field.Name;
        if (field.Type is SchemaMessage)
        {
            // Reading into the stored message merges a field that occurs twice, while a later
            // number or string replaces the earlier one.
            code.Line($"{stored} = {MessageTypeWriter.TypeName(field)}.Read({stored}, ProtoReader.Inner(data, ref at));");
        }
        else
        {
            code.Line(field.TypeName == "bytes"
                ? $"{stored} = ProtoReader.Bytes(data, ref at, {stored});"
                : $"{stored} = {ReadValue(field)};");
        }
    }

    private static void ReadList(CodeText code, SchemaField field)
    {
        var stored = "value._" + field.Name;
        var list = $"System.Collections.Generic.List<{MessageTypeWriter.TypeName(field)}>";
        if (!MessageTypeWriter.IsReference(field))
        {
            // The switch has already read the key of the first element, so the loop reads a value
            // before it looks for another key.
            code.Line($"var items = {stored} ??= new {list}();")
                .Line("do")
                .Under($"items.Add({ReadValue(field)});")
                .Line($"while (ProtoReader.Follows(data, ref at, {Key(field)}));");
            return;
        }
        // Consecutive elements are counted first, so that memory for the list is allocated only once.
        code.Line($"var run = ProtoReader.Run(data, at, {Key(field)});")
            .Line($"var list = {stored} ??= new {list}(run);")
            .Line("var first = list.Count;")
            .Line("System.Runtime.InteropServices.CollectionsMarshal.SetCount(list, first + run);")
            .Line("var items = System.Runtime.InteropServices.CollectionsMarshal.AsSpan(list).Slice(first);")
            .Open("for (var i = 0; i < items.Length; i++)")
            .Line("if (i > 0)")
            .Under($"at += {KeySize(field)};");
        // Unlike in ReadField, each message starts from null, because elements of a list must not
        // be merged.
        if (field.Type is SchemaMessage)
        {
            code.Line($"items[i] = {MessageTypeWriter.TypeName(field)}.Read(null, ProtoReader.Inner(data, ref at));");
        }
        else
        {
            code.Line($"items[i] = {ReadValue(field)};");
        }
        code.Close();
    }

    /// <summary>Generates code for packed lists, which contain one length and then all numbers without keys.</summary>
    private static void ReadPacked(CodeText code, SchemaField field)
    {
        var stored = "value._" + field.Name;
        var list = $"System.Collections.Generic.List<{MessageTypeWriter.TypeName(field)}>";
        // Wire type 2 with the same number: a repeated int32 field 4 has key 32 for single
        // elements and 34 for packed ones. Both cases append to the same list, so the data can mix
        // them.
        code.Line($"case {(uint)field.Number << 3 | 2}:")
            .Open()
            .Line("var packed = ProtoReader.Inner(data, ref at);")
            .Line($"var items = {stored} ??= new {list}();")
            .Line("items.EnsureCapacity(items.Count + ProtoReader.Packed(packed));")
            .Line("for (var inner = 0; inner < packed.Length;)")
            .Under($"items.Add({ReadValue(field, "packed", "inner")});")
            .Line("break;")
            .Close();
    }

    private static string ReadValue(SchemaField field, string data = "data", string at = "at") => field.Type is SchemaEnum type
        ? $"Enumerations.{MapName(type)}(ProtoReader.Int32({data}, ref {at}))"
        : $"ProtoReader.{Operation(field)}({data}, ref {at})";

    /// <summary>
    /// Names not listed end as Bytes, so a further number type needs an entry here, and one in Key
    /// if its size is fixed.
    /// </summary>
    private static string Operation(SchemaField field) => field.TypeName switch
    {
        "int32" => "Int32",
        "int64" => "Int64",
        "uint64" => "UInt64",
        "bool" => "Bool",
        "float" => "Float",
        "double" => "Double",
        "string" => "String",
        _ => "Bytes",
    };

    /// <summary>
    /// The field number stands above three bits for the wire type: field 3 gives 3 &lt;&lt; 3 | 2 =
    /// 26 as a string and 24 as an int32.
    /// </summary>
    private static uint Key(SchemaField field) => (uint)field.Number << 3 | field.TypeName switch
    {
        "double" => 1u,
        "float" => 5u,
        _ => MessageTypeWriter.IsReference(field) ? 2u : 0u,
    };

    /// <summary>
    /// Counts the bytes of the key at 7 bits each: string field 15 has key 122 and takes 1 byte,
    /// field 16 has key 130 and takes 2.
    /// </summary>
    private static int KeySize(SchemaField field)
    {
        var size = 1;
        for (var key = Key(field); key >= 0x80; key >>= 7)
            size++;
        return size;
    }

    /// <summary>Returns the numbers of the fields as a pattern such as "(&gt;= 1 and &lt;= 5) or 7".</summary>
    private static string Numbers(IEnumerable<SchemaField> fields) => Ranges(fields.Select(f => (long)f.Number));

    /// <summary>
    /// Merges neighbours into ranges: 7, 1, 2, 3 give "(&gt;= 1 and &lt;= 3) or 7". Distinct drops
    /// a number that two members share, which would otherwise start a second range, and long keeps
    /// number - 1 from wrapping at the smallest int.
    /// </summary>
    private static string Ranges(IEnumerable<long> numbers)
    {
        var ranges = new List<(long First, long Last)>();
        foreach (var number in numbers.Distinct().OrderBy(n => n))
        {
            if (ranges.Count > 0 && ranges[ranges.Count - 1].Last == number - 1)
                ranges[ranges.Count - 1] = (ranges[ranges.Count - 1].First, number);
            else
                ranges.Add((number, number));
        }
        return string.Join(" or ", ranges.Select(r => r.First == r.Last ? $"{r.First}" : $"(>= {r.First} and <= {r.Last})"));
    }

    /// <summary>
    /// Reading needs a name for each enumeration, because methods cannot be overloaded by their
    /// return type, while Number is overloaded by its parameter. The name A.B gives ToAB.
    /// </summary>
    private static string MapName(SchemaEnum type) => "To" + type.FullName.Replace(".", "");

    /// <summary>
    /// Generates the conversions between enumerations and numbers. Writing an undefined value is an error, but reading one is
    /// not.
    /// </summary>
    public static void WriteEnumerations(CodeText code, IEnumerable<SchemaEnum> types)
    {
        code.Open("internal static partial class Enumerations");
        foreach (var type in types)
        {
            var name = type.FullName;
            var members = Ranges(type.Members.Select(m => (long)m.Value));
            code.Line($"internal static int Number({name} value) =>")
                .Under($"(int)value is {members} ? (int)value : CodecException.Undeclared(value);")
                .Line()
                .Line("/// <summary>A number that nobody declared reads as the first member.</summary>")
                .Line($"internal static {name} {MapName(type)}(int value) =>")
                .Under($"({name})(value is {members} ? value : {type.Members[0].Value});")
                .Line();
        }
        code.Close().Line();
    }

    /// <summary>Generates the table of keys and the methods that select the code for a key.</summary>
    public static void WriteDispatch(CodeText code, string package, List<SchemaType> types)
    {
        code.Open($"public sealed class {SchemaFile.CodecOf(package)} : MessageCodec")
            .Line($"private static readonly System.Collections.Generic.Dictionary<System.Type, int> knownTypes =")
            .Under($"new({types.Count})")
            .Open();
        // The position in the list is the key, so the table and both switches must go through the
        // same list in the same order.
        for (var key = 0; key < types.Count; key++)
            code.Line($"{{ typeof({types[key].FullName}), {key} }},");
        code.Close(";")
            .Line()
            .Line("public override int GetKeyImpl(System.Type type) => knownTypes.TryGetValue(type, out var key) ? key : -1;")
            .Line()
            .Open("public override void Serialize(int key, object? value, ProtoWriter writer)")
            .Line("var at = writer.Position;")
            .Open("switch (key)");
        for (var key = 0; key < types.Count; key++)
        {
            var name = types[key].FullName;
            code.Line($"case {key}:");
            if (types[key] is SchemaEnum)
            {
                // A bare enumeration is written like a message with the number in field 1, since 8
                // is 1 << 3 with wire type 0. The calls run from the inside out: reserve, value,
                // key.
                code.Under(
                    $"at = writer.Key(writer.Int32(writer.Reserve(at, {LongestField}), "
                    + $"Enumerations.Number(({name})value!)), 8);");
            }
            else
            {
                code.Under($"at = {name}.Write(({name}?)value, writer, at);");
            }

            code.Under("break;");
        }
        code.Close()
            .Line("writer.Position = at;")
            .Close()
            .Line()
            .Line("public override object? Deserialize(int key, object? value, System.ReadOnlySpan<byte> source) => key switch")
            .Open();
        for (var key = 0; key < types.Count; key++)
        {
            var name = types[key].FullName;
            code.Line(types[key] is SchemaEnum type
                ? $"{key} => Enumerations.{MapName(type)}(ProtoReader.Enumeration(source, {type.Members[0].Value})),"
                : $"{key} => {name}.Read(({name}?)value, source),");
        }
        code.Line("_ => null,").Close(";").Close();
    }
}
