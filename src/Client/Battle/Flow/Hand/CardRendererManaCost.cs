namespace Gloamcraft.Client;

/// <summary>Shows the current cost of a card: green if it is lower than usual, red if it is higher.</summary>
public class CardRendererManaCost : BaseCardRenderer
{
    protected override void DataChanged()
    {
        base.DataChanged();
        Visible = Card != null;
        if (Card is not { DisplayedManaCost: var cost, OriginalManaCost: var usual })
            return;
        var numbers =
            cost < usual ? NumberedSprites.CheaperMana : cost > usual ? NumberedSprites.DearerMana : NumberedSprites.Mana;
        Sprite?.SpriteName = numbers[cost];
    }
}
