using System.Linq;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Gloamcraft.Models;

/// <summary>The text attached to a request to a friend. It contains the sender and optional further data.</summary>
internal static class AppRequestData
{
    private const char NoEncoding = 'N';
    private const string LoginIdKey = "loginId=";
    private const string CustomParamsKey = "customParams=";

    public static string Write(string? loginId, Dictionary<string, string>? customParams)
    {
        var data = $"{NoEncoding}{LoginIdKey}{loginId}";
        if (customParams is not { Count: > 0 })
            return data;
        var json = new JsonObject(customParams.Select(entry => KeyValuePair.Create(entry.Key, (JsonNode?)entry.Value)));
        // Semicolons separate the parts of the text, so they are escaped in the JSON.
        return $"{data};{CustomParamsKey}{json.ToJsonString().Replace(";", @"\u003B")}";
    }

    public static void ReadInto(ISocialNetworkUser addressee, string data)
    {
        foreach (var part in (data.StartsWith(NoEncoding) ? data[1..] : data).Split(';'))
        {
            if (part.StartsWith(LoginIdKey, StringComparison.Ordinal))
                addressee.UserIdsThatSentRequests.Add(part.Replace(LoginIdKey, ""));
            else if (part.StartsWith(CustomParamsKey, StringComparison.Ordinal))
                ReadCustomParams(addressee, part.Replace(CustomParamsKey, ""));
        }
    }

    private static void ReadCustomParams(ISocialNetworkUser addressee, string json)
    {
        if (string.IsNullOrWhiteSpace(json) || json.Equals("null", StringComparison.OrdinalIgnoreCase))
            return;
        try
        {
            var entries = JsonNode.Parse(json) as JsonObject ?? throw new JsonException("It is no object.");
            addressee.CustomAppRequestParams.Add(
                entries.ToDictionary(entry => entry.Key, entry => entry.Value?.ToString() ?? ""));
        }
        catch (Exception error) when (error is JsonException or ArgumentException)
        {
            NLog.FatalError("Error parsing custom params from Facebook app request", error);
        }
    }
}
