using System.Collections.Specialized;
using System.Text.Json.Nodes;

namespace Gloamcraft.Server;

/// <summary>The general or the payment document is about to leave: features write their share into it.</summary>
/// <param name="Form">What the client says of itself, none of it proven.</param>
internal sealed record SettingsAsked(Transaction Transaction, bool IsPayment, NameValueCollection Form, JsonObject Document)
{
    public JsonNode Section(string name) => Document[name] ??= new JsonObject();
}
