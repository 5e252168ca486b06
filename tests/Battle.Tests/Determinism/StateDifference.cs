using System.Text.Json;

namespace Gloamcraft.Battle.Tests;

/// <summary>Finds the first difference between two dumps of a battle's state.</summary>
internal static class StateDifference
{
    /// <summary>Returns the first object and field that differ, with both values, or null if the dumps are equal.</summary>
    public static string? Find(string one, string other)
    {
        using var first = JsonDocument.Parse(one);
        using var second = JsonDocument.Parse(other);
        return Find(first.RootElement, second.RootElement, "battle", "");
    }

    private static string? Find(JsonElement one, JsonElement other, string owner, string field)
    {
        if (one.ValueKind != other.ValueKind)
            return Tell(owner, field, one, other);
        switch (one.ValueKind)
        {
            case JsonValueKind.Object:
                if (Describe(one) is { } name)
                {
                    if (name != Describe(other))
                        return $"{owner}, {field}: {name} and {Describe(other)}";
                    owner = name;
                    field = "";
                }
                return FindInMembers(one, other, owner, field);
            case JsonValueKind.Array:
                for (var i = 0; i < one.GetArrayLength() && i < other.GetArrayLength(); i++)
                {
                    if (Find(one[i], other[i], owner, $"{field}[{i}]") is { } difference)
                        return difference;
                }

                return one.GetArrayLength() == other.GetArrayLength()
                    ? null : $"{owner}, {field}: {one.GetArrayLength()} and {other.GetArrayLength()} entries";
            default:
                return one.GetRawText() == other.GetRawText() ? null : Tell(owner, field, one, other);
        }
    }

    private static string? FindInMembers(JsonElement one, JsonElement other, string owner, string field)
    {
        using var theirs = other.EnumerateObject();
        foreach (var member in one.EnumerateObject())
        {
            var path = field.Length == 0 ? member.Name : field + "." + member.Name;
            if (!theirs.MoveNext() || theirs.Current.Name != member.Name)
                return $"{owner}, {path}: only in one of them";
            if (Find(member.Value, theirs.Current.Value, owner, path) is { } difference)
                return difference;
        }
        return null;
    }

    private static string? Describe(JsonElement element)
    {
        if (!element.TryGetProperty("instanceId", out var id))
            return null;
        var type = element.GetProperty("ClassType").GetString()!;
        return $"{type[(type.LastIndexOf('.') + 1)..]} {id}";
    }

    private static string Tell(string owner, string field, JsonElement one, JsonElement other) =>
        $"{owner}, {field}: {one.GetRawText()} and {other.GetRawText()}";
}
