using System.Globalization;
using System.Linq;
using System.Net;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>
/// Grants the store's products without payment. Nothing proves a purchase, so products are listed and granted only if the
/// operator allows it.
/// </summary>
[StoredAs("PretendPurchases")]
internal sealed class PretendPurchases : Feature, IWebRoute, IListener<SettingsAsked>
{
    public const int Step = 3;

    private const string Path = "/billing";

    private byte[] secret;

    private JsonArray? Products => ProductsIn(JsonNode.Parse(Server.Options.PaymentSettings)!);

    public override string[] Migrations =>
    [
        """
        CREATE TABLE purchases (
            player INTEGER NOT NULL REFERENCES players(id) ON DELETE CASCADE, number TEXT NOT NULL, product TEXT NOT NULL,
            time INTEGER NOT NULL, PRIMARY KEY (player, number)) WITHOUT ROWID;
        """,
    ];

    public override void Start(Transaction transaction) => secret = transaction.Database.Secret("payments");

    /// <summary>An id that identifies the player to the store. It is signed, so nobody can forge another player's.</summary>
    public string PaymentIdOf(long player)
    {
        var id = player.ToString(CultureInfo.InvariantCulture);
        return $"{id}-{Convert.ToHexString(HMACSHA256.HashData(secret, Encoding.ASCII.GetBytes(id)))}";
    }

    public void Handle(SettingsAsked asked)
    {
        if (!asked.IsPayment)
            return;
        if (Server.Options.AllowsPretendPurchases)
            asked.Section("Payments")["BillingVerification"] = Server.WebRoot + Path;
        else
            ProductsIn(asked.Document)?.Clear();
    }

    public bool Serves(string path) => path == Path;

    /// <summary>Requests that only ask for waiting times have no step.</summary>
    public int StepOf(WebCall call) => Read(call)?.productId == null ? 0 : Step;

    public WebAnswer Answer(WebCall call)
    {
        if (Read(call) is not { paymentId: not null } proof
            || proof.productId != null && proof.purchaseNumber is not { Length: > 0 and <= Limits.CharactersOfPurchase })
        {
            return WebAnswer.Empty(HttpStatusCode.BadRequest);
        }
        var waits = new JsonObject();
        var isGranted = Server.Options.AllowsPretendPurchases && Server.World.Transact(transaction =>
        {
            var player = PayerOf(proof.paymentId, transaction);
            if (player == null || proof.productId != null && !Credit(player, proof))
                transaction.Refuse();
            // Refusals include the waiting times too, because clients take every product without one for available.
            if (player != null)
                waits = WaitsOf(player);
            return !transaction.IsRefused;
        });
        return WebAnswer.Json(waits, isGranted ? HttpStatusCode.OK : HttpStatusCode.Forbidden);
    }

    /// <summary>
    /// Grants a pack once in a certain number of days. Unlimited free gems would make everything else in the game worthless.
    /// </summary>
    private static bool Take(Player player, JsonNode product)
    {
        if (DueDay(player, product) > player.Now / UnixTime.Day)
            return false;
        player.Record<GrantedGemPacks>().Days[(string)product["ProductId"]!] = player.Now / UnixTime.Day;
        return true;
    }

    private static long DueDay(Player player, JsonNode product) =>
        player.Record<GrantedGemPacks>().Days.TryGetValue((string)product["ProductId"]!, out var last)
            ? last + ((int?)product["DaysBetween"] ?? 1)
            : 0;

    /// <summary>Returns in how many seconds each pack is available again, for those that were granted lately.</summary>
    private JsonObject WaitsOf(Player player) => new(
        from product in Products ?? []
        let wait = DueDay(player, product!) * UnixTime.Day - player.Now
        where wait > 0
        select KeyValuePair.Create<string, JsonNode?>((string)product!["ProductId"]!, wait / UnixTime.Second + 1));

    private static JsonArray? ProductsIn(JsonNode document) => document["Payments"]?["GooglePayment"]?["OffersV3"] as JsonArray;

    private static PurchaseProof? Read(WebCall call)
    {
        try
        {
            return JsonText.Read<PurchaseProof>(Encoding.UTF8.GetString(call.Body));
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private Player? PayerOf(string paymentId, Transaction transaction) =>
        long.TryParse(paymentId.Split('-')[0], NumberStyles.None, CultureInfo.InvariantCulture, out var id)
        && CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(PaymentIdOf(id)), Encoding.UTF8.GetBytes(paymentId))
            ? transaction.Find(id)
            : null;

    /// <summary>Grants a product. If the same purchase is sent again, it succeeds but grants nothing.</summary>
    private bool Credit(Player player, PurchaseProof proof)
    {
        var product = Products?.FirstOrDefault(one => (string?)one?["ProductId"] == proof.productId);
        if (product == null)
            return false;
        var added = player.Transaction.Database.Execute(
            "INSERT OR IGNORE INTO purchases VALUES ($player, $number, $product, $now)",
            ("player", player.Id), ("number", proof.purchaseNumber!), ("product", proof.productId!), ("now", player.Now));
        if (added == 0)
            return true;
        if (proof.dealId == 0)
            return Take(player, product) && player.Grant(Rewards.Gems((int?)product["Amount"] ?? 0)).Count > 0;
        if (Deals.Find(player, proof.dealId) is not { ClientConfig: { Price.IsForRealMoney: true } sold } deal
            || sold.ProductId != proof.productId)
        {
            return false;
        }
        Deals.Deliver(player, deal);
        return true;
    }

    /// <summary>The day on which each pack was last granted.</summary>
    [StoredAs("PretendPurchases.GemsTaken")]
    private sealed class GrantedGemPacks
    {
        [JsonPropertyName("Days")] public Dictionary<string, long> Days = [];
    }
}
