/*
 * Stuns each creep passed to OnModify and makes it immune to spell and physical damage, while
 * every act invalidates the target list.
 */
namespace Gloamcraft.Battle;

/// <summary>The targets can neither act nor take damage.</summary>
public partial class StasisSpell : Spell
{
    protected override void OnEveryAct(NFloat dT) => InvalidateTargets();

    protected override void OnModify(Creep creep)
    {
        base.OnModify(creep);
        creep.ApplyStun();
        creep.ApplySpellDamageImmunity();
        creep.ApplyPhysicalDamageImmunity();
    }
}

public partial class StasisSpellSettings : SpellSettings<StasisSpell>;
