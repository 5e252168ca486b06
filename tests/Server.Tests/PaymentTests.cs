using Gloamcraft.Protocol;

namespace Gloamcraft.Server.Tests;

public sealed class PaymentTests : IDisposable
{
    private readonly TestWorld world = new();

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData(-1, 0, 0)]
    [InlineData(0, -1, 0)]
    [InlineData(0, 0, -1)]
    public void Negative_prices_are_refused(int gold, int gems, int items)
    {
        var ada = world.Join("Ada");
        var before = ada.Wallet;
        var price = new CurrencyTransaction { softCurrency = gold, hardCurrency = gems };
        price.upgradeCurrencies.Add(new UpgradeCurrency { amount = items });
        Assert.False(ada.Read(player => player.Pay(price)));
        Assert.Equal(new Serializer().Serialize(before), new Serializer().Serialize(ada.Wallet));
    }
}
