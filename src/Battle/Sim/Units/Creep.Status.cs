namespace Gloamcraft.Battle;

/// <summary>What spells do to a unit. The flags hold for one tick: they are cleared before the spells apply themselves.</summary>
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
        if (collisionMode == CollisionMode.Default) collisionMode = CollisionMode.TempStatic;
    }

    public void ApplyInvisibility() => isInvisible = true;

    public void ApplyInvisibilityForMinions() => isInvisibleForMinions = true;

    public void ApplySpellDamageImmunity() => spellDamageImmune = true;

    public void ApplyPhysicalDamageImmunity() => physicalDamageImune = true;

    public void ApplySpellUntargetability() => spellUntargetable = true;

    public void ApplyCrowdControlImmunity() => crowdControlImmune = true;

    public void ApplyChargeInterrupt() => cannotCharge = true;

    public void ApplyCanSeeInvisibleMinions() => CanSeeInvisibleMinions = true;

    public void ApplyReplacementProjectile(string? name) => replacementProjectileName = name;

    public void ApplySpellAnimation(SpellAnimationType type) => creepSpellAnimationActionType = type;

    public bool IsSpellImmuneForSide(CreepOwner owner) =>
        spellDamageImmune && spellUntargetable && crowdControlImmune && owner != Owner;

    public bool IsCrowdControlImmuneForSide(CreepOwner owner) => crowdControlImmune && owner != Owner;

    [Shell]
    public Spell? PutASpellOnMe(SpellType spellType, LevelInfo level, CreepOwner owner, BaseBattleObject? parent) => null;

    [Shell]
    public Spell? PutASpellOnMe(
        SpellType spellType, LevelInfo level, CreepOwner owner, NFloat duration, BaseBattleObject? caster) => null;

    [Shell]
    public bool PutASpellOnMe(Spell spell) => false;

    /// <summary>Takes over another unit's health and age.</summary>
    public void CloneParamsFrom(Creep other)
    {
        CurrentHealthPercent = other.CurrentHealthPercent;
        TimeSinceInitialization = other.TimeSinceInitialization;
    }

    [Shell]
    public void ExecuteSpawnAction()
    {
    }
}
