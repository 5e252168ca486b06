using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>Lets the player select the card to request from the guild.</summary>
public sealed class CardDonationChoosePopup : Popup
{
    public const string PopupPath = "UIPrefabs/Guilds/CardDonationChoosePopup";

    [Authored(Required = true)] private NGroup confirmButton;
    [Authored(Required = true)] private NScrollableList cardsList;

    public static CardDonationChoosePopup Show() => new MenuScope().Backdrop(fadesAway: true).HideHeader()
        .Open<CardDonationChoosePopup>(PopupPath, static popup => popup.Fill());

    public override void PerformDefaultAction()
    {
    }

    protected override void Subscribe()
    {
        base.Subscribe();
        this.EndWithMembership();
        this.OnButton(confirmButton, "UI_GUILD_CARD_REQUEST_CONFIRM", Confirm);
        SafeSubscribe(cardsList, NBaseList.SelectionChanged, () =>
        {
            confirmButton.Enabled = true;
            AudioSystem.PostEvent("UI_GUILD_CARD_REQUEST_CARD_SELECTED");
        });
    }

    private void Fill()
    {
        cardsList.DataProvider = CardData.Instance.AllSpells
            .Select(CardModel.Instance.GetSpellDefintion).OfType<SpellDefinition>()
            .Where(card => card.SpellSettings!.Rarity is CardRarity.Common or CardRarity.Rare)
            .OrderBy(card => card.SpellSettings!.Rarity).ThenBy(card => card.SpellType).ToList();
        confirmButton.Enabled = false;
    }

    private void Confirm()
    {
        if (cardsList.SelectedItem is not SpellDefinition card)
            return;
        confirmButton.Enabled = false;
        GuildsModel.Instance.RequestCardDonation(card.SpellType);
        Close(forceClose: true);
    }
}
