using System.Linq;
using System.Reflection;

namespace Gloamcraft.Framework;

/// <summary>Lists the types of all loaded assemblies by full name. Nested types are separated by a dot.</summary>
public static class ListAllTypes
{
    public static IEnumerable<Type> Types => AppDomain.CurrentDomain.GetAssemblies().SelectMany(TypesOf);

    public static List<string> GetSuggestions() => [.. Types.Select(NameOf)];

    public static string NameOf(Type type) => type.FullName!.Replace('+', '.');

    public static Type? Find(string name) => Types.FirstOrDefault(type => NameOf(type) == name);

    private static IEnumerable<Type> TypesOf(Assembly assembly)
    {
        try
        {
            return assembly.GetTypes();
        }
        catch (ReflectionTypeLoadException partly)
        {
            return partly.Types.OfType<Type>();
        }
    }
}
