using System.Collections.Specialized;
using System.Text.Json.Nodes;

namespace Gloamcraft.Server;

/// <summary>Raised before the general or the payment settings are sent. Features can add to them.</summary>
/// <param name="Form">What the client says about itself. None of it is verified.</param>
internal sealed record SettingsAsked(Transaction Transaction, bool IsPayment, NameValueCollection Form, JsonObject Document)
{
    public JsonNode Section(string name) => Document[name] ??= new JsonObject();
}
