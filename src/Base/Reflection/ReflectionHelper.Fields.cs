using System.Collections.Concurrent;
using System.Linq;
using System.Reflection;

namespace Gloamcraft.Base;

public static partial class ReflectionHelper
{
    private static readonly ConcurrentDictionary<(Type, bool), FieldInfo[]> SerializableFieldsCache = new();
    private static readonly ConcurrentDictionary<(Type, bool), Dictionary<string, FieldInfo>> SerializableFieldsWithOldNameCache =
        new();

    /// <summary>The attributes that include a private field in the serialisation. The engine layer adds its own.</summary>
    public static readonly List<Type> SerializeFieldAttributes = [];

    /// <summary>
    /// Public fields are included unless they are marked as not serialised. Other fields are only included when they are marked.
    /// </summary>
    public static bool IsSerializable(FieldInfo? field)
    {
        if (field == null || field.IsInitOnly)
            return false;
        return field.IsPublic
            ? !field.IsDefined(typeof(NonSerializedAttribute), true)
            : SerializeFieldAttributes.Exists(attribute => field.IsDefined(attribute, true));
    }

    public static IReadOnlyList<FieldInfo> GetAllSerializableFields(Type type, bool includeBaseTypes = true) =>
        SerializableFieldsCache.GetOrAdd((type, includeBaseTypes), key =>
            (key.Item2
                ? GetAllFields(key.Item1, NonStaticBindingFlags)
                : key.Item1.GetFields(NonStaticBindingFlags | BindingFlags.DeclaredOnly))
                .Where(IsSerializable).ToArray());

    public static FieldInfo? GetSerializableFieldFormerlySerializedAs(Type type, string oldName, bool includeBaseTypes = true) =>
        SerializableFieldsWithOldNameCache.GetOrAdd((type, includeBaseTypes), key =>
        {
            var map = new Dictionary<string, FieldInfo>();
            foreach (var field in GetAllSerializableFields(key.Item1, key.Item2))
            {
                if (GetFirstAttribute<FormerlySerializedAsAttribute>(field) is { } former
                    && !string.IsNullOrWhiteSpace(former.OldName))
                {
                    map.Add(former.OldName, field);
                }
            }
            return map;
        }).GetValueOrDefault(oldName);

    /// <summary>Returns the user-defined conversion, which may be declared in either type.</summary>
    public static MethodInfo? GetImplicitCast(Type? fromType, Type? toType)
    {
        if (fromType == null || toType == null)
            return null;
        return new[] { fromType, toType }
            .SelectMany(type => type.GetMethods(BindingFlags.Static | BindingFlags.Public))
            .FirstOrDefault(method => method.Name is "op_Implicit" or "op_Explicit" && method.ReturnType == toType
                && method.GetParameters() is [{ } parameter] && parameter.ParameterType == fromType);
    }

    /// <summary>Converts the value if the types differ.</summary>
    public static bool MakeAssignableIfPossible(ref object? value, Type? fromType, Type? toType)
    {
        if (fromType == null || toType == null)
            return false;
        if (toType.IsAssignableFrom(fromType))
            return true;
        if (toType == typeof(float) && value is int or short or long or uint or ushort or ulong)
        {
            value = Convert.ToSingle(value);
            return true;
        }

        if (GetImplicitCast(fromType, toType) is not { } cast)
            return false;
        value = cast.Invoke(null, [value]);
        return true;
    }

    /// <summary>Calls the setter of the property that belongs to a changed field.</summary>
    public static void SetPropertyForFieldValue(object target, string fieldName, object? oldValue, object? newValue)
    {
        var properties = target.GetType().GetProperties();
        var property = properties.FirstOrDefault(candidate =>
            GetFirstAttribute<MyFieldAttribute>(candidate)?.FieldName == fieldName)
            ?? properties.FirstOrDefault(candidate => candidate.Name == char.ToUpperInvariant(fieldName[0]) + fieldName[1..]);
        if (property?.GetSetMethod() is not { } setter || (oldValue ?? newValue) is not { } known)
            return;
        var cast = GetImplicitCast(known.GetType(), property.PropertyType);
        if (cast == null && known.GetType() != property.PropertyType)
            return;
        try
        {
            if (cast != null && newValue != null)
                newValue = cast.Invoke(null, [newValue]);
            // The old value is restored first, because the setter compares the new value with the field.
            SetFieldValue(target, fieldName, oldValue);
            setter.Invoke(target, [newValue]);
        }
        catch (Exception e)
        {
            SetFieldValue(target, fieldName, newValue);
            EngineLog.Error("Exception " + property.Name + "\n" + e.Message + "\n" + e.StackTrace);
        }
    }

    public static object? CloneIfPossible(object? value) => value is ICloneable cloneable ? cloneable.Clone() : value;

    /// <summary>
    /// Copies all serialised fields. Both objects must be of the given type, which by default is the type of the original.
    /// </summary>
    public static void OverwriteSerializedFields(
        object? target, object? original, Predicate<FieldInfo>? shouldOverwrite = null, Type? typeForGettingFields = null)
    {
        if (original == null)
            return;
        var type = typeForGettingFields ?? original.GetType();
        if (!type.IsInstanceOfType(target) || !type.IsInstanceOfType(original))
            return;
        foreach (var field in GetAllSerializableFields(type))
        {
            if (shouldOverwrite == null || shouldOverwrite(field))
                field.SetValue(target, field.GetValue(original));
        }
    }

    public static void OverwriteFieldsOfType<FieldType>(
        object? target, object? original, Predicate<object?>? shouldOverwrite = null, BindingFlags flags = NonStaticBindingFlags)
    {
        if (target == null || original == null)
            return;
        if (target.GetType() != original.GetType())
        {
            EngineLog.Error($"Tried to clone references between unequal types: {target.GetType()}, {original.GetType()}");
            return;
        }

        foreach (var field in GetAllFields(target.GetType(), flags))
        {
            if (!typeof(FieldType).IsAssignableFrom(field.FieldType))
                continue;
            var value = field.GetValue(original);
            if (shouldOverwrite == null || shouldOverwrite(value))
                field.SetValue(target, value);
        }
    }

    /// <summary>Replaces an object in all fields of the target that refer to it.</summary>
    public static void ChangeReferences(
        object? target, object? originalReference, object? newReference, BindingFlags flags = NonStaticBindingFlags)
    {
        if (target == null || originalReference == null)
            return;
        foreach (var field in GetAllFields(target.GetType(), flags))
        {
            if (!field.FieldType.IsValueType && ReferenceEquals(field.GetValue(target), originalReference))
                field.SetValue(target, newReference);
        }
    }
}
