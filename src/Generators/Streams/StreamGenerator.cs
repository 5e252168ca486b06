using System.Collections.Generic;
using System.Collections.Immutable;
using System.IO;
using System.Linq;
using System.Text;
using System.Threading;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Text;

namespace Gloamcraft.Generators;

/// <summary>
/// Generates the stream methods of battle objects and records as partial classes, and the tables that create objects from class
/// ids. It runs in every assembly with .ids files.
/// </summary>
[Generator(LanguageNames.CSharp)]
public sealed class StreamGenerator : IIncrementalGenerator
{
    private static readonly (string File, string Mark, string Table)[] Families =
    {
        ("BattleObjects", "ShouldBeSerializedAttribute", "SerializationClassInstnatiatorImpl"),
        ("Records", "ShouldBeSerializedForBattleValidatorAttribute", "ServerSettingsInstantiator"),
    };

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var tables = context.AdditionalTextsProvider.Where(t => t.Path.EndsWith(".ids")).Collect();
        context.RegisterSourceOutput(context.CompilationProvider.Combine(tables), (c, pair) => Run(c, pair.Left, pair.Right));
    }

    private static void Run(SourceProductionContext context, Compilation compilation, ImmutableArray<AdditionalText> files)
    {
        if (files.IsEmpty)
            return;
        var classes = new List<INamedTypeSymbol>();
        Collect(compilation.Assembly.GlobalNamespace, classes, context.CancellationToken);
        foreach (var (file, mark, tableName) in Families)
        {
            var text =
                files.FirstOrDefault(t => Path.GetFileNameWithoutExtension(t.Path) == file)?.GetText(context.CancellationToken);
            if (text == null)
                continue;
            var table = ClassIdTable.Parse(text);
            var family = classes.Where(c => StreamTypes.FamilyOf(c) == mark).ToList();
            var emitter = new StreamClassEmitter(context, table, isRecord: file == "Records");
            foreach (var type in family)
                emitter.Add(type);
            context.AddSource(file + ".g.cs", SourceText.From(emitter.ToString(), Encoding.UTF8));
            context.AddSource(
                tableName + ".g.cs", SourceText.From(InstantiatorEmitter.Emit(tableName, table, family), Encoding.UTF8));
        }
    }

    private static void Collect(INamespaceOrTypeSymbol scope, List<INamedTypeSymbol> classes, CancellationToken cancel)
    {
        cancel.ThrowIfCancellationRequested();
        foreach (var member in scope.GetMembers())
        {
            if (member is INamedTypeSymbol { TypeKind: TypeKind.Class or TypeKind.Struct } type)
                classes.Add(type);
            if (member is INamespaceOrTypeSymbol inner)
                Collect(inner, classes, cancel);
        }
    }
}
