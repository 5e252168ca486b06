namespace Gloamcraft.Client;

/// <summary>The header's experience. What flies there counts for the player only when it lands.</summary>
public sealed class XpCurrencyGroup : CurrencyGroup
{
    public override void EndFlyInAnimation(int amount)
    {
        base.EndFlyInAnimation(amount);
        UserModel.Instance.AddExperienceOnClient(amount);
    }

    /// <summary>The bar follows the player, not the counter.</summary>
    public override void UpdateAmountOfCurrency()
    {
    }
}
