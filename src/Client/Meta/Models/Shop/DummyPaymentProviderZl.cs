namespace Gloamcraft.Client;

/// <summary>Products that debug commands make up. They stay apart from the store's, and nothing sells them.</summary>
public class DummyPaymentProviderZl : GenericSingleton<DummyPaymentProviderZl>
{
    public List<TokenOffer> TokenOffers { get; } = [];
}
