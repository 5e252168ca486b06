using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>Shows how much of a currency is missing, with its icon.</summary>
public class MissingCurrencyComponent : NGroup
{
    [Authored(Required = true)] private NComponent amountLabel = null!;
    [Authored(Required = true)] private NComponent currencySprite = null!;

    public void SetData(Price price)
    {
        amountLabel.Label!.Text = price.Amount.ToAmountString();
        currencySprite.Sprite!.SpriteName = price.Type.GetSpriteName();
    }
}
