/*
 * Finds fields in the protocol namespace that carry the same message number and reports an error
 * at each of them. The search works on syntax alone: HoldsCode picks the declarators, Numbered.Of
 * reads the number from the initializer, and entries without a literal number are dropped before
 * the rest are collected. Check then sees the whole project at once, since a clash can span two
 * classes or files.
 */
using System.Collections.Generic;
using System.Collections.Immutable;
using System.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Gloamcraft.Generators;

/// <summary>Generates no code, but reports an error when two operations use the same number.</summary>
[Generator(LanguageNames.CSharp)]
public sealed class HandlerCodeCheck : IIncrementalGenerator
{
#pragma warning disable RS2008 // No release notes are kept for a rule that only this solution meets.
    private static readonly DiagnosticDescriptor Taken = new(
        "HANDLERCODE", "A message code is taken", "The code {0} belongs to {1}; {2} is free", "Protocol",
        DiagnosticSeverity.Error, isEnabledByDefault: true);
#pragma warning restore RS2008

    public void Initialize(IncrementalGeneratorInitializationContext context) => context.RegisterSourceOutput(
        context.SyntaxProvider
            .CreateSyntaxProvider(static (node, _) => HoldsCode(node), static (found, _) => Numbered.Of(found.Node))
            .Where(static each => each.Code != null).Collect(),
        static (output, all) => Check(output, all));

    private static void Check(SourceProductionContext output, ImmutableArray<Numbered> all)
    {
        var taken = new HashSet<int?>(all.Select(each => each.Code));
        foreach (var same in all.GroupBy(each => each.Code).Where(same => same.Count() > 1))
        {
            // Counts up from the clashing number to the first one that is not in use. With 5, 5, 6
            // and 7 taken, it passes over 5, 6 and 7 and suggests 8.
            var free = same.Key;
            while (taken.Contains(free))
                free++;
            foreach (var each in same)
            {
                var other = same.First(another => another.Name != each.Name).Name;
                output.ReportDiagnostic(Diagnostic.Create(Taken, each.Place, each.Code, other, free));
            }
        }
    }

    /// <summary>Returns whether the node is a field of Handlers or a constant of a class that lists codes.</summary>
    private static bool HoldsCode(SyntaxNode node) => node is VariableDeclaratorSyntax
    {
        // The three parents are the declaration, the field and its class, so a local variable in a
        // method does not match.
        Initializer: not null,
        Parent.Parent.Parent: ClassDeclarationSyntax
        {
            Parent: BaseNamespaceDeclarationSyntax space,
            Identifier.ValueText: "Handlers" or "HandlerCode" or "HandlerCodeChat" or "HandlerCodeAnalytics" or "MessageCodeZL",
        },
    } && space.Name.ToString() == "Gloamcraft.Protocol";

    /// <summary>
    /// An operation and its number. The number is null when the code refers to the constant of another operation.
    /// </summary>
    private readonly struct Numbered(string name, int? code, Location place)
    {
        public string Name => name;
        public int? Code => code;
        public Location Place => place;

        public static Numbered Of(SyntaxNode node)
        {
            var field = (VariableDeclaratorSyntax)node;
            var value = field.Initializer!.Value;
            // For an object such as new(12, ...) the number is the first argument; a plain
            // constant is its own value.
            if (value is BaseObjectCreationExpressionSyntax { ArgumentList.Arguments: { Count: > 0 } arguments })
                value = arguments[0].Expression;
            return new Numbered(field.Identifier.ValueText, NumberOf(value), value.GetLocation());
        }

        /// <summary>
        /// A minus is a syntax node of its own around the literal, so -3 is read as 3 and then
        /// negated. Negating null gives null again.
        /// </summary>
        private static int? NumberOf(ExpressionSyntax value) => value switch
        {
            PrefixUnaryExpressionSyntax { Operand: var positive } => -NumberOf(positive),
            LiteralExpressionSyntax { Token.Value: int number } => number,
            _ => null,
        };
    }
}
