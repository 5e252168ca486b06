/*
 * Holds the parsed schema as a tree of files, messages, enumerations and fields, and checks it as
 * a whole. The parser fills the tree; Schema.Resolve then registers the types under their full
 * names, links fields to their types, sorts the fields by number and refuses cycles. These steps
 * build on one another, and the writers rely on their results. A broken rule ends the work with a
 * SchemaException that carries the file and line.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Gloamcraft.Generators;

/// <summary>The types that the schema files declare. All type names are resolved.</summary>
internal sealed class Schema
{
    public readonly List<SchemaFile> Files = new();
    /// <summary>
    /// Keyed by FullName, which leaves out the package. A name must therefore be unique across
    /// packages too, as the generated types share one namespace.
    /// </summary>
    private readonly Dictionary<string, SchemaType> types = new(StringComparer.Ordinal);

    /// <summary>
    /// Returns the types of a package, sorted by their full names without regard to case. The index of a type is its key.
    /// </summary>
    public List<SchemaType> TypesOf(string package) =>
        types.Values.Where(t => t.File.Package == package).OrderBy(t => t.FullName, StringComparer.OrdinalIgnoreCase).ToList();

    public IEnumerable<string> Packages => Files.Where(f => f.Types.Count > 0).Select(f => f.Package).Distinct();

    /// <summary>
    /// Registers all types before it looks at a field, so a field may name a type that is declared
    /// later or in another file. It can run only once per schema: a second run would find its own
    /// types declared twice.
    /// </summary>
    public void Resolve()
    {
        foreach (var file in Files)
        {
            foreach (var type in file.Types)
                Register(type);
        }
        foreach (var message in types.Values.OfType<SchemaMessage>())
        {
            foreach (var field in message.Fields)
                Resolve(message, field);
            // Sorting puts equal numbers side by side, so comparing neighbours is enough: 3, 1, 3
            // becomes 1, 3, 3 and fails at the last. The writers then see the fields by number,
            // not as declared.
            message.Fields.Sort((a, b) => a.Number.CompareTo(b.Number));
            for (var i = 1; i < message.Fields.Count; i++)
            {
                if (message.Fields[i].Number == message.Fields[i - 1].Number)
                {
                    throw new SchemaException(
                        message.File, message.Fields[i].Line,
                        $"{message.FullName} uses the number {message.Fields[i].Number} twice");
                }
            }
        }
        var finite = new HashSet<SchemaMessage>();
        foreach (var message in types.Values.OfType<SchemaMessage>())
            RefuseRecursion(message, new(), finite);
    }

    /// <summary>
    /// Reports messages that contain themselves. The generated readers are recursive and have no depth limit, so a sender could
    /// cause a stack overflow.
    /// </summary>
    private static void RefuseRecursion(SchemaMessage message, Stack<SchemaMessage> around, HashSet<SchemaMessage> finite)
    {
        // This test has to come before the one on finite. A message on the current path was added
        // to finite when the walk entered it, so if A holds B and B holds A, the second visit to A
        // would otherwise return unnoticed.
        if (around.Contains(message))
            throw new SchemaException(message.File, message.Line, $"{message.FullName} contains itself");
        if (!finite.Add(message))
            return;
        // The stack holds only the path from the starting message to this one. Two fields of the
        // same type are no cycle, because the first is popped before the second is visited.
        around.Push(message);
        foreach (var inner in message.Fields.Select(f => f.Type).OfType<SchemaMessage>())
            RefuseRecursion(inner, around, finite);
        around.Pop();
    }

    private void Register(SchemaType type)
    {
        if (types.ContainsKey(type.FullName))
            throw new SchemaException(type.File, type.Line, $"{type.FullName} is declared twice");
        types.Add(type.FullName, type);
        if (type is SchemaMessage message)
        {
            foreach (var nested in message.Nested)
                Register(nested);
        }
    }

    private void Resolve(SchemaMessage message, SchemaField field)
    {
        if (SchemaField.Scalars.Contains(field.TypeName))
            return;
        // Looks from the inside out. For the type C in message A.B it tries A.B.C, then A.C, then
        // C; a null scope stands for the top level, where the name is used as written.
        for (var scope = message; ; scope = scope.Outer)
        {
            if (types.TryGetValue(scope == null ? field.TypeName : scope.FullName + "." + field.TypeName, out field.Type))
                break;
            if (scope == null)
                throw new SchemaException(message.File, field.Line, $"no type is called {field.TypeName}");
        }
        if (field.Type is SchemaEnum @enum && field.Default != null && @enum.Members.All(m => m.Name != field.Default))
            throw new SchemaException(message.File, field.Line, $"{@enum.FullName} has no member {field.Default}");
    }
}

internal sealed class SchemaFile
{
    public string Name = "";
    public string Path = "";
    public string Package = "";
    /// <summary>Whether optional fields are omitted when they have their default values.</summary>
    public bool OmitDefaults;
    public readonly List<SchemaType> Types = new();

    /// <summary>Returns the name of the package's codec. For "gloamcraft.chat" it is ChatSerializer.</summary>
    public static string CodecOf(string package)
    {
        var dot = package.IndexOf('.');
        return dot < 0 ? "Serializer" : char.ToUpperInvariant(package[dot + 1]) + package.Substring(dot + 2) + "Serializer";
    }
}

internal abstract class SchemaType
{
    public string Name = "";
    public int Line;
    public SchemaFile File = null!;
    public SchemaMessage? Outer;

    public string FullName => Outer == null ? Name : Outer.FullName + "." + Name;
}

internal sealed class SchemaEnum : SchemaType
{
    public readonly List<(string Name, int Value)> Members = new();
}

internal sealed class SchemaMessage : SchemaType
{
    public readonly List<SchemaField> Fields = new();
    public readonly List<SchemaType> Nested = new();
}

internal enum FieldLabel
{
    Optional,
    Required,
    Repeated,
}

internal sealed class SchemaField
{
    /// <summary>
    /// Any other name is looked up as a declared type. A new entry also needs a case in
    /// MessageTypeWriter.TypeName, unless C# uses the same name, and a fitting one in Default.
    /// </summary>
    public static readonly HashSet<string> Scalars =
        new() { "int32", "int64", "uint64", "bool", "float", "double", "string", "bytes" };

    public string Name = "";
    public int Number;
    public int Line;
    public FieldLabel Label;
    public string TypeName = "";
    /// <summary>
    /// Null for scalars, and for other fields until Schema.Resolve has run.
    /// </summary>
    public SchemaType? Type;
    public string? Default;

    public bool Repeated => Label == FieldLabel.Repeated;
}

internal sealed class SchemaException : Exception
{
    public readonly SchemaFile File;
    public readonly int Line;

    public SchemaException(SchemaFile file, int line, string message) : base(message)
    {
        File = file;
        Line = line;
    }
}
