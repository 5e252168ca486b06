using System.Collections.Specialized;
using System.Globalization;
using System.Linq;
using System.Text.Json.Nodes;

namespace Gloamcraft.Server;

/// <summary>
/// What a member can read about others, in the format of the big social networks: the path names a person or a list, and the
/// query names the fields. Members who are not friends are treated as if they did not exist.
/// </summary>
internal sealed class CircleGraph(Circle circle, CircleMember asker, NameValueCollection query)
{
    private readonly string[] fields = (query["fields"] ?? "id,name").Split(',');

    /// <summary>Returns null if the path leads to nothing.</summary>
    public JsonObject? Find(string path) => path switch
    {
        "" => new JsonObject((query["ids"] ?? "").Split(',').Distinct().Take(Limits.PlayersOfRequest).Select(Known)
            .OfType<CircleMember>().Select(member => KeyValuePair.Create(member.Id, (JsonNode?)Describe(member)))),
        "me" => Describe(asker),
        "me/permissions" => List(Permission("user_friends", true), Permission("public_profile", true),
            Permission("email", false)),
        "me/friends" => List([.. Friends()]),
        // Everybody in a circle plays already, so nobody can be invited.
        "me/invitable_friends" => List(),
        _ => Known(path) is { } member ? Describe(member) : null,
    };

    private static JsonObject List(params JsonObject[] entries) => new() { ["data"] = new JsonArray([.. entries]) };

    private static JsonObject Permission(string name, bool isGranted) =>
        new() { ["permission"] = name, ["status"] = isGranted ? "granted" : "declined" };

    private IEnumerable<JsonObject> Friends()
    {
        if (!circle.Server.Options.HasCircles)
            return [];
        var friends = circle.Members.FriendsOf(asker).Select(Describe);
        return int.TryParse(query["limit"], NumberStyles.None, CultureInfo.InvariantCulture, out var limit)
            ? friends.Take(limit)
            : friends;
    }

    private CircleMember? Known(string id) =>
        id == asker.Id ? asker : circle.Members.Find(id) is { } member && member.IsFriendOf(asker) ? member : null;

    /// <summary>Unknown fields are left out. Only the member himself gets the proof.</summary>
    private JsonObject Describe(CircleMember member)
    {
        var person = new JsonObject();
        foreach (var field in fields)
        {
            var value = field switch
            {
                "id" => member.Id,
                "name" or "first_name" => member.Name,
                "third_party_id" when member.Id == asker.Id => member.Proof,
                _ => null,
            };
            if (value != null)
                person[field] = value;
        }
        return person;
    }
}
