namespace Gloamcraft.Protocol;

public static class TransactionUtil
{
    extension(CurrencyTransaction price)
    {
        /// <summary>An offer with a price in gold costs gold. All others cost gems.</summary>
        public CurrencyType ProperCurrency => price.softCurrency < 1 ? CurrencyType.Hard : CurrencyType.Soft;

        public int Value(CurrencyType type) => type switch
        {
            CurrencyType.Soft => price.softCurrency,
            CurrencyType.Hard => price.hardCurrency,
            _ => 0,
        };
    }
}
