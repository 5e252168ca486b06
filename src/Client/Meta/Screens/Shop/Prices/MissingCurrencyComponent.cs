using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>An amount that the player lacks, with the icon of its currency.</summary>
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
