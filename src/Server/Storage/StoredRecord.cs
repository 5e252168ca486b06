using System.Text.Json;
using System.Text.Json.Serialization;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// Records are stored as JSON, so that they can gain and lose fields; messages in them keep their own encoding.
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

    /// <summary>With the classes around it, without its namespace.</summary>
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
