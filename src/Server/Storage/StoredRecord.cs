using System.Text.Json;
using System.Text.Json.Serialization;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// Serialises records as JSON, so that fields can be added and removed later. Protocol messages in them keep their binary
/// encoding.
/// </summary>
internal static class StoredRecord
{
    public static readonly Serializer Codec = new();

    public static readonly JsonSerializerOptions Json = new()
    {
        IncludeFields = true,
        PreferredObjectCreationHandling = JsonObjectCreationHandling.Populate,
        Converters = { new MessageConverter(), new JsonStringEnumConverter() },
    };

    /// <summary>The name under which a class is stored: with its outer classes, without its namespace.</summary>
    public static string NameOf(Type type) => type.DeclaringType is { } outer ? $"{NameOf(outer)}.{type.Name}" : type.Name;

    private sealed class MessageConverter : JsonConverter<IMessage>
    {
        public override bool CanConvert(Type type) => type.IsAssignableTo(typeof(IMessage));

        public override IMessage Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            (IMessage)Codec.Deserialize(reader.GetBytesFromBase64(), type);

        public override void Write(Utf8JsonWriter writer, IMessage value, JsonSerializerOptions options) =>
            writer.WriteBase64StringValue(Codec.Serialize(value));
    }
}
