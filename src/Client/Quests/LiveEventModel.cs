using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>Live events.</summary>
[Shell]
public partial class LiveEventModel : BaseWizardModel<LiveEventModel>
{
    /// <summary>The card that the deck of a card event must hold.</summary>
    [Shell] public SpellType SpecialCard => SpellType.Undefined;

    [Shell] public List<SpellDefinition?> GetDeck() => [];

    [Shell]
    public void SaveLiveEventDeck(List<SpellDefinition> spells)
    {
    }

    [Shell]
    public void SaveIncompleteLiveEventDeck(List<SpellDefinition?> spells)
    {
    }

    [Shell] public bool IsActive => false;
    [Shell] public bool NeedsToClaimReward => false;
}
