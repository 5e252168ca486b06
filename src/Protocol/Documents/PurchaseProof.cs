using System.Text.Json.Serialization;

namespace Gloamcraft.Protocol;

/// <summary>
/// Is posted to the verification address of the payment settings after a purchase in a store. Without a product, it only requests
/// the waiting times. The response contains the products that can't be bought yet, with the remaining seconds.
/// </summary>
public class PurchaseProof
{
    /// <summary>Identifies the player. The client has received it at the login.</summary>
    [JsonPropertyName("paymentId")] public string? paymentId;
    [JsonPropertyName("productId")] public string? productId;

    /// <summary>
    /// A unique number that the store assigns to each purchase. If no response comes, the same purchase can be posted again and
    /// is credited only once.
    /// </summary>
    [JsonPropertyName("purchaseNumber")] public string? purchaseNumber;

    /// <summary>0 for a pack of gems.</summary>
    [JsonPropertyName("dealId")] public long dealId;
}
