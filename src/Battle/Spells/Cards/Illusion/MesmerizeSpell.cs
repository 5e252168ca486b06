namespace Gloamcraft.Battle;

/// <summary>The targets walk to the caster's wizard.</summary>
public partial class MesmerizeSpell : Spell<MesmerizeSpellSettings>
{
    public override CreepAction? TryGetAction(Creep creep) =>
        creep.CanMove && controller!.GetWizard(Owner) is { } wizard ? MoveTowardTargetAction.Create(creep, wizard) : null;
}

public partial class MesmerizeSpellSettings : SpellSettings<MesmerizeSpell>;
