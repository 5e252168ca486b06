using System.Linq;

namespace Gloamcraft.Platform;

public sealed record StoreProduct(string Id, decimal Price, string Currency, string PriceText);

/// <param name="Receipt">A unique text for each successful purchase.</param>
public sealed record StorePurchase(bool Succeeded, string Receipt = "");

/// <summary>Sells products for money. Callbacks run on the main thread, either immediately or later.</summary>
public interface IStore
{
    /// <summary>0 when the store doesn't support purchases.</summary>
    int BillingVersion { get; }

    /// <summary>The callback gets the products that the store knows.</summary>
    void RequestProducts(IReadOnlyList<string> ids, Action<IReadOnlyList<StoreProduct>> answer);

    /// <summary>A purchase that the player has cancelled is reported as not successful.</summary>
    void Buy(string productId, Action<StorePurchase> answer);
}

/// <summary>
/// A store that takes no money and accepts every purchase. The server decides whether the player gets anything for it.
/// </summary>
internal sealed class PretendStore : IStore
{
    /// <summary>The ISO code for no currency.</summary>
    private const string NoCurrency = "XXX";

    public int BillingVersion => 3;

    public void RequestProducts(IReadOnlyList<string> ids, Action<IReadOnlyList<StoreProduct>> answer) =>
        answer([.. ids.Select(id => new StoreProduct(id, 0, NoCurrency, "0"))]);

    public void Buy(string productId, Action<StorePurchase> answer) =>
        answer(new StorePurchase(true, Guid.NewGuid().ToString("N")));
}
