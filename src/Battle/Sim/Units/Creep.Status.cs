/*
 * Holds the effects that spells place on a unit and casts spells onto it. ResetModifiers clears
 * the flags, the Apply methods set them again, and the code for movement, targeting and damage
 * reads the result, so an effect that is not applied again ends with the next reset. PutASpellOnMe
 * casts a new spell through the controller or falls back to the active one. The pending special
 * move is separate: ResetModifiers does not touch it, and ExecuteSpawnAction uses it up.
 */
namespace Gloamcraft.Battle;

/// <summary>
/// The effects of spells on a unit. The flags are valid for one tick: they are cleared before the spells are applied again.
/// </summary>
public abstract partial class Creep
{
    public bool IsStunned => isStunned;
    public bool IsInvisible => isInvisible;
    public bool IsInvisibleForMinions => isInvisibleForMinions;
    public bool IsUntargetable => spellUntargetable;
    public SpellAnimationType CreepSpellAction => creepSpellAnimationActionType;
    public bool CanMove => !isStunned && !IsRooted;
    public bool CannotCharge => cannotCharge || isStunned;
    public bool DoNotSpawnSkeletons => settings is { IsUndead: true } || IsBuilding || IsWizardly;

    /// <summary>
    /// Skeleton swordsmen count as common even if they have a parent spell, as does a unit without
    /// one.
    /// </summary>
    public CardRarity Rarity =>
        Type != UnitType.SkeletonSwordsman && ParentSpell is { } spell ? spell.Rarity : CardRarity.Common;

    public void ApplyStun() => isStunned = true;

    public void ApplyRoot()
    {
        ApplyIgnoreCollision();
        isRooted = true;
    }

    public void ApplyIgnoreCollision()
    {
        // Only the default mode is changed, so a static unit stays static.
        if (collisionMode == CollisionMode.Default)
            collisionMode = CollisionMode.TempStatic;
    }

    public void ApplyInvisibility() => isInvisible = true;

    public void ApplyInvisibilityForMinions() => isInvisibleForMinions = true;

    public void ApplySpellDamageImmunity() => spellDamageImmune = true;

    public void ApplyPhysicalDamageImmunity() => physicalDamageImune = true;

    public void ApplySpellUntargetability() => spellUntargetable = true;

    public void ApplyCrowdControlImmunity() => crowdControlImmune = true;

    public void ApplyChargeInterrupt() => cannotCharge = true;

    public void ApplyCanSeeInvisibleMinions() => CanSeeInvisibleMinions = true;

    /// <summary>
    /// A name makes even a melee unit fire projectiles until the next reset, because ProjectileName
    /// prefers the replacement; null leaves the unit's own projectile.
    /// </summary>
    public void ApplyReplacementProjectile(string? name) => replacementProjectileName = name;

    public void ApplySpellAnimation(SpellAnimationType type) => creepSpellAnimationActionType = type;

    /// <summary>
    /// All three immunities are needed together, and the unit's own side is not affected by them.
    /// </summary>
    public bool IsSpellImmuneForSide(CreepOwner owner) =>
        spellDamageImmune && spellUntargetable && crowdControlImmune && owner != Owner;

    public bool IsCrowdControlImmuneForSide(CreepOwner owner) => crowdControlImmune && owner != Owner;

    /// <summary>Applies a spell to this unit for the duration in its settings.</summary>
    public Spell? PutASpellOnMe(SpellType spellType, LevelInfo level, CreepOwner owner, BaseBattleObject? parent)
    {
        var record = SettingsProvider.DefaultProvider.SpellSettingFor(spellType, level);
        return record == null ? null : PutASpellOnMe(spellType, level, owner, record.DurationSettings!.Duration, parent);
    }

    /// <summary>If the unit refuses the spell because it already has it, the duration of the active one is renewed.</summary>
    public Spell? PutASpellOnMe(SpellType spellType, LevelInfo level, CreepOwner owner, NFloat duration, BaseBattleObject? caster)
    {
        var record = SpellTypeUtil.SpellSettings(spellType, level);
        if (record == null)
            return null;
        if (record.ShouldCreepBeIncludedInTargets(this, owner, null))
        {
            var cast = controller!.CastSpell(spellType, level, Position, owner, caster, new List<Creep> { this });
            if (cast != null)
                cast.Duration = duration;
            return cast;
        }
        // The unit can also be refused as a target for another reason; then there may be no active
        // spell to renew, and the result is null.
        var active = GetSpell(spellType, owner);
        if (active == null)
            return null;
        controller!.BattleTracker.SpellApplied(active, this, caster);
        // Compares with the time left, so a shorter spell does not cut the active one: with a
        // duration of 5 and an age of 3, a new duration of 2 renews it and 1 does not.
        if (duration >= active.Duration - active.TimeSinceInitialization)
        {
            active.RefreshDuration();
            active.Duration = duration;
        }
        return active;
    }

    public bool PutASpellOnMe(Spell spell) => controller!.CastSpell(spell, Position, spell.Owner, new List<Creep> { this });

    /// <summary>Copies the health and age of another unit.</summary>
    public void CloneParamsFrom(Creep other)
    {
        // The share is copied, not the amount: 100 of 200 health becomes 50 if this unit's maximum
        // is 100.
        CurrentHealthPercent = other.CurrentHealthPercent;
        TimeSinceInitialization = other.TimeSinceInitialization;
    }

    /// <summary>Performs the unit's special move if it is still pending.</summary>
    public void ExecuteSpawnAction()
    {
        if (!CanExecuteSpawnAction)
            return;
        // Cleared so that the move happens once, although SpawnCreepAction calls this method in
        // every tick after its wait while it stays current.
        CanExecuteSpawnAction = false;
        EventHappened(ViewEventType.SpecialMove, null);
        OnSpecialAction();
    }

    public override void ResetModifiers()
    {
        base.ResetModifiers();
        isStunned = isRooted = false;
        // Assigning the mode anew also removes the TempStatic that a root or translation left from
        // the last tick.
        collisionMode = IsBuilding || IsWizardly || this is IObstacle
            || SettingsProvider.DefaultProvider.GeneralBattleSettings!.DisableCreepCollisions
                ? CollisionMode.Static
                : CollisionMode.Default;
        isInvisible = isInvisibleForMinions = false;
        replacementProjectileName = null;
        creepSpellAnimationActionType = SpellAnimationType.None;
        delayDeath = false;
        InterruptSpellSource = null;
        CanSeeInvisibleMinions = cannotCharge = false;
        spellUntargetable = spellDamageImmune = physicalDamageImune = crowdControlImmune = false;
    }

    public override void OnCollidedWithObstacle(PhysicalBattleObject obstacle)
    {
        base.OnCollidedWithObstacle(obstacle);
        for (var i = 0; i < ActiveSpells.Count; i++)
            ActiveSpells[i].OnCollidedWithObstacle(this, obstacle);
    }
}
