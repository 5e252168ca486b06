using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Client;

/// <summary>One card, large, with its stats and what can be done with it.</summary>
[Shell]
public class CardInfoPopup : Popup
{
    public static CardInfoPopup ShowUpgrade(SpellDefinition card, NComponent origin) => null!;

    public static CardInfoPopup ShowJustLooking(SpellDefinition card, NComponent origin) => null!;

    public static CardInfoPopup ShowBuy(SpellDefinition card, SpellOfferInfo offer, NComponent origin) => null!;

    public static CardInfoPopup ShowTemporaryCard(SpellDefinition card, NComponent origin) => null!;
}
