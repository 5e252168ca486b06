using System.Linq;
using Gloamcraft.Battle;

namespace Gloamcraft.Game.Tests;

/// <summary>Actions for cards, wizards and decks.</summary>
internal sealed class CollectionDrift : DriftArea
{
    private static CardModel Cards => CardModel.Instance;
    private static WizardModel Wizards => WizardModel.Instance;

    [DriftAction(6)]
    public bool Upgrade()
    {
        if (OneOf(Cards.UnlockedCards.Where(card => card.IsReadyToUpgrade)) is not { } card)
            return false;
        var gold = new Price(CurrencyType.Soft, card.GoldUpgradeCost);
        var price = gold.Amount > 0 && Random.Next(5) == 0 ? Models.Game.Settings.EconomySettings!.GoldToGems(gold) : gold;
        if (!price.CanAfford())
            return false;
        Run.Await<CardEvent>(Cards, CardModel.CardUpgraded,
            () => Cards.UpgradeCard(card.SpellType, price, UserModel.Instance.AddExperienceOnClient));
        Wizards.EnsureWizardsAreUnlocked();
        return true;
    }

    [DriftAction]
    public bool LookAtCard()
    {
        Cards.MarkCardAsViewed(OneOf(Cards.UnlockedCards.OrderByDescending(card => card.IsNew).Take(3))!.SpellType);
        return true;
    }

    [DriftAction(3)]
    public bool EditDeck()
    {
        var editor = DeckEditingModel.Instance;
        editor.LoadDeck(OneOf(Wizards.Wizards.Where(wizard => wizard.IsUnlocked))!.WizardType);
        var isSwapped = editor.AddCard(OneOf(Cards.UnlockedCards), Random.Next(editor.DeckSlots));
        editor.SaveChanges(setActiveDeck: Random.Next(2) == 0);
        return isSwapped;
    }
}
