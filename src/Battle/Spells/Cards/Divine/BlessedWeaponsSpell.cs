namespace Gloamcraft.Battle;

/// <summary>Strengthens the attacks of its target and of all units of the same type.</summary>
public partial class BlessedWeaponsSpell : Spell<BlessedWeaponsSpellSettings>
{
    protected override void OnFirstAct()
    {
        base.OnFirstAct();
        if (Parent is BlessedWeaponsSpell || SingleTarget is not { } target)
            return;
        var creeps = controller!.AllCreeps;
        for (var i = 0; i < creeps.Count; i++)
        {
            if (creeps[i] != target && creeps[i].Type == target.Type)
                creeps[i].PutASpellOnMe(SpellType, LevelInfo, Owner, this);
        }
    }

    protected override void OnModify(Creep creep)
    {
        base.OnModify(creep);
        creep.ModifyAttackDamage(StatModifier.AbsoluteIncrease(Settings.AttackIncrease));
    }
}

public partial class BlessedWeaponsSpellSettings : SpellSettings<BlessedWeaponsSpell>;
