/*
 * Fills the two partial methods of the executor class with calls to the marked start-up steps. Run
 * works on the whole compilation: it finds the executor, gathers the steps through TypesAndMethods
 * and StartupStep.Of, reports those that have no statement, and passes the sorted list to
 * WritePhase twice, once for each kind of thread. Filtering keeps the order, so both methods run
 * their steps as sorted.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Microsoft.CodeAnalysis;

namespace Gloamcraft.Generators;

/// <summary>
/// Generates the class AppInitializerExecutor with the two lists of start-up steps. They come from marked members in this
/// assembly and in the project's assemblies that it references. Steps with the same order are sorted by name.
/// </summary>
[Generator(LanguageNames.CSharp)]
public sealed class StartupGenerator : IIncrementalGenerator
{
    private const string Executor = "AppInitializerExecutor";
    private const string OurAssemblies = "Gloamcraft.";

#pragma warning disable RS2008 // No release notes are kept for a rule that only this solution meets.
    private static readonly DiagnosticDescriptor BadMark = new(
        "STARTUP", "A start-up step cannot be run",
        "'{0}' cannot be a start-up step: mark a public static method without parameters, or one constructor",
        "Startup", DiagnosticSeverity.Error, isEnabledByDefault: true);
#pragma warning restore RS2008

    public void Initialize(IncrementalGeneratorInitializationContext context) =>
        context.RegisterSourceOutput(context.CompilationProvider, Run);

    private static void Run(SourceProductionContext context, Compilation compilation)
    {
        // Only types declared in this project's own source are searched, so a project without the
        // executor gets no output.
        if (compilation.GetSymbolsWithName(Executor, SymbolFilter.Type).FirstOrDefault() is not { } executor)
            return;
        var steps = compilation.SourceModule.ReferencedAssemblySymbols
            .Where(assembly => assembly.Name.StartsWith(OurAssemblies, StringComparison.Ordinal)).Append(compilation.Assembly)
            .SelectMany(assembly => TypesAndMethods(assembly.GlobalNamespace))
            .SelectMany(symbol => symbol.GetAttributes().Select(mark => StartupStep.Of(symbol, mark))).OfType<StartupStep>()
            .OrderBy(step => step.Order).ThenBy(step => step.Marked.ToDisplayString(), StringComparer.Ordinal).ToList();
        // A step without a statement stays in the list and leaves only a comment in the generated
        // method; the error is what stops the build. A step from a compiled assembly has no place
        // in source and is reported without one.
        foreach (var marked in steps.Where(step => step.Statement == null).Select(step => step.Marked))
            context.ReportDiagnostic(Diagnostic.Create(BadMark, marked.Locations.FirstOrDefault(at => at.IsInSource), marked));

        var code = CodeText.Generated().Line($"namespace {executor.ContainingNamespace};").Line();
        code.Open($"partial class {Executor}");
        WritePhase(code, "InitializeNonMainThreadStuff", steps.Where(step => !step.OnMainThread));
        WritePhase(code, "InitializeMainThreadStuff", steps.Where(step => step.OnMainThread));
        context.AddSource(Executor + ".g.cs", code.Close().ToString());
    }

    private static void WritePhase(CodeText code, string name, IEnumerable<StartupStep> steps)
    {
        // The executor must declare this partial method itself. Because of the explicit private a
        // body is mandatory, so the method is written even when it has no steps.
        code.Open($"private static partial void {name}()");
        foreach (var step in steps)
            code.Line($"{step.Statement} // {step.Order}");
        code.Close();
    }

    /// <summary>
    /// Returns a type ahead of its members and goes down through nested types. Constructors and
    /// accessors count as methods, while fields, properties and events are left out.
    /// </summary>
    private static IEnumerable<ISymbol> TypesAndMethods(INamespaceOrTypeSymbol scope) => scope.GetMembers().SelectMany(member =>
        member switch
        {
            INamespaceOrTypeSymbol inner => TypesAndMethods(inner).Prepend(inner),
            IMethodSymbol => [member],
            _ => [],
        });
}
