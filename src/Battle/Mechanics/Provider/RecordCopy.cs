using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;

namespace Gloamcraft.Battle;

/// <summary>Makes a deep copy of a record, so that each level can scale its own copy.</summary>
internal static class RecordCopy
{
    private static readonly MethodInfo Clone =
        typeof(object).GetMethod("MemberwiseClone", BindingFlags.Instance | BindingFlags.NonPublic)!;
    private static readonly ConcurrentDictionary<Type, FieldInfo[]> OwnedFields = new();

    public static T Of<T>(T record) where T : class
    {
        var copy = (T)Clone.Invoke(record, null)!;
        foreach (var field in OwnedFields.GetOrAdd(record.GetType(), FindOwnedFields))
        {
            if (field.GetValue(record) is { } value)
                field.SetValue(copy, value is IList list ? OfList(list) : Of(value));
        }
        return copy;
    }

    private static IList OfList(IList list)
    {
        var copy = (IList)Activator.CreateInstance(list.GetType())!;
        foreach (var item in list)
            copy.Add(item != null && IsOwned(item.GetType()) ? Of(item) : item);
        return copy;
    }

    private static FieldInfo[] FindOwnedFields(Type type)
    {
        var fields = new List<FieldInfo>();
        for (var t = type; t != null; t = t.BaseType)
        {
            foreach (var field in t.GetFields(
                BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                if (IsOwned(field.FieldType)
                    || field.FieldType.IsGenericType && field.FieldType.GetGenericTypeDefinition() == typeof(List<>))
                {
                    fields.Add(field);
                }
            }
        }
        return fields.ToArray();
    }

    /// <summary>
    /// Immutable values such as texts and curves are shared and not copied. Battle objects are created from a record and are
    /// not part of it.
    /// </summary>
    private static bool IsOwned(Type type) =>
        type.IsClass && type.Assembly == typeof(RecordCopy).Assembly && !type.IsAssignableTo(typeof(BaseBattleObject));
}
