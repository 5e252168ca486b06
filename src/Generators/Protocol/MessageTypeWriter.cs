/*
 * Turns resolved schema types into C# text. Write sends a type to WriteEnum or WriteMessage, and
 * WriteMessage calls Write again for nested types, so the generated classes nest as the schema
 * does. A field gets one of three shapes: a list created on demand, a value that knows whether it
 * was set, or a plain property. The helpers at the end settle type names, default values and
 * escaped names. Schema.Resolve must have run before, because these choices depend on the type it
 * has looked up for a field.
 */
using Microsoft.CodeAnalysis.CSharp;

namespace Gloamcraft.Generators;

/// <summary>Generates the classes and enumerations of the schema.</summary>
internal static class MessageTypeWriter
{
    public static void Write(CodeText code, SchemaType type)
    {
        if (type is SchemaEnum @enum)
            WriteEnum(code, @enum);
        else
            WriteMessage(code, (SchemaMessage)type);
    }

    private static void WriteEnum(CodeText code, SchemaEnum type)
    {
        code.Open("public enum " + type.Name);
        foreach (var (name, value) in type.Members)
            code.Line($"{Identifier(name)} = {value},");
        code.Close().Line();
    }

    private static void WriteMessage(CodeText code, SchemaMessage type)
    {
        // A repeated status is a list and does not count. Type.Name is only the last part of a
        // full name, so a nested SimpleStatus matches too; for a scalar Type is null and the
        // pattern fails.
        var hasStatus = type.Fields.Exists(field => field is { Name: "status", Type.Name: "SimpleStatus", Repeated: false });
        code.Open($"public sealed partial class {type.Name} : {(hasStatus ? "IStatusAnswer" : "IMessage")}");
        foreach (var field in type.Fields)
        {
            if (field.Repeated)
                WriteList(code, field);
            else if (HasPresence(type, field))
                WritePresent(code, field);
            else
                WriteSingle(code, field);
        }
        code.Line("private UnknownFields? extensionObject;")
            .Line()
            .Line("public UnknownFields? GetExtensionObject(bool createIfMissing) =>")
            .Under("extensionObject ??= createIfMissing ? new UnknownFields() : null;")
            .Line();
        foreach (var nested in type.Nested)
            Write(code, nested);
        code.Close().Line();
    }

    private static void WriteList(CodeText code, SchemaField field)
    {
        var type = $"List<{TypeName(field)}>";
        // Most lists of most messages stay empty, so the object is created when it is first used.
        code.Line($"private {type}? _{field.Name};")
            .Line($"public {type} {Identifier(field.Name)} => _{field.Name} ??= new {type}();")
            .Line();
    }

    private static void WriteSingle(CodeText code, SchemaField field)
    {
        var type = TypeName(field);
        if (field.TypeName == "string")
        {
            code.Line($"private string? _{field.Name} = \"\";")
                .Line("[System.Diagnostics.CodeAnalysis.AllowNull]")
                .Line($"public string {Identifier(field.Name)} {{ get => _{field.Name}!; set => _{field.Name} = value; }}");
        }
        else
        {
            // C# already starts numbers at zero and references at null, so without a declared
            // default no initializer is needed. An enumeration gets one in any case, since its
            // first member can have a value other than 0.
            var initial = field.Default == null && field.Type is not SchemaEnum ? "" : " = " + Default(field);
            if (IsReference(field))
                type += "?";
            code.Line($"private {type} _{field.Name}{initial};")
                .Line($"public {type} {Identifier(field.Name)} {{ get => _{field.Name}; set => _{field.Name} = value; }}");
        }
        code.Line();
    }

    /// <summary>Generates a field that remembers whether it was set.</summary>
    private static void WritePresent(CodeText code, SchemaField field)
    {
        var type = TypeName(field);
        var name = Identifier(field.Name);
        var stored = "_" + field.Name;
        code.Line($"private {type}? {stored};");
        if (field.TypeName == "string")
        {
            code.Line("[System.Diagnostics.CodeAnalysis.AllowNull]")
                .Line($"public string {name} {{ get => {stored} ?? \"\"; set => {stored} = value; }}");
        }
        else if (field.TypeName == "bytes")
        {
            code.Line($"public byte[]? {name} {{ get => {stored}; set => {stored} = value; }}");
        }
        else
        {
            code.Line($"public {type} {name} {{ get => {stored} ?? {Default(field)}; set => {stored} = value; }}");
        }
        // Setting Specified to true must store something that is not null. The property returns
        // the default while nothing is stored, so reading it gives the right value; a bytes
        // property would return null, hence the empty array.
        var fresh = field.TypeName == "bytes" ? "System.Array.Empty<byte>()" : "this." + name;
        // Writing true to a field that is already set leaves its value alone, because the
        // generated setter acts only on a change. Writing false clears the value.
        code.Open($"public bool {field.Name}Specified")
            .Line($"get => {stored} != null;")
            .Line($"set {{ if (value != {field.Name}Specified) {stored} = value ? {fresh} : null; }}")
            .Close()
            .Line();
    }

    /// <summary>
    /// A message needs no extra state, as a null reference already shows that it is absent.
    /// Required fields, and all fields of a file with omit_defaults, get the plain shape.
    /// </summary>
    public static bool HasPresence(SchemaMessage type, SchemaField field) =>
        !type.File.OmitDefaults && field.Label == FieldLabel.Optional && field.Type is not SchemaMessage;

    public static bool IsReference(SchemaField field) => field.Type is SchemaMessage || field.TypeName is "bytes" or "string";

    /// <summary>Returns the initial value of a field, which it also has when the sender has omitted it.</summary>
    public static string Default(SchemaField field) => field.Type switch
    {
        SchemaEnum type => $"{TypeName(field)}.{Identifier(field.Default ?? type.Members[0].Name)}",
        SchemaMessage => "null",
        _ => field.TypeName switch
        {
            "string" => "\"\"",
            "bytes" => "null",
            "bool" => field.Default ?? "false",
            "float" => (field.Default ?? "0") + "f",
            "double" => (field.Default ?? "0") + "d",
            _ => field.Default ?? "0",
        },
    };

    /// <summary>
    /// A nested type gives, for example, global::Gloamcraft.Protocol.Outer.Inner. With the global
    /// prefix, a member or nested type of the same name in the generated class cannot be picked
    /// instead.
    /// </summary>
    public static string TypeName(SchemaField field) =>
        field.Type != null ? "global::Gloamcraft.Protocol." + field.Type.FullName : field.TypeName switch
        {
            "int32" => "int",
            "int64" => "long",
            "uint64" => "ulong",
            "bytes" => "byte[]",
            var same => same,
        };

    public static string Identifier(string name) => SyntaxFacts.GetKeywordKind(name) != SyntaxKind.None ? "@" + name : name;
}
