namespace Gloamcraft.Protocol;

/// <summary>
/// What is posted to the payment settings' verification address when a store has sold something. Without a product it only asks.
/// The answer names the products that the player must wait for, and the seconds.
/// </summary>
public class PurchaseProof
{
    /// <summary>Names the player, who got it at login.</summary>
    public string? paymentId;
    public string? productId;

    /// <summary>The store's, another for each purchase. Who gets no answer posts it again, and is credited once.</summary>
    public string? purchaseNumber;

    /// <summary>0 for a pack of gems.</summary>
    public long dealId;
}
