/*
 * Speeds up allies in its lane in PrepareForAction, and moves allies from other lanes into it in
 * its special action. WouldAffect covers both: a unit elsewhere would be moved, and one already
 * here would be faster unless it is another Orvessa.
 */
namespace Gloamcraft.Battle;

/// <summary>Increases the speed of the units in its lane. On arrival she calls all units of her side into it.</summary>
public partial class OrvessaCreep : Minion
{
    public override bool WouldAffect(Creep creep, CreepOwner owner, Lane lane) =>
        creep.Owner == owner && (creep.Lane != lane || creep.Type != UnitType.Orvessa);

    public override void PrepareForAction()
    {
        base.PrepareForAction();
        // The bonus comes from the spell, so a unit created in another way gives none.
        if (ParentSpell is not SpawnUnitOrvessaSpell spell)
            return;
        var increase = spell.WalksSpeedAbsoluteIncrease * SettingsProvider.DefaultProvider.GeneralBattleSettings!.SpeedMultiplier;
        var creeps = Lane!.GetAllCreeps(Owner);
        for (var i = 0; i < creeps.Count; i++)
        {
            if (creeps[i].Type != UnitType.Orvessa && creeps[i] is not WizardCreep)
                creeps[i].ModifyWalkSpeed(StatModifier.AbsoluteIncrease(increase));
        }
    }

    protected override void OnSpecialAction()
    {
        // The mask contains neither wizards nor buildings, so these stay in their lanes.
        foreach (var creep in controller!.GetAllCreepsFor(CreepOwnerUtil.ToMask(Owner, false)))
        {
            if (creep.Lane == Lane)
                continue;
            // Only the lane changes; the unit keeps its x position.
            creep.Position.Lane = Lane;
            EventHappened(ViewEventType.SpecialMove, creep);
        }
    }
}
