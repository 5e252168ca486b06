namespace Gloamcraft.Client;

/// <summary>What a card costs now: green when that is less than usual, red when it is more.</summary>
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
