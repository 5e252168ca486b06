namespace Gloamcraft.Battle;

/// <summary>The target fights for the caster for the duration of the spell.</summary>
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
