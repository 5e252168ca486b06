/*
 * Chooses the class sprite by the type of the data. An upgrade item sets only the sprite and is
 * shown at once, while a card also colours the outline and label and may stay hidden until it is
 * found. Other data leaves the widgets as they are.
 */
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>Shows the upgrade class of a card or of an upgrade item.</summary>
public class CardClassRenderer : BaseCardRenderer
{
    [Authored(Required = true)] public NComponent ClassSprite;
    [Authored] public NComponent? ClassSpriteOutline;
    [Authored] public NComponent? ClassLabel;
    [Authored] public bool IgnoreCardAlreadyFound = true;

    protected override void DataChanged()
    {
        base.DataChanged();
        if (Data is UpgradeCurrency item)
        {
            ClassSprite.Sprite!.SpriteName = SpellUpgradeUtil.GetSpriteName(item.upgradeClass);
            Visible = true;
        }
        else if (SpellDefinition != null)
        {
            ShowClassOfCard(Settings!.UpgradeClass);
        }
    }

    private void ShowClassOfCard(UpgradeCurrencyClass upgradeClass)
    {
        ClassSprite.Sprite!.SpriteName = SpellUpgradeUtil.GetSpriteName(upgradeClass);
        Visible = IgnoreCardAlreadyFound || CardAlreadyFound;
        var color = SpellUpgradeUtil.GetColor(upgradeClass);
        // Only the colour comes from the class; the outline keeps the alpha it already has.
        if (ClassSpriteOutline?.Widget is { } outline)
            outline.ColorOver = color.WithAlpha(((Color)outline.ColorOver).a);
        ClassLabel?.Widget!.SetColorAndPreserveAlpha(color);
    }
}
