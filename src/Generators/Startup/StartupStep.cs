using System.Linq;
using Microsoft.CodeAnalysis;

namespace Gloamcraft.Generators;

/// <summary>What one mark asks of the program's start.</summary>
internal sealed class StartupStep(ISymbol marked, int order, bool onMainThread, string? statement)
{
    private const string Mapper = "global::Gloamcraft.Base.InjectionMapper";

    public ISymbol Marked => marked;

    public int Order => order;

    public bool OnMainThread => onMainThread;

    /// <summary>None when the marked thing cannot be called as the mark says.</summary>
    public string? Statement => statement;

    /// <summary>None for an attribute that is no mark of the start.</summary>
    public static StartupStep? Of(ISymbol marked, AttributeData mark) => mark.AttributeClass?.Name switch
    {
        "ExecuteOnAppInitializationAttribute" => new(marked, OrderOf(mark), Argument(mark, 1) is true, Call(marked)),
        "InjectAnythingAttribute" => new(marked, OrderOf(mark), false, Call(marked)),
        "InjectingFinishedAttribute" => new(marked, Constant(mark, "OrderValue"), false, Call(marked)),
        "InjectInstantiatorAttribute" => new(marked, OrderOf(mark), false, Instantiator(marked, OriginalOf(mark))),
        "InjectSubstitutionAttribute" => new(marked, OrderOf(mark), false, Substitution(marked, OriginalOf(mark))),
        _ => null,
    };

    private static object? Argument(AttributeData mark, int index) => mark.ConstructorArguments.ElementAtOrDefault(index).Value;

    private static int OrderOf(AttributeData mark) => Argument(mark, 0) as int? ?? 0;

    private static ISymbol? OriginalOf(AttributeData mark) => Argument(mark, 1) as ISymbol;

    private static int Constant(AttributeData mark, string name) =>
        (int)mark.AttributeClass!.GetMembers(name).OfType<IFieldSymbol>().Single().ConstantValue!;

    private static string Name(ISymbol type) => type.ToDisplayString(SymbolDisplayFormat.FullyQualifiedFormat);

    private static string? Call(ISymbol marked) =>
        marked is IMethodSymbol { IsStatic: true, Parameters.IsEmpty: true }
            ? $"{Name(marked.ContainingType)}.{marked.Name}();"
            : null;

    private static string Substitution(ISymbol marked, ISymbol? original) =>
        $"{Mapper}.RegisterSubstitution<{Name(original ?? marked)}, {Name(marked)}>();";

    private static string? Instantiator(ISymbol marked, ISymbol? original)
    {
        var constructor = marked is INamedTypeSymbol { InstanceConstructors: { Length: 1 } all }
            ? all[0]
            : marked as IMethodSymbol;
        if (constructor == null)
            return null;
        var made = constructor.ContainingType;
        var types = string.Concat(constructor.Parameters.Select(parameter => Name(parameter.Type) + ", "))
            + Name(original ?? made);
        var arguments = string.Join(", ", constructor.Parameters.Select(parameter => "@" + parameter.Name));
        return $"{Mapper}.RegisterInstantiator<{types}>(({arguments}) => new {Name(made)}({arguments}));";
    }
}
