using System.Collections.Generic;
using System.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Gloamcraft.Generators;

/// <summary>
/// Generates WriteToStream, ReadFromStream, ClassId and the dump name for all classes with one of the two attributes.
/// </summary>
internal sealed class StreamClassEmitter
{
#pragma warning disable RS2008 // no releases of this generator to track
    private static readonly DiagnosticDescriptor Fault =
        new("STREAM", "Stream form", "{0}", "Streams", DiagnosticSeverity.Error, isEnabledByDefault: true);

    private readonly SourceProductionContext context;
    private readonly ClassIdTable table;
    private readonly bool isRecord;
    private readonly StreamTypes types = new();
    private readonly CodeText code = CodeText.Generated();
    private int missing;

    public StreamClassEmitter(SourceProductionContext context, ClassIdTable table, bool isRecord)
    {
        this.context = context;
        this.table = table;
        this.isRecord = isRecord;
    }

    public override string ToString() => code.ToString();

    public void Add(INamedTypeSymbol type)
    {
        if (!IsPartial(type))
        {
            Report(type, $"{type.Name} has a stream form and must be partial");
            return;
        }
        table.ByClass.TryGetValue(ClassNameOf(type), out var row);
        if (row == null && !type.IsAbstract)
        {
            Report(
                type,
                $"{type.Name} has a stream form: "
                + $"give it a line in Battle/Streams/{(isRecord ? "Records" : "BattleObjects")}.ids, "
                + $"such as '{table.Rows.Max(known => known.Id ?? 0) + ++missing} {ClassNameOf(type)}'. "
                + "If you have renamed the class, change the name in its old line, and keep the number");
        }

        var fields = StreamField.Of(type, isRecord, types);
        CheckFields(type, fields);
        var isRoot = type.BaseType == null || StreamTypes.FamilyOf(type.BaseType) == null;
        Open(type, row, isRoot);
        if (row?.Id != null && !Declares(type, "ClassId"))
            code.Line($"public {Slot(type, isRoot)}int ClassId => {row.Id};");
        else if (isRoot && type.IsAbstract && !Declares(type, "ClassId"))
            code.Line("public abstract int ClassId { get; }");
        if ((isRoot || fields.Count > 0) && !Declares(type, "WriteToStream"))
            EmitWrite(type, fields, isRoot);
        if ((isRoot || fields.Count > 0) && !Declares(type, "ReadFromStream"))
            EmitRead(type, fields, isRoot);
        Close(type);
    }

    private void EmitWrite(INamedTypeSymbol type, List<StreamField> fields, bool isRoot)
    {
        code.Open($"public {Slot(type, isRoot)}void WriteToStream(global::Gloamcraft.Base.ISerializationStreamWriter writer)");
        if (isRoot || fields.Any(f => StreamTypes.NeedsGame(f.Type)))
            code.Line("var game = (global::Gloamcraft.Battle.ISerializationStreamWriterZl)writer;");
        if (!isRoot)
            code.Line("base.WriteToStream(writer);");
        foreach (var field in fields)
        {
            code.Line($"writer.NameOfFieldThatWillBeWrittenNext = \"{field.Key}\";");
            var name = "this.@" + field.Member.Name;
            if (StreamTypes.ElementOf(field.Type) is { } element)
            {
                code.Line($"if (writer.BeginList({name}))")
                    .Under($"for (int i = 0; i < {name}.Count; i++)")
                    .Under($"    {StreamTypes.WriteCall(element, name + "[i]")};")
                    .Line("writer.EndList();");
            }
            else
            {
                code.Line(StreamTypes.WriteCall(field.Type, name) + ";");
            }
        }
        code.Close();
    }

    private void EmitRead(INamedTypeSymbol type, List<StreamField> fields, bool isRoot)
    {
        code.Open($"public {Slot(type, isRoot)}void ReadFromStream(global::Gloamcraft.Base.ISerializationStreamReader reader)");
        if (isRoot || fields.Any(f => StreamTypes.NeedsGame(f.Type)))
            code.Line("var game = (global::Gloamcraft.Battle.ISerializationStreamReaderZl)reader;");
        if (!isRoot)
            code.Line("base.ReadFromStream(reader);");
        foreach (var field in fields)
        {
            code.Line($"reader.NameOfFieldThatWillBeReadNext = \"{field.Key}\";");
            var name = "this.@" + field.Member.Name;
            if (StreamTypes.ElementOf(field.Type) is { } element)
            {
                code.Open()
                    .Line($"var list = {name};")
                    .Line("int count = reader.ReadList(ref list);")
                    .Line($"{name} = list;")
                    .Line("for (int i = 0; i < count; i++)")
                    .Under($"list.Add({StreamTypes.ReadCall(element)});")
                    .Close();
            }
            else
            {
                code.Line($"{name} = {StreamTypes.ReadCall(field.Type)};");
            }
        }
        code.Close();
    }

    private void Open(INamedTypeSymbol type, ClassIdRow? row, bool isRoot)
    {
        if (!type.ContainingNamespace.IsGlobalNamespace)
            code.Open("namespace " + type.ContainingNamespace.ToDisplayString());
        foreach (var outer in Outers(type))
            code.Open($"partial {Keyword(outer)} {ClassNameWithParameters(outer)}");
        if (row != null)
            code.Line($"[global::Gloamcraft.Base.StreamName(\"{row.DumpName}\")]");
        code.Open($"partial {Keyword(type)} {ClassNameWithParameters(type)}"
            + (isRoot ? " : global::Gloamcraft.Base.IWritableToStream, global::Gloamcraft.Base.IReadableFromStream" : ""));
    }

    private void Close(INamedTypeSymbol type)
    {
        for (var left = 1 + Outers(type).Count() + (type.ContainingNamespace.IsGlobalNamespace ? 0 : 1); left > 0; left--)
            code.Close();
    }

    private void CheckFields(INamedTypeSymbol type, List<StreamField> fields)
    {
        foreach (var field in fields.Where(f => !types.HasForm(f.Type)))
            Report(field.Member, $"{type.Name}.{field.Member.Name} is marked as written, but its type has no stream form");
        foreach (var group in fields.GroupBy(f => f.Order))
        {
            if (group.Select(f => f.Location?.SourceTree?.FilePath).Distinct().Count() > 1)
            {
                Report(
                    type,
                    $"{type.Name} declares written fields in several files: "
                    + $"say their order, such as [Streamed(Order = {fields.Max(f => f.Order) + 1})]");
            }
        }
    }

    private void Report(ISymbol where, string what) =>
        context.ReportDiagnostic(Diagnostic.Create(Fault, where.Locations.FirstOrDefault(), what));

    private static IEnumerable<INamedTypeSymbol> Outers(INamedTypeSymbol type)
    {
        var outers = new Stack<INamedTypeSymbol>();
        for (var outer = type.ContainingType; outer != null; outer = outer.ContainingType)
            outers.Push(outer);
        return outers;
    }

    private static string Slot(INamedTypeSymbol type, bool isRoot) =>
        !isRoot ? "override " : type.IsValueType || type.IsSealed ? "" : "virtual ";

    private static string Keyword(INamedTypeSymbol type) =>
        (type.IsRecord ? "record " : "") + (type.IsValueType ? "struct" : "class");

    internal static string ClassNameOf(INamedTypeSymbol type) => type.Arity == 0 ? type.Name : type.Name + "<T>";

    private static string ClassNameWithParameters(INamedTypeSymbol type) =>
        type.Arity == 0 ? type.Name : $"{type.Name}<{string.Join(", ", type.TypeParameters.Select(p => p.Name))}>";

    private static bool Declares(INamedTypeSymbol type, string member) => type.GetMembers(member).Length > 0;

    private static bool IsPartial(INamedTypeSymbol type) => type.DeclaringSyntaxReferences.All(r =>
        r.GetSyntax() is TypeDeclarationSyntax t && t.Modifiers.Any(m => m.ValueText == "partial"));
}
