namespace Gloamcraft.Battle;

/// <summary>The methods that individual spells override.</summary>
public partial class Spell
{
    /// <summary>Called for each target in every tick of the preparation.</summary>
    protected virtual void ApplyPreparation(Creep creep)
    {
    }

    /// <summary>Called when a card of either side has been paid and played.</summary>
    public virtual void OnCardPlayed(CardInfo card)
    {
    }

    /// <summary>Called for each target in every tick, after the statuses from the settings.</summary>
    protected virtual void OnModify(Creep creep)
    {
    }

    /// <summary>Returns the action that this spell forces on a creep, or null.</summary>
    public virtual CreepAction? TryGetAction(Creep creep) => null;

    /// <summary>Returns the card that replaces the wizard's next drawn card, or null.</summary>
    public virtual CardInfo? NextCustomCard(WizardPlayer wizard) => null;

    public virtual int NumOfTimesCasted(WizardPlayer wizard) => wizard.NumOfTimesSpellCasted(SpellType);
}
