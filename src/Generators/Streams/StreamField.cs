using System.Collections.Generic;
using System.Linq;
using Microsoft.CodeAnalysis;

namespace Gloamcraft.Generators;

/// <summary>A field or property that is written to the stream.</summary>
internal sealed class StreamField
{
    public ISymbol Member = null!;
    public ITypeSymbol Type = null!;
    public string Key = "";
    public int Order;
    public Location? Location => Member.Locations.FirstOrDefault();

    /// <summary>Returns the written fields of a class in their order.</summary>
    public static List<StreamField> Of(INamedTypeSymbol type, bool isRecord, StreamTypes types)
    {
        var fields = new List<StreamField>();
        foreach (var member in type.GetMembers())
        {
            if (member.IsStatic || member.IsImplicitlyDeclared || member is not (IFieldSymbol or IPropertySymbol))
                continue;
            var mark = member.GetAttributes().FirstOrDefault(a => a.AttributeClass?.Name == "StreamedAttribute");
            var memberType = member is IFieldSymbol f ? f.Type : ((IPropertySymbol)member).Type;
            if (mark == null && !(isRecord && IsWrittenUnmarked(member) && types.HasForm(memberType)))
                continue;
            fields.Add(new StreamField
            {
                Member = member,
                Type = memberType,
                Key = mark?.ConstructorArguments.FirstOrDefault().Value as string ?? member.Name,
                Order = mark?.NamedArguments.FirstOrDefault(a => a.Key == "Order").Value.Value as int? ?? 0,
            });
        }
        return fields.OrderBy(f => f.Order).ToList();
    }

    private static bool IsWrittenUnmarked(ISymbol member) =>
        member is IFieldSymbol { IsConst: false } && member.DeclaredAccessibility == Accessibility.Public
        && !member.GetAttributes().Any(a => a.AttributeClass?.Name is "NotStreamedAttribute" or "NonSerializedAttribute");
}
