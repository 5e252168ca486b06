/*
 * Reads the .proto files among a project's additional files and adds C# sources for them. All
 * files are collected into one Generate call, since a field can name a type from another file.
 * There each file is parsed, the schema is resolved as a whole, and only then do the writers run.
 * A SchemaException ends the run and becomes one error at its line in the schema file.
 */
using System;
using System.Collections.Immutable;
using System.IO;
using System.Linq;
using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Text;

namespace Gloamcraft.Generators;

/// <summary>Generates message types and their codecs from the schema files of a project.</summary>
[Generator(LanguageNames.CSharp)]
public sealed class ProtocolGenerator : IIncrementalGenerator
{
#pragma warning disable RS2008 // The schema has no released analyzer to keep notes for.
    private static readonly DiagnosticDescriptor Fault =
        new("GLOAM100", "Schema", "{0}", "Schema", DiagnosticSeverity.Error, true);
#pragma warning restore RS2008

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        // A file whose text is unavailable counts as empty and so declares no types.
        var files = context.AdditionalTextsProvider
            .Where(text => text.Path.EndsWith(".proto", StringComparison.Ordinal))
            .Select((text, stop) => (text.Path, Text: text.GetText(stop)?.ToString() ?? ""))
            .Collect();
        context.RegisterSourceOutput(files, Generate);
    }

    private static void Generate(SourceProductionContext context, ImmutableArray<(string Path, string Text)> files)
    {
        if (files.IsEmpty)
            return;
        try
        {
            var schema = new Schema();
            // Sorting makes the output, and the fault that is reported first, independent of the
            // order in which the files arrive.
            foreach (var (path, text) in files.OrderBy(f => f.Path, StringComparer.Ordinal))
                schema.Files.Add(SchemaParser.Parse(path, Path.GetFileNameWithoutExtension(path), text));
            schema.Resolve();
            foreach (var file in schema.Files.Where(f => f.Types.Count > 0))
            {
                Add(context, file.Name, code =>
                {
                    foreach (var type in file.Types)
                        MessageTypeWriter.Write(code, type);
                });
                Add(context, file.Name + ".codec", code =>
                {
                    foreach (var type in file.Types)
                        CodecWriter.Write(code, type);
                });
            }
            foreach (var package in schema.Packages)
            {
                // The position in this list is the key of a type, so WriteDispatch gets the whole
                // list in its order, enumerations included.
                var types = schema.TypesOf(package);
                Add(context, SchemaFile.CodecOf(package), code =>
                {
                    CodecWriter.WriteEnumerations(code, types.OfType<SchemaEnum>());
                    CodecWriter.WriteDispatch(code, package, types);
                });
            }
        }
        catch (SchemaException fault)
        {
            var start = new LinePosition(Math.Max(0, fault.Line - 1), 0);
            var place = Location.Create(fault.File.Path, default, new LinePositionSpan(start, start));
            context.ReportDiagnostic(Diagnostic.Create(Fault, place, fault.Message));
        }
    }

    private static void Add(SourceProductionContext context, string name, Action<CodeText> write)
    {
        var code = new CodeText();
        code.Line("#nullable enable").Line("namespace Gloamcraft.Protocol;").Line();
        write(code);
        // Source names must be unique within a generator, which is why the codecs carry a suffix:
        // chat gives chat.g.cs and chat.codec.g.cs.
        context.AddSource(name + ".g.cs", SourceText.From(code.ToString(), Encoding.UTF8));
    }
}
