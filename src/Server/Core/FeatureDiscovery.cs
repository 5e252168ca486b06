using System.Linq;

namespace Gloamcraft.Server;

/// <summary>Finds all operations and features by reflection, so that no list has to name them.</summary>
internal static class FeatureDiscovery
{
    public static IEnumerable<T> OneOfEach<T>() => typeof(FeatureDiscovery).Assembly.GetTypes()
        .Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(T)))
        .Select(type => (T)Activator.CreateInstance(type)!);
}
