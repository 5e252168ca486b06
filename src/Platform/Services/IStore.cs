using System.Linq;

namespace Gloamcraft.Platform;

public sealed record StoreProduct(string Id, decimal Price, string Currency, string PriceText);

/// <param name="Receipt">Another one for each purchase that succeeded.</param>
public sealed record StorePurchase(bool Succeeded, string Receipt = "");

/// <summary>Sells things for money. It answers on the main thread, at once or later.</summary>
public interface IStore
{
    /// <summary>0 when there is no billing.</summary>
    int BillingVersion { get; }

    /// <summary>Answers with those that it knows.</summary>
    void RequestProducts(IReadOnlyList<string> ids, Action<IReadOnlyList<StoreProduct>> answer);

    /// <summary>A purchase that the buyer has called off has not succeeded.</summary>
    void Buy(string productId, Action<StorePurchase> answer);
}

/// <summary>Takes no money and agrees to everything. Whether that gives anything is for the server to say.</summary>
internal sealed class PretendStore : IStore
{
    /// <summary>The code that stands for no currency.</summary>
    private const string NoCurrency = "XXX";

    public int BillingVersion => 3;

    public void RequestProducts(IReadOnlyList<string> ids, Action<IReadOnlyList<StoreProduct>> answer) =>
        answer([.. ids.Select(id => new StoreProduct(id, 0, NoCurrency, "0"))]);

    public void Buy(string productId, Action<StorePurchase> answer) =>
        answer(new StorePurchase(true, Guid.NewGuid().ToString("N")));
}
