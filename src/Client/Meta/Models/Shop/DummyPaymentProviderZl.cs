namespace Gloamcraft.Client;

/// <summary>Products that debug commands make up. They lend their prices to made-up deals, but nothing sells them.</summary>
public class DummyPaymentProviderZl : GenericSingleton<DummyPaymentProviderZl>
{
    public List<TokenOffer> TokenOffers { get; } = [];
}
