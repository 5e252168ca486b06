using System.Linq;
using Microsoft.CodeAnalysis;

namespace Gloamcraft.Generators;

/// <summary>A step of the program's start that an attribute defines.</summary>
internal sealed class StartupStep(ISymbol marked, int order, bool onMainThread, string? statement)
{
    private const string Mapper = "global::Gloamcraft.Base.InjectionMapper";

    public ISymbol Marked => marked;

    public int Order => order;

    public bool OnMainThread => onMainThread;

    /// <summary>The generated statement. It is null when the marked member can't be called in the required way.</summary>
    public string? Statement => statement;

    /// <summary>Returns null when the attribute doesn't define a start-up step.</summary>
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
