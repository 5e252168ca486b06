using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>Gives the player any cards.</summary>
public static class InventoryModel
{
    public static void UnlockSpellCheat(SpellType spellType, int count, bool autoLevelUp) =>
        UnlockSpells([new UserCardInfo { spellType = (int)spellType, count = count }], autoLevelUp);

    public static void UnlockSpells(List<UserCardInfo> cards, bool autoLevelUp)
    {
        var request = new GiveMeSpellRequest { autoLevelUp = autoLevelUp };
        request.cardsToGive.AddRange(cards);
        Handlers.GiveMeSpell.Ask(request, _ =>
                cards.ForEach(card => Add((SpellType)card.spellType, card.count, autoLevelUp)));
    }

    private static void Add(SpellType card, int copies, bool autoLevelUp)
    {
        var collection = CardModel.Instance;
        collection.AddCardOnClient(card, copies, isNew: true);
        while (autoLevelUp && collection.GetSpellDefintion(card) is { HaveEnoughCards: true })
            collection.UpgradeCardOnClient(card);
    }
}
