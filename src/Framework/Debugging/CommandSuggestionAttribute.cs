using System.Reflection;

namespace Gloamcraft.Framework;

/// <summary>Suggests values for one argument of a command. Enumerations and booleans don't need it.</summary>
/// <param name="provider">A class with a public static "GetSuggestions" that returns a list of strings.</param>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class CommandSuggestionAttribute(int argument, Type provider) : Attribute
{
    public int Argument { get; } = argument;

    public List<string>? GetSuggestions() =>
        provider.GetMethod(nameof(GetSuggestions), BindingFlags.Public | BindingFlags.Static)?.Invoke(null, null) as List<string>;
}

public static class ListEnum<T> where T : struct, Enum
{
    public static List<string> GetSuggestions() => [.. Enum.GetNames<T>()];
}
