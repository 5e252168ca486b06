using System.Collections.Concurrent;
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Serialization;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// Serialises records as JSON, so that fields can be added and removed later. Protocol messages in them keep their binary
/// encoding, and enums are stored as numbers. No name in the code is stored: see <see cref="StoredAsAttribute"/> and
/// <see cref="JsonText"/>.
/// </summary>
internal static class StoredRecord
{
    public static readonly Serializer Codec = new();

    private static readonly JsonSerializerOptions Writing = new()
    {
        IncludeFields = true,
        PreferredObjectCreationHandling = JsonObjectCreationHandling.Populate,
        TypeInfoResolver = JsonText.NamedMembers,
        Converters = { new MessageConverter() },
    };

    /// <summary>The first release stored the names of enum values, so this accepts names and numbers.</summary>
    private static readonly JsonSerializerOptions Reading = new(Writing) { Converters = { new JsonStringEnumConverter() } };

    private static readonly ConcurrentDictionary<Type, string> Names = [];

    public static string Write(object record) => JsonSerializer.Serialize(record, Writing);

    public static T Read<T>(string stored) => JsonSerializer.Deserialize<T>(stored, Reading)!;

    public static T Read<T>(JsonElement stored) => stored.Deserialize<T>(Reading)!;

    /// <summary>The name under which a record or feature is stored.</summary>
    public static string NameOf(Type type) => Names.GetOrAdd(type, static type =>
        type.GetCustomAttribute<StoredAsAttribute>()?.Name
        ?? throw new InvalidOperationException($"{type.Name} is stored in the database, and needs [StoredAs(\"{type.Name}\")]."));

    private sealed class MessageConverter : JsonConverter<IMessage>
    {
        public override bool CanConvert(Type type) => type.IsAssignableTo(typeof(IMessage));

        public override IMessage Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            (IMessage)Codec.Deserialize(reader.GetBytesFromBase64(), type);

        public override void Write(Utf8JsonWriter writer, IMessage value, JsonSerializerOptions options) =>
            writer.WriteBase64StringValue(Codec.Serialize(value));
    }
}
