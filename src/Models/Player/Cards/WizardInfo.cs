using Gloamcraft.Battle;
using Gloamcraft.Protocol;

namespace Gloamcraft.Models;

/// <summary>A wizard with its deck.</summary>
public class WizardInfo : BattleWizardInfo
{
    public WizardInfo(WizardType wizardType, IEnumerable<SpellDefinition>? deck = null)
    {
        WizardType = wizardType;
        CardsReadonly.AddRange(deck ?? []);
    }

    public WizardInfo(UserWizardInfo wizard) : base(wizard)
    {
    }

    /// <summary>Only the player's own wizards can be locked.</summary>
    public bool IsUnlocked { get; internal set; } = true;

    /// <summary>Replaces the cards but keeps the same list, so that everything with a reference to it sees the change.</summary>
    public void AddAllSpells(IEnumerable<SpellDefinition> deck)
    {
        List<SpellDefinition> cards = [.. deck];
        CardsReadonly.Clear();
        CardsReadonly.AddRange(cards);
    }
}
