using System.Collections.Generic;
using System.Linq;
using Microsoft.CodeAnalysis;

namespace Gloamcraft.Generators;

/// <summary>Knows which types can be written to a stream, and by which methods.</summary>
internal sealed class StreamTypes
{
    private static readonly SymbolDisplayFormat Names = SymbolDisplayFormat.FullyQualifiedFormat;

    private static readonly Dictionary<string, (string Write, string Read)> Values = new()
    {
        ["Vector2"] = ("writer.WriteVector2", "reader.ReadVector2"),
        ["Vector3"] = ("writer.WriteVector3", "reader.ReadVector3"),
        ["Vector4"] = ("writer.WriteVector4", "reader.ReadVector4"),
        ["Color"] = ("writer.WriteColor", "reader.ReadColor"),
        ["Color32"] = ("writer.WriteColor32", "reader.ReadColor32"),
        ["NFloat"] = ("game.WriteNFloat", "game.ReadNFloat"),
        ["NVector2"] = ("game.WriteNVector2", "game.ReadNVector2"),
        ["StatModifier"] = ("game.WriteStatModifier", "game.ReadStatModifier"),
        ["GameTime"] = ("game.WriteGameTime", "game.ReadGameTime"),
        ["SpellDefinition"] = ("game.WriteSpellDefinition", "game.ReadSpellDefinition"),
    };

    public static string NameOf(ITypeSymbol type) => type.ToDisplayString(Names);

    /// <summary>Returns the attribute that the class or one of its base classes has, or null.</summary>
    public static string? FamilyOf(ITypeSymbol type)
    {
        for (var t = type; t != null; t = t.BaseType)
        {
            foreach (var attribute in t.GetAttributes())
            {
                if (attribute.AttributeClass?.Name is "ShouldBeSerializedAttribute"
                    or "ShouldBeSerializedForBattleValidatorAttribute")
                {
                    return attribute.AttributeClass.Name;
                }
            }
        }
        return null;
    }

    public static ITypeSymbol? ElementOf(ITypeSymbol type) =>
        type is INamedTypeSymbol { Name: "List", TypeArguments.Length: 1 } list ? list.TypeArguments[0] : null;

    public bool HasForm(ITypeSymbol type) => ElementOf(type) is { } element
        ? ElementOf(element) == null && HasForm(element)
        : WriteCall(type, "x") != null;

    public static bool NeedsGame(ITypeSymbol type) => WriteCall(ElementOf(type) ?? type, "x")?.StartsWith("game.") == true;

    /// <summary>Returns the call that writes a value, or null when the type isn't supported.</summary>
    public static string? WriteCall(ITypeSymbol type, string value)
    {
        if (type.TypeKind == TypeKind.Enum)
            return $"writer.Write((int){value})";
        if (type.SpecialType == SpecialType.System_String)
            return $"writer.Write({value} ?? \"\")";
        if (ReadPlain(type) != null)
            return $"writer.Write({value})";
        if (Values.TryGetValue(type.Name, out var calls))
            return $"{calls.Write}({value})";
        return IsObject(type) ? $"writer.Write((global::Gloamcraft.Base.IWritableToStream){value})" : null;
    }

    /// <summary>Returns the expression that reads a value.</summary>
    public static string ReadCall(ITypeSymbol type)
    {
        if (type.TypeKind == TypeKind.Enum)
            return $"({NameOf(type)})reader.ReadInt32()";
        if (ReadPlain(type) is { } plain)
            return $"reader.{plain}()";
        return Values.TryGetValue(type.Name, out var calls) ? $"{calls.Read}()" : $"({NameOf(type)})reader.ReadObject()";
    }

    private static string? ReadPlain(ITypeSymbol type) => type.SpecialType switch
    {
        SpecialType.System_Byte => "ReadByte",
        SpecialType.System_Int32 => "ReadInt32",
        SpecialType.System_Int64 => "ReadInt64",
        SpecialType.System_Single => "ReadSingle",
        SpecialType.System_Double => "ReadDouble",
        SpecialType.System_Boolean => "ReadBoolean",
        SpecialType.System_Char => "ReadChar",
        SpecialType.System_String => "ReadString",
        _ => null,
    };

    private static bool IsObject(ITypeSymbol type) => type is ITypeParameterSymbol parameter
        ? parameter.ConstraintTypes.Any(IsObject)
        : type.IsReferenceType
            && (FamilyOf(type) != null || type.AllInterfaces.Concat(new[] { type }).Any(i => i.Name == "IWritableToStream"));
}
