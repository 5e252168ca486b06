using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

/// <summary>Grants copies of any cards that have a record.</summary>
internal sealed class GrantCards() : PlayerOperation<GiveMeSpellRequest, GiveMeSpellResponse>(Handlers.GiveMeSpell)
{
    public override bool IsCheat => true;

    /// <summary>Upgrades the card as often as its copies allow. This costs no gold or items and gives no experience.</summary>
    public static void LevelUp(UserCardInfo stored)
    {
        var card = new SpellDefinition(stored);
        while (card.HaveEnoughCards)
            card.LevelUp();
        stored.level = card.Level;
        stored.subLevel = card.SubLevel;
        stored.count = card.Count;
    }

    protected override GiveMeSpellResponse? Answer(GiveMeSpellRequest request, Player player, Transaction transaction)
    {
        foreach (var asked in request.cardsToGive)
        {
            if (asked.count < 0 || !SpellTypeUtil.ExistsInEnum(asked.spellType)
                || SpellTypeUtil.SpellSettings((SpellType)asked.spellType) == null)
            {
                return null;
            }
            var card = player.Card(asked.spellType) ?? player.Unlock(asked.spellType);
            player.Grant(Rewards.Cards((SpellType)asked.spellType, asked.count));
            if (request.autoLevelUp)
                LevelUp(card);
        }
        return new GiveMeSpellResponse();
    }
}
