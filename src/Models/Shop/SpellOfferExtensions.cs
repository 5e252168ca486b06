using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

public static class SpellOfferExtensions
{
    public static CurrencyType GetProperCurrencyType(this SpellOfferInfo offer) => offer.prices!.ProperCurrency;

    public static int Cost(this SpellOfferInfo offer) => offer.prices!.Value(offer.prices!.ProperCurrency);
}
