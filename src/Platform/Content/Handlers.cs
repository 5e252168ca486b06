using System.Reflection;

namespace Gloamcraft.Platform;

/// <summary>Creates delegates for methods that files refer to by name.</summary>
internal static class Handlers
{
    /// <summary>Returns null when the component has no suitable method with this name.</summary>
    public static Delegate? Bind(Type type, Component component, string method)
    {
        for (var owner = component.GetType(); owner != null && owner != typeof(Component); owner = owner.BaseType)
        {
            const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic
                | BindingFlags.DeclaredOnly;
            foreach (var candidate in owner.GetMethods(own))
            {
                if (candidate.Name.Equals(method, StringComparison.OrdinalIgnoreCase) && !candidate.IsGenericMethodDefinition
                    && Delegate.CreateDelegate(type, component, candidate, throwOnBindFailure: false) is { } handler)
                {
                    return handler;
                }
            }
        }
        return null;
    }
}
