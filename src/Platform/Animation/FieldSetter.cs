/*
 * Compiles a setter for a field path into a delegate once per class and path, and afterwards
 * serves it from a static dictionary. Each delegate takes the component as an argument, so all
 * instances of a class share it.
 */
using System.Linq.Expressions;
using System.Reflection;

namespace Gloamcraft.Platform;

/// <summary>Sets a numeric field of a component, or a part of a field such as "mColor.a", without boxing.</summary>
internal static class FieldSetter
{
    private static readonly Dictionary<(Type, string), Action<Component, float>?> Known = [];

    /// <summary>Returns null when the class has no such numeric field.</summary>
    public static Action<Component, float>? Of(Type type, string path)
    {
        // Null results are stored too, so a path that can't be set is examined only once.
        if (!Known.TryGetValue((type, path), out var setter))
            Known[(type, path)] = setter = Make(type, path);
        return setter;
    }

    private static Action<Component, float>? Make(Type type, string path)
    {
        var names = path.Split('.');
        if (Authoring.Of(type).Find(names[0]) is not { } authored)
            return null;
        var component = Expression.Parameter(typeof(Component));
        var number = Expression.Parameter(typeof(float));
        Expression field = Expression.Field(Expression.Convert(component, authored.Info.DeclaringType!), authored.Info);
        for (var i = 1; i < names.Length; i++)
        {
            const BindingFlags AnyField = BindingFlags.Instance | BindingFlags.Public | BindingFlags.IgnoreCase;
            // Only value types are entered, so the final assignment changes the component's own
            // storage. For "mColor.a", the first name finds the field and the second its part,
            // ignoring case.
            if (!field.Type.IsValueType || field.Type.GetField(names[i], AnyField) is not { } part)
                return null;
            field = Expression.Field(field, part);
        }

        if (ConvertNumber(number, field.Type) is not { } value)
            return null;
        return Expression.Lambda<Action<Component, float>>(Expression.Assign(field, value), component, number).Compile();
    }

    private static Expression? ConvertNumber(Expression number, Type type)
    {
        if (type == typeof(float))
            return number;
        if (type == typeof(bool))
            return Expression.GreaterThan(number, Expression.Constant(0.5f));
        // Rounding comes first because the conversion alone would cut off the fraction: 2.7
        // becomes 3, not 2.
        if (type.IsEnum || type.IsPrimitive)
            return Expression.Convert(Expression.Call(typeof(MathF), nameof(MathF.Round), [], number), type);
        return null;
    }
}
