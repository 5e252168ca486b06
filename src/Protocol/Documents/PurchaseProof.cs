namespace Gloamcraft.Protocol;

/// <summary>What is posted to the payment settings' verification address when a store has sold something.</summary>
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
