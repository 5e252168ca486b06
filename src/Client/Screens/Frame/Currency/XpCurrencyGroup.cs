namespace Gloamcraft.Client;

/// <summary>The experience in the header. Flying experience is added to the player only when it arrives.</summary>
public sealed class XpCurrencyGroup : CurrencyGroup
{
    public override void EndFlyInAnimation(int amount)
    {
        base.EndFlyInAnimation(amount);
        UserModel.Instance.ReceiveExperience(amount);
    }

    /// <summary>Does nothing, because the bar shows the player's experience and not the value of this counter.</summary>
    public override void UpdateAmountOfCurrency()
    {
    }
}
