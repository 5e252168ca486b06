/*
 * Collects the methods marked with WeighsAttribute at compile time and generates the bodies of
 * three partial methods of BotCards. Each is a switch over the card: Knows tells whether a method
 * was found, Plays calls those that return a list, and Score those that return an NFloat. Run
 * first reports methods with another signature and cards that are taken twice, then writes the
 * code regardless. BotCards itself must declare the three methods with the same signatures.
 */
using System.Collections.Generic;
using System.Collections.Immutable;
using System.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;

namespace Gloamcraft.Generators;

/// <summary>Generates the methods of the class BotCards, which call the marked method for each card.</summary>
[Generator(LanguageNames.CSharp)]
public sealed class BotCardGenerator : IIncrementalGenerator
{
    private const string Space = "Gloamcraft.Battle";

#pragma warning disable RS2008 // No release notes are kept for a rule that only this solution meets.
    /// <summary>
    /// The message is the bare placeholder, so Report passes the whole text.
    /// </summary>
    private static readonly DiagnosticDescriptor Fault =
        new("BOTCARD", "A bot cannot weigh a card", "{0}", "Bots", DiagnosticSeverity.Error, isEnabledByDefault: true);
#pragma warning restore RS2008

    /// <summary>
    /// Collect hands the methods to Run together, which the search for duplicates needs. The first
    /// attribute of a method and its first argument decide the card.
    /// </summary>
    public void Initialize(IncrementalGeneratorInitializationContext context) => context.RegisterSourceOutput(
        context.SyntaxProvider.ForAttributeWithMetadataName(
            Space + ".WeighsAttribute", static (_, _) => true,
            static (found, _) => (Method: (IMethodSymbol)found.TargetSymbol, Card: found.Attributes[0].ConstructorArguments[0]))
            .Collect(),
        Run);

    private static void Run(SourceProductionContext context, ImmutableArray<(IMethodSymbol Method, TypedConstant Card)> found)
    {
        if (found.IsEmpty)
            return;
        foreach (var (method, _) in found.Where(each => !IsScore(each.Method) && !IsPlays(each.Method)))
            Report(method, $"'{method}' must be static, take a CardInLane, and return an NFloat or a List<AIIdeaResponse>");
        // Gives one error for a card, placed at the last method and naming the first; with three
        // methods the middle one is not mentioned.
        foreach (var twice in found.GroupBy(each => each.Card.Value).Where(card => card.Count() > 1))
            Report(twice.Last().Method, $"'{twice.First().Method}' weighs the card of '{twice.Last().Method}' already");

        // Sorting by the value of the card keeps the output steady when methods move in the
        // source.
        var cards = found.OrderBy(each => each.Card.Value).ToList();
        var code = CodeText.Generated().Line($"namespace {Space};").Line().Open("partial class BotCards");
        WriteSwitch(code, "public static partial bool Knows(SpellType card) => card", cards, _ => "true", "false");
        WriteSwitch(
            code, "internal static partial global::System.Collections.Generic.List<AIIdeaResponse> Plays(CardInLane at) => "
            + "at.Card.SpellType", cards.Where(each => IsPlays(each.Method)), Call, "null");
        WriteSwitch(
            code, "internal static partial NFloat Score(CardInLane at) => at.Card.SpellType",
            cards.Where(each => IsScore(each.Method)), Call, "NFloat.Zero");
        context.AddSource("BotCards.g.cs", code.Close().ToString());

        void Report(IMethodSymbol method, string what) =>
            context.ReportDiagnostic(Diagnostic.Create(Fault, method.Locations.FirstOrDefault(), what));
    }

    private static void WriteSwitch(
        CodeText code, string head, IEnumerable<(IMethodSymbol Method, TypedConstant Card)> cards,
        System.Func<IMethodSymbol, string> value, string otherwise)
    {
        code.Open(head + " switch");
        foreach (var (method, card) in cards)
            code.Line($"{card.ToCSharpString()} => {value(method)},");
        code.Line($"_ => {otherwise},").Close(";");
    }

    /// <summary>
    /// The argument must have the same name as the parameter in the heads that Run writes, which is
    /// at.
    /// </summary>
    private static string Call(IMethodSymbol method) =>
        $"{method.ContainingType.ToDisplayString(SymbolDisplayFormat.FullyQualifiedFormat)}.{method.Name}(at)";

    /// <summary>
    /// Types are compared by their simple names, so renaming one of them in the game must be
    /// repeated here.
    /// </summary>
    private static bool IsScore(IMethodSymbol method) => TakesLane(method) && method.ReturnType.Name == "NFloat";

    private static bool IsPlays(IMethodSymbol method) => TakesLane(method)
        && method.ReturnType is INamedTypeSymbol { Name: "List" } list && list.TypeArguments[0].Name == "AIIdeaResponse";

    private static bool TakesLane(IMethodSymbol method) =>
        method is { IsStatic: true, Parameters.Length: 1 } && method.Parameters[0].Type.Name == "CardInLane";
}
