using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>
/// The button on a card in the deck editor. It offers an upgrade if one is possible, and otherwise information.
/// </summary>
public class CardRendererInfoButton : BaseCardRenderer
{
    [Authored(Required = true)] private ButtonZl button;

    /// <summary>Null, so that clicks on the button do not bubble up to the card.</summary>
    public override IEventDispatcher? ParentEventDispatcher => null;

    public void UpdateData(SpellDefinition card)
    {
        var upgradeKey = UpgradeKey(card);
        if (upgradeKey == null)
            button.SetBlue(true);
        else
            button.SetYellow(true);
        MainLabel!.Label!.Text = NLocalization.Get(upgradeKey ?? "editdeck_card_button_info");
    }

    private static string? UpgradeKey(SpellDefinition card)
    {
        if (card.IsTemporaryForLiveEvent || card.IsMaxedOut || !CardModel.Instance.IsCardAlreadyFound(card.SpellType))
            return null;
        if (card.NextUpgradeInfo.IsUpgrade)
            return card.HaveEnoughCards ? "upgrade_button_big_upgrade" : null;
        return card.HaveEnoughUpgradeItems ? "upgrade_button_mini_upgrade" : null;
    }
}
