namespace Gloamcraft.Models.Tests;

public class ResourceTests
{
    [Fact]
    public void Reserved_amount_cannot_be_spent_again()
    {
        var gems = new WizardingResource(CurrencyType.Hard) { Amount = 100 };
        gems.Reserve(60);
        Assert.Equal((true, false), (gems.CanAfford(40), gems.CanAfford(41)));
        gems.RemoveFromReservation(60);
        Assert.True(gems.CanAfford(100));
    }
}
