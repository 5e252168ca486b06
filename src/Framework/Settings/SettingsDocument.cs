using System.Collections;
using System.Globalization;
using System.Linq;
using System.Reflection;
using System.Text.Json;

namespace Gloamcraft.Framework;

/// <summary>
/// Creates objects from a settings document. Each object is constructed before its keys are read, so a section becomes the
/// current settings by itself. Keys are the exact names of properties and fields, and unknown keys are skipped.
/// </summary>
public static class SettingsDocument
{
    private const BindingFlags Members = BindingFlags.Instance | BindingFlags.Public;

    /// <summary>
    /// Returns null for the document "null". A value of the wrong type throws an exception, and values that were read before it
    /// keep their effect.
    /// </summary>
    public static T? Read<T>(string json) where T : class
    {
        using var document = JsonDocument.Parse(json);
        return (T?)Map(document.RootElement, typeof(T));
    }

    private static object? Map(JsonElement value, Type type)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        return value.ValueKind switch
        {
            JsonValueKind.Null when !type.IsValueType => null,
            JsonValueKind.Object when typeof(IDictionary).IsAssignableFrom(type) => MapDictionary(value, type),
            JsonValueKind.Object when type == typeof(LanguageInfo) => MapLanguage(value),
            JsonValueKind.Object when !type.IsPrimitive && type != typeof(string) => MapObject(value, type),
            JsonValueKind.Array => MapList(value, type),
            JsonValueKind.Number => MapNumber(value, type),
            JsonValueKind.True or JsonValueKind.False when type == typeof(bool) => value.GetBoolean(),
            JsonValueKind.String when type == typeof(string) => value.GetString(),
            JsonValueKind.String when type == typeof(char) => char.Parse(value.GetString()!),
            JsonValueKind.String when type == typeof(DateTime) =>
                DateTime.Parse(value.GetString()!, CultureInfo.InvariantCulture),
            _ => throw Mismatch(value, type),
        };
    }

    private static object MapObject(JsonElement value, Type type)
    {
        var made = Activator.CreateInstance(type, nonPublic: true)!;
        foreach (var entry in value.EnumerateObject())
        {
            if (FindProperty(type, entry.Name) is { } property)
            {
                property.SetValue(
                    made, Map(entry.Value, property.PropertyType), BindingFlags.DoNotWrapExceptions, null, null, null);
            }
            else if (type.GetField(entry.Name, Members) is { IsInitOnly: false } field)
            {
                field.SetValue(made, Map(entry.Value, field.FieldType));
            }
        }
        return made;
    }

    /// <summary>
    /// Finds a property with a setter of any visibility. Private setters of a base class are only found through the class that
    /// declares them.
    /// </summary>
    private static PropertyInfo? FindProperty(Type type, string name)
    {
        var property = type.GetProperty(name, Members);
        if (property?.DeclaringType is { } declaring && declaring != type)
            property = declaring.GetProperty(name, Members);
        return property is { CanWrite: true } && property.GetIndexParameters().Length == 0 ? property : null;
    }

    /// <summary>Returns the existing object of the language, because there is only one for each.</summary>
    private static LanguageInfo MapLanguage(JsonElement value) =>
        typeof(LanguageInfo).GetFields(BindingFlags.Static | BindingFlags.Public).Select(field => field.GetValue(null))
            .OfType<LanguageInfo>().FirstOrDefault(language =>
                value.TryGetProperty(nameof(language.Code), out var code) && code.ValueEquals(language.Code))
        ?? throw Mismatch(value, typeof(LanguageInfo));

    private static object MapDictionary(JsonElement value, Type type)
    {
        var made = (IDictionary)Activator.CreateInstance(type)!;
        var valueType = type.GetGenericArguments()[1];
        foreach (var entry in value.EnumerateObject())
            made[entry.Name] = Map(entry.Value, valueType);
        return made;
    }

    private static object MapList(JsonElement value, Type type)
    {
        if (!typeof(IList).IsAssignableFrom(type))
            throw Mismatch(value, type);
        var itemType = type.IsArray ? type.GetElementType()! : type.GetGenericArguments()[0];
        var items = Array.CreateInstance(itemType, value.GetArrayLength());
        var index = 0;
        foreach (var item in value.EnumerateArray())
            items.SetValue(Map(item, itemType), index++);
        return type.IsArray ? items : Activator.CreateInstance(type, items)!;
    }

    /// <summary>A number with a fraction or an exponent can only be read as a double or decimal.</summary>
    private static object MapNumber(JsonElement value, Type type)
    {
        if (value.GetRawText().AsSpan().IndexOfAny('.', 'e', 'E') >= 0)
        {
            return type == typeof(double) || type == typeof(decimal)
                ? Convert.ChangeType(value.GetDouble(), type, CultureInfo.InvariantCulture)
                : throw Mismatch(value, type);
        }
        if (!value.TryGetInt32(out var number))
        {
            return type == typeof(long) || type == typeof(uint)
                ? Convert.ChangeType(value.GetInt64(), type, CultureInfo.InvariantCulture)
                : throw Mismatch(value, type);
        }
        if (type.IsEnum)
            return Enum.ToObject(type, number);
        return Type.GetTypeCode(type) is TypeCode.Int32 or TypeCode.Byte or TypeCode.SByte or TypeCode.Int16 or TypeCode.UInt16
            or TypeCode.UInt32 or TypeCode.UInt64 or TypeCode.Single or TypeCode.Double
            ? Convert.ChangeType(number, type, CultureInfo.InvariantCulture)
            : throw Mismatch(value, type);
    }

    private static InvalidOperationException Mismatch(JsonElement value, Type type) =>
        new($"A JSON {value.ValueKind} is no {type.Name}.");
}
