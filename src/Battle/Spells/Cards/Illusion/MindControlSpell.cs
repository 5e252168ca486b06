namespace Gloamcraft.Battle;

/// <summary>Its target fights for the caster as long as the spell lasts.</summary>
public partial class MindControlSpell : Spell
{
    protected override void OnFirstAct()
    {
        if (SingleTarget is { } target)
            controller!.SwitchSide(target, this);
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        if (SingleTarget is { } target && target.Owner == Owner)
            controller!.SwitchSide(target, this);
    }
}

public partial class MindControlSpellSettings : SpellSettings<MindControlSpell>;
