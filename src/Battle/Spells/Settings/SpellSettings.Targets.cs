/*
 * Decides whether a creep is a valid target, and separately finds the message that explains a
 * refusal. ShouldCreepBeIncludedInTargets and WhatIsWrongWith share the private checks at the end,
 * so a new rule belongs in both; otherwise a creep can be refused without a reason. When several
 * checks fail, their order in WhatIsWrongWith decides which message the player sees.
 */
namespace Gloamcraft.Battle;

/// <summary>Checks which creeps a cast may target, and explains why others are not valid.</summary>
public abstract partial class SpellSettings
{
    /// <summary>
    /// CustomTargetCondition comes last, so overrides called from here see only active creeps that
    /// the mask permits.
    /// </summary>
    public bool ShouldCreepBeIncludedInTargets(Creep creep, CreepOwner caster, Spell? spell) =>
        creep.IsActive
        && !IsOutOfReach(creep, caster)
        && !AlreadyHasThis(creep, spell)
        && !CannotMoveAsNeeded(creep)
        && !LacksNearbyEnemy(creep, caster)
        && GetTargetMask(caster).IsSet(creep)
        && CustomTargetCondition(creep, caster, spell);

    /// <summary>Returns a message for the player, or null if the creep is a valid target.</summary>
    public string? WhatIsWrongWith(Creep? creep, CreepOwner caster, Spell? spell)
    {
        // Null can therefore also mean that there is no creep at all.
        if (creep == null)
            return null;
        var own = creep.Owner == caster;
        if (!creep.IsActive)
            return FailMessage.TargetPassedAway;
        if (creep is WizardCreep)
            return own ? FailMessage.CannotCastOnYourWizard : FailMessage.CannotCastOnEnemyWizard;
        if (creep is WizardDefenseTowerCreep)
            return own ? FailMessage.CannotCastOnYourTower : FailMessage.CannotCastOnEnemyTower;
        if (IsOutOfReach(creep, caster))
            return FailMessage.IsSpellImune;
        if (AlreadyHasThis(creep, spell))
            return FailMessage.AlreadyHaveSpell;
        if (CannotMoveAsNeeded(creep))
            return FailMessage.CannotCastOnStunnedUnit;
        if (LacksNearbyEnemy(creep, caster))
            return FailMessage.NeedsCloseEnemy;
        // Only the card's own rule can still object here, and CustomFailMessage returns null
        // unless overridden.
        if (GetTargetMask(caster).IsSet(creep))
            return CustomFailMessage(creep, caster, spell);
        return own ? FailMessage.CannotCastOnYourUnits : FailMessage.CannotCastOnEnemy;
    }

    /// <summary>
    /// The &amp;&amp; binds first: dispellEnemyBuffs lifts only the immunity test, and an
    /// untargetable creep stays out of reach.
    /// </summary>
    private bool IsOutOfReach(Creep creep, CreepOwner caster) =>
        creep.IsUntargetable || !dispellEnemyBuffs && creep.IsSpellImmuneForSide(caster);

    /// <summary>
    /// False for a card that is not a buff, even if the creep already has its spell.
    /// </summary>
    private bool AlreadyHasThis(Creep creep, Spell? spell) => isBuffSpell && creep.HasActiveSpell(SpellType, spell);

    private bool CannotMoveAsNeeded(Creep creep) => this is CannotCastOnStunnedUnits && !creep.CanMove;

    private bool LacksNearbyEnemy(Creep creep, CreepOwner caster) =>
        this is MustHaveNearbyEnemy needs && needs.GetNearbyEnemy(creep, caster) == null;
}
