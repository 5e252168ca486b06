using System.Globalization;
using System.Linq;
using System.Text.Json;
using System.Text.Json.Nodes;
using Fields = Gloamcraft.Models.AbstractSocialNetworkManager.Fields;

namespace Gloamcraft.Models;

/// <summary>Reads the responses of the network's graph API. Data with an unexpected structure counts as missing.</summary>
internal static class GraphAnswers
{
    private const int AppRequestValidPeriodInDays = 7;

    /// <summary>Returns null if the response contains no list.</summary>
    public static List<string>? GrantedPermissions(string? text) => Parse(text)?["data"] is JsonArray entries
        ? [.. entries.OfType<JsonObject>().Where(entry => Text(entry, "status") == "granted")
            .Select(entry => Text(entry, "permission")).OfType<string>()]
        : null;

    public static ISocialNetworkUser? User(string? text, Fields fields) =>
        Parse(text) is { } user ? CreateUser(user, fields) : null;

    public static List<ISocialNetworkUser> UsersById(string? text, Fields fields) =>
        [.. (Parse(text) ?? []).Select(entry => entry.Value).OfType<JsonObject>().Select(user => CreateUser(user, fields))];

    /// <summary>Reads only the first page.</summary>
    public static List<ISocialNetworkUser> Friends(string? text) =>
        [.. Data(Parse(text)).Select(user => CreateUser(user, Fields.Basic))];

    private static ISocialNetworkUser CreateUser(JsonObject source, Fields fields)
    {
        var user = new SocialNetworkUser
        {
            FieldsLoaded = fields,
            Id = Text(source, "id"),
            ValidationData = Text(source, "third_party_id"),
            Username = Text(source, "username"),
            FirstName = Text(source, "first_name"),
            LastName = Text(source, "last_name"),
            Name = Text(source, "name"),
            Email = Text(source, "email"),
            Birthday = Text(source, "birthday"),
            Locale = Text(source, "locale"),
            PictureUri = Text((source["picture"] as JsonObject)?["data"], "url"),
            Gender = source["gender"]?.ToString().ToLowerInvariant() switch
            {
                null or "female" => Gender.Female,
                "male" => Gender.Male,
                _ => Gender.Unknown,
            },
        };
        foreach (var request in Data(source["apprequests"]).Where(IsRecent))
            AppRequestData.ReadInto(user, Text(request, "data") ?? "");
        return user;
    }

    private static bool IsRecent(JsonObject request) =>
        DateTime.TryParse(Text(request, "created_time"), CultureInfo.InvariantCulture, out var created)
        && created.ToUniversalTime() >= NTime.UtcNow.AddDays(-AppRequestValidPeriodInDays);

    private static IEnumerable<JsonObject> Data(JsonNode? holder) =>
        ((holder as JsonObject)?["data"] as JsonArray ?? []).OfType<JsonObject>();

    private static string? Text(JsonNode? holder, string key) =>
        (holder as JsonObject)?[key] is JsonValue value && value.TryGetValue(out string? text) ? text : null;

    private static JsonObject? Parse(string? text)
    {
        try
        {
            return JsonNode.Parse(text ?? "", documentOptions: new() { AllowDuplicateProperties = false }) as JsonObject;
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
