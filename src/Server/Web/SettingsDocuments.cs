using System.Text.Json.Nodes;

namespace Gloamcraft.Server;

/// <summary>Serves the settings documents, with the addresses of the other servers.</summary>
[StoredAs("SettingsDocuments")]
internal sealed class SettingsDocuments : Feature, IWebRoute
{
    public const string Path = "/settings";

    private const int GeneralStep = 1, PaymentStep = 2;

    public int MinimalVersion { get; private set; }
    public int MechanicsVersion { get; private set; }

    public override int Order => -100;

    public override void Start(Transaction transaction)
    {
        var versions = JsonNode.Parse(Server.Options.GeneralSettings)!["Versions"];
        MinimalVersion = (int?)versions?["Minimal"] ?? 0;
        MechanicsVersion = (int?)versions?["GameMechanicsVersion"] ?? 0;
    }

    public bool Serves(string path) => path == Path;

    public int StepOf(WebCall call) => call.Form["action"] == "2" ? PaymentStep : GeneralStep;

    public WebAnswer Answer(WebCall call)
    {
        var isPayment = StepOf(call) == PaymentStep;
        var document = isPayment ? JsonNode.Parse(Server.Options.PaymentSettings)!.AsObject() : General();
        Server.World.Transact(transaction => transaction.Raise(new SettingsAsked(transaction, isPayment, call.Form, document)));
        return WebAnswer.Json(document);
    }

    private JsonObject General()
    {
        var document = JsonNode.Parse(Server.Options.GeneralSettings)!.AsObject();
        var locations = document["Locations"] ??= new JsonObject();
        locations["OverseerAddress"] = Server.PublicAddress;
        locations["OverseerPort"] = Server.AccountPort;
        locations["AnalyticsServerAddress"] = Server.PublicAddress;
        locations["AnalyticsServerPort"] = Server.AnalyticsPort;
        if (Server.Options.AllowsCheats)
            (document["OptionalModules"] ??= new JsonObject())["EnableDebugMenu"] = true;
        return document;
    }
}
