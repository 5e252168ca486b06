using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>The badge of the live event. If the event lends a card to the player, the frame contains that card.</summary>
public sealed class LiveEventEmblem : NGroup
{
    [Authored(Required = true)] private CardRenderer card;
    [Authored(Required = true)] private NExternalImage badge;

    private static LiveEventModel Model => LiveEventModel.Instance;

    public void Refresh()
    {
        badge.ImageUrl = LiveEventUtil.GetEventBadgeUrl(Model.Key);
        card.Visible = Model.HasSpecialDeck && Model.SpecialCard != SpellType.Undefined;
        if (card.Visible)
            card.Data = SpellDefinition.TemporaryForLiveEvent(Model.SpecialCard);
    }
}
