using System.Linq;
using System.Reflection;
using System.Threading;

namespace Gloamcraft.Platform;

/// <summary>Finds classes by the names that content files use.</summary>
internal static class ContentTypes
{
    private static readonly Lock Guard = new();
    private static readonly Dictionary<string, List<Type>> ByName = new(StringComparer.OrdinalIgnoreCase);
    private static readonly HashSet<Assembly> Assemblies = [];

    static ContentTypes() => Add(typeof(ContentTypes).Assembly);

    public static void Add(Assembly assembly)
    {
        lock (Guard)
        {
            if (!Assemblies.Add(assembly))
                return;
            foreach (var type in assembly.GetTypes())
            {
                if (type.IsGenericTypeDefinition || type.IsInterface || type.Name.Contains('<')
                    || typeof(Attribute).IsAssignableFrom(type))
                {
                    continue;
                }

                AddName(type.Name, type);
                AddName(type.FullName!.Replace('+', '.'), type);
            }
        }
    }

    /// <summary>
    /// Checks the fields of all components and data assets. Fields whose names can't be distinguished in files are reported.
    /// </summary>
    public static void Check()
    {
        List<Type> known;
        lock (Guard)
            known = [.. ByName.Values.SelectMany(types => types).Distinct()];
        foreach (var type in known)
        {
            if (typeof(EngineObject).IsAssignableFrom(type))
                Authoring.Of(type);
        }
    }

    /// <summary>
    /// Returns the class with this name that is compatible with the requested type. If there is none, <paramref name="fault"/>
    /// contains the reason.
    /// </summary>
    public static Type? Find(string name, Type wanted, out string? fault)
    {
        lock (Guard)
        {
            fault = null;
            var fitting = ByName.TryGetValue(name, out var types)
                ? types.FindAll(type => wanted.IsAssignableFrom(type) && !type.IsAbstract)
                : [];
            if (fitting.Count == 1)
                return fitting[0];
            fault = fitting.Count > 1
                ? $"'{name}' may be {string.Join(" or ", fitting.Select(type => type.FullName))}: write the namespace"
                : wanted == typeof(object) ? $"there is no class '{name}'" : $"there is no {wanted.Name} '{name}'";
            return null;
        }
    }

    private static void AddName(string name, Type type)
    {
        if (!ByName.TryGetValue(name, out var types))
            ByName[name] = types = [];
        if (!types.Contains(type))
            types.Add(type);
    }
}
