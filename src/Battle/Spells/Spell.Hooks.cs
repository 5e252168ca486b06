namespace Gloamcraft.Battle;

/// <summary>What concrete spells fill in.</summary>
public partial class Spell
{
    /// <summary>Each tick of the preparation, for each target.</summary>
    protected virtual void ApplyPreparation(Creep creep)
    {
    }

    /// <summary>A card of either side was paid and played.</summary>
    public virtual void OnCardPlayed(CardInfo card)
    {
    }

    /// <summary>Each tick, for each target, after the record's statuses.</summary>
    protected virtual void OnModify(Creep creep)
    {
    }

    /// <summary>The action that this spell dictates to a creep, if any.</summary>
    public virtual CreepAction? TryGetAction(Creep creep) => null;

    /// <summary>The card that takes the place of the wizard's next draw, if any.</summary>
    public virtual CardInfo? NextCustomCard(WizardPlayer wizard) => null;

    public virtual int NumOfTimesCasted(WizardPlayer wizard) => wizard.NumOfTimesSpellCasted(SpellType);
}
