using System.Reflection;

namespace Gloamcraft.Platform;

/// <summary>Calls methods by name, for messages of plug-ins and events of animations.</summary>
internal static class Messages
{
    private const BindingFlags AnyMethod = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly Dictionary<(Type, string), MethodInfo?> Known = [];

    public static bool Has(Component target, string name) => Find(target.GetType(), name) != null;

    /// <summary>
    /// Returns false when the component has no suitable method with this name. The method can have one argument or none.
    /// </summary>
    public static bool Call(Component target, string name, object? argument)
    {
        var type = target.GetType();
        if (!Known.TryGetValue((type, name), out var method))
            Known[(type, name)] = method = Find(type, name);
        if (method == null)
            return false;
        var parameters = method.GetParameters();
        if (parameters.Length > 0 && argument != null && !parameters[0].ParameterType.IsInstanceOfType(argument))
        {
            argument =
                Convert.ChangeType(argument, parameters[0].ParameterType, System.Globalization.CultureInfo.InvariantCulture);
        }

        World.Guard(target, component =>
        {
            try
            {
                method.Invoke(component, parameters.Length == 0 ? null : [argument]);
            }
            catch (TargetInvocationException error) when (error.InnerException != null)
            {
                throw error.InnerException;
            }
        });
        return true;
    }

    private static MethodInfo? Find(Type? type, string name)
    {
        for (; type != null && type != typeof(Component); type = type.BaseType)
        {
            foreach (var method in type.GetMethods(AnyMethod | BindingFlags.DeclaredOnly))
            {
                if (method.Name == name && method.GetParameters().Length <= 1)
                    return method;
            }
        }
        return null;
    }
}
