namespace Gloamcraft.Platform;

public sealed record StoreProduct(string Id, string Title, decimal Price, string Currency, string PriceText);

public sealed record StorePurchase(string ProductId, bool Succeeded, string Receipt, string Error);

/// <summary>Sells things for money.</summary>
public interface IStore
{
    /// <summary>0 when there is no billing.</summary>
    int BillingVersion { get; }

    /// <summary>A purchase ended, well or not.</summary>
    event Action<StorePurchase>? PurchaseEnded;

    void RequestProducts(IReadOnlyList<string> ids, Action<IReadOnlyList<StoreProduct>> answer);
    void Buy(string productId);
}

/// <summary>Invented prices, and purchases that cost nothing and give nothing.</summary>
internal sealed class DevelopmentStore : IStore
{
    public int BillingVersion => 0;

    public event Action<StorePurchase>? PurchaseEnded;

    public void RequestProducts(IReadOnlyList<string> ids, Action<IReadOnlyList<StoreProduct>> answer)
    {
        var products = new List<StoreProduct>();
        foreach (var id in ids)
        {
            var price = products.Count * 5 + 0.99m;
            products.Add(new StoreProduct(id, id, price, "EUR", FormattableString.Invariant($"€{price}")));
        }
        answer(products);
    }

    public void Buy(string productId) =>
        PurchaseEnded?.Invoke(new StorePurchase(productId, false, "", "There is no store on this machine."));
}
