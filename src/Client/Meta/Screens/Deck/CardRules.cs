using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>A card that a player can own has its picture.</summary>
public static class CardRules
{
    public static void Check(object value, Action<object, string> report)
    {
        if (value is not SpellSettings { AvailableToUser: true } card)
            return;
        card.SpellType = ViewRules.TypeOf(card);
        if (!NResources.IsValid(CardResources.SpellFolder + card.SpriteName))
            report(card, $"A player can own the card, but there is no picture '{CardResources.SpellFolder}{card.SpriteName}'.");
    }
}
