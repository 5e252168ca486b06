/*
 * Defines the choices with which settings records describe their targets, preview, animation,
 * timing, tags and description values. SettingsTargets and SpellSettingsTags are bit flags to be
 * combined and tested by mask, while the other enums hold a single choice. Each member has an
 * explicit number, so reordering the lines does not change a value.
 */
namespace Gloamcraft.Battle;

/// <summary>The sides that a spell affects, as seen by the caster.</summary>
[Flags]
public enum SettingsTargets
{
    /// <summary>
    /// Flags add up, so YourOwn with Enemy is 3 and no longer equals YourOwn; the level scaling
    /// relies on that comparison.
    /// </summary>
    YourOwn = 1,
    Enemy = 2,
    Neutral = 4,
    YourOwnWizard = 8,
    EnemyWizard = 16,
    YourOwnBuildings = 32,
    EnemyBuildings = 64,
}

/// <summary>The shape of the cast preview. The previews are found by these names.</summary>
public enum CastingTemplateType
{
    AOECircle = 0,
    SingleTarget = 1,
    WizardCone = 2,
    Rectangle = 3,
    DoubleArea = 4,
    SingleTargetLinked = 5,
    SingleTargetWithAOEHover = 6,
    SingleTargetWithRectangle = 9,
    /// <summary>
    /// CastingTemplateName then looks for a preview named after the spell type instead of this
    /// member.
    /// </summary>
    Custom = 10,
    ShrapnelCone = 11,
    MultipleProjectiles = 12,
    SpawnUnit = 13,
    InLane = 14,
    WholeLane = 15,
    Arrows = 16,
    Resurrect = 17,
}

/// <summary>The wizard's casting animation.</summary>
public enum SpellAnimationType
{
    /// <summary>
    /// Not an animation itself: CastingAnimation replaces it with the one for the card's rarity.
    /// </summary>
    UseSpellRarity = 0,
    Directional = 1,
    Common = 2,
    Rare = 3,
    Epic = 4,
    Legendary = 5,
    None = 6,
    PlaceSpawner = 7,
}

public enum ExtraTargetSettings
{
    All = 0,
    MaxHealth = 1,
    MinHealth = 2,
}

public enum WhenToApplyPassiveEnum
{
    DoNotApplyPassive = 0,
    OnDamageDealt = 1,
    OnFirstAct = 2,
    OnTargetEnter = 4,
    OnBasicAttack = 5,
    OnDurationEnded = 6,
    Custom = 7,
}

[Flags]
public enum SpellSettingsTags
{
    Damage = 1,
    Heal = 2,
    OverTime = 4,
    SpawnUnit = 8,
    MoveUnit = 16,
    Conditional = 32,
    Buff = 64,
    Debuff = 128,
    Disable = 256,
    Instant = 512,
    Drawback = 1024,
}

/// <summary>The values that replace the placeholders in a card's description.</summary>
public enum SpellLocalizationPlaceholder
{
    AbsoluteDamage = 0,
    PercentDamage = 1,
    Duration = 2,
    Radius = 4,
    /// <summary>
    /// Has no arm of its own in ValueOf and so reaches the card's CustomPlaceholder.
    /// </summary>
    SpellSpecific = 5,
    TotalHealthChangeOvertime = 7,
    TickTimer = 8,
    StunCreepsFor = 9,
    HealthIncrease = 10,
    AttackIncrease = 11,
    FanOutStunDuration = 12,
    SpawnedUnitHealth = 13,
    SpawnedUnitAttack = 14,
}

public enum SpellTiming
{
    Custom = 0,
    OnSpellEnded = 1,
    /// <summary>
    /// The amount is a rate, so its total is the amount times the duration.
    /// </summary>
    Overtime = 2,
    /// <summary>
    /// The amount applies per tick, so its total is the amount times TicksDuringLifetime.
    /// </summary>
    OnTicks = 3,
    Instant = 4,
}

public enum DamageOrHeal
{
    Damage = 0,
    Heal = 1,
    DamageEnemyHealFriend = 2,
    ScaleWithMissingHealth = 3,
}

public enum DamageSourcePosition
{
    None = 0,
    Wizard = 1,
    CastPosition = 2,
    Custom = 3,
    Target0 = 4,
    Projectile0 = 5,
}
