using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Gloamcraft.Protocol;

/// <summary>
/// Reads and writes objects that are stored or sent as JSON. Each field and property is named by [JsonPropertyName], so it can be
/// renamed in the code. These names must never change, because existing data and other versions use them.
/// </summary>
public static class JsonText
{
    /// <summary>Leaves out computed properties, and throws an exception for other members without a name.</summary>
    public static readonly IJsonTypeInfoResolver NamedMembers =
        new DefaultJsonTypeInfoResolver { Modifiers = { RequireNames } };

    private static readonly JsonSerializerOptions Options = new() { IncludeFields = true, TypeInfoResolver = NamedMembers };

    public static string Write<T>(T document) => JsonSerializer.Serialize(document, Options);

    /// <exception cref="JsonException">The text isn't valid.</exception>
    public static T? Read<T>(string text) => JsonSerializer.Deserialize<T>(text, Options);

    public static T Copy<T>(T document) => Read<T>(Write(document))!;

    private static void RequireNames(JsonTypeInfo type)
    {
        for (var i = type.Properties.Count - 1; i >= 0; i--)
        {
            var member = type.Properties[i];
            if (member.AttributeProvider?.IsDefined(typeof(JsonPropertyNameAttribute), true) == true)
                continue;
            if (member.Set != null)
            {
                throw new InvalidOperationException(
                    $"{type.Type.Name}.{member.Name} is stored or sent, and needs [JsonPropertyName(\"{member.Name}\")].");
            }
            type.Properties.RemoveAt(i);
        }
    }
}
