/*
 * Stores the values of a card as public fields and offers them through properties, which turn
 * float lengths and times into NFloat on each read. A few members combine fields: whether the
 * spell needs targets, whether it has a passive, and which owners it may hit. The field
 * initialisers give the value that holds when a record leaves a field unset. What depends on the
 * caster is passed in as an argument, because the object is shared.
 */
namespace Gloamcraft.Battle;

/// <summary>
/// The settings of one card at one level. Everything that uses this card shares the object, so it must not be modified.
/// </summary>
public abstract partial class SpellSettings : SerializableSettings
{
    public SpellType SpellType;
    public bool AvailableToUser = true;
    public int AvailableFromLevel;
    public CardRarity Rarity = CardRarity.Common;
    public UpgradeCurrencyClass UpgradeClass = UpgradeCurrencyClass.Realm;
    /// <summary>
    /// Also decides TargetWholeLane, so choosing WholeLane here changes the upgrade rows as well as
    /// the casting template.
    /// </summary>
    [Streamed("castingPrefab")] public CastingTemplateType castingTemplate = CastingTemplateType.AOECircle;
    public int manaCost;
    public float spellRadius = 1;
    public ExtraTargetSettings extraTargetSettings = ExtraTargetSettings.All;
    public float precastDuration;
    /// <summary>
    /// The three target sets are relative to the caster and become owner masks only in the methods
    /// at the end of the class. If this one is 0, NeedsToHaveTargets is false whatever the other
    /// flags say.
    /// </summary>
    public SettingsTargets targets = SettingsTargets.Enemy;
    public SettingsTargets affectedTargets = SettingsTargets.Enemy;
    public SettingsTargets fanOutTargets = SettingsTargets.Enemy;
    public bool isBuffSpell;
    public bool invalidateOnEveryTick;
    public bool dispellEnemyBuffs;
    public bool stunCreeps;
    public bool interruptCharge;
    public bool spellDamageImmune;
    public bool physicalDamageImmune;
    public bool spellUntargetable;
    public bool crowdControlImmune;
    public bool delayDeath;
    public bool rootTarget;
    public bool isSingleTargetSpell;
    public bool makeInvisible;
    public bool makeInvisibleForMinions;
    public SpellAnimationType castingAnimation = SpellAnimationType.UseSpellRarity;
    public SettingsDamage primaryDamage = new();
    /// <summary>
    /// May be null by its type, but BuildDiffDescriptions reads it without a check, so a record
    /// that is compared with its next level needs it.
    /// </summary>
    public SpellDurationSettings? durationSettings;
    public List<SpellLocalizationPlaceholder> localizationPlaceholders = new();
    public float projectileSpeed = 5;
    [Streamed("PreviewCastingPrefab")] public bool PreviewCastingTemplate;
    public string projectileName = "";
    public float projectileRadius = 0.3f;
    public float stunDuration;
    public bool stunDurationUpgradable;
    public bool fanOutCreepsOnEnd;
    public float fanOutMaxDistance = 1;
    public float attackIncrease;
    public float healthIncrease;
    /// <summary>
    /// Shares its upgrade row with stunDuration, which takes precedence when both change.
    /// </summary>
    public float fanOutStunDuration;
    public bool spawnSkeletonOnCreepDied;
    public float spawnSkeletonDelay;
    public SpellSettingsTags tags;
    /// <summary>
    /// This default keeps HasPassive false, although passiveSpellType starts out with a real spell
    /// type.
    /// </summary>
    public WhenToApplyPassiveEnum whenToApplyPassiveEnum = WhenToApplyPassiveEnum.DoNotApplyPassive;
    public SpellType passiveSpellType = SpellType.Chaos_00_Ignite;
    public Creep.SpellAnimationType creepSpellAnimation = Creep.SpellAnimationType.None;
    public string? TitleInput;
    public string? DescriptionInput;
    public string? BuffInput;

    public NFloat SpellRadius => spellRadius;
    public NFloat PrecastDuration => precastDuration;
    public NFloat ProjectileSpeed => projectileSpeed;
    public NFloat ProjectileRadius => projectileRadius;
    public NFloat StunDuration => stunDuration;
    public NFloat AttackIncrease => attackIncrease;
    public NFloat HealthIncrease => healthIncrease;
    public NFloat FanOutMaxDistance => fanOutMaxDistance;
    public NFloat SpawnSkeletonDelay => spawnSkeletonDelay;

    public NFloat FanOutStunDuration
    {
        get => fanOutStunDuration;
        // Writes to the shared record, so each user of it reads the new value, rounded to float.
        set => fanOutStunDuration = (float)value;
    }

    public int ManaCost => manaCost;
    public SettingsTargets Targets => targets;
    public SettingsTargets AffectedTargets => affectedTargets;
    public ExtraTargetSettings ExtraTargetCondition => extraTargetSettings;
    public CastingTemplateType CastingTemplate => castingTemplate;
    public SpellDurationSettings? DurationSettings => durationSettings;
    public string ProjectileName => projectileName;
    public SpellType PassiveType => passiveSpellType;
    public WhenToApplyPassiveEnum WhenToApplyPassive => whenToApplyPassiveEnum;
    public Creep.SpellAnimationType CreepSpellAnimation => creepSpellAnimation;
    public bool IsBuffSpell => isBuffSpell;
    public bool InvalidateOnEveryTick => invalidateOnEveryTick;
    public bool DispellEnemyBuffs => dispellEnemyBuffs;
    public bool StunCreeps => stunCreeps;
    public bool IsSingleTargetSpell => isSingleTargetSpell;
    public bool MakeInvisible => makeInvisible;
    public bool MakeInvisibleForMinions => makeInvisibleForMinions;
    public bool RootTarget => rootTarget;
    public bool DelayDeath => delayDeath;
    public bool SpellDamageImmune => spellDamageImmune;
    public bool PhysicalDamageImmune => physicalDamageImmune;
    public bool SpellUntargetable => spellUntargetable;
    public bool CrowdControlImmune => crowdControlImmune;
    public bool FanOutCreepsOnEnd => fanOutCreepsOnEnd;
    public bool SpawnSkeletonOnCreepDied => spawnSkeletonOnCreepDied;
    /// <summary>
    /// Only buffs and single-target spells insist on a target. An area spell with targets set to
    /// Enemy and both flags false gives false here, so the base CanBeCasted accepts it with nobody
    /// in range.
    /// </summary>
    public bool NeedsToHaveTargets => targets != 0 && (isBuffSpell || isSingleTargetSpell);
    public bool TargetWholeLane => castingTemplate == CastingTemplateType.WholeLane;

    /// <summary>
    /// Both conditions are needed: a type without a moment to apply it, or a moment without a type,
    /// counts as no passive.
    /// </summary>
    public bool HasPassive => passiveSpellType != SpellType.Undefined
        && whenToApplyPassiveEnum != WhenToApplyPassiveEnum.DoNotApplyPassive;

    public CreepOwnersMask GetTargetMask(CreepOwner caster) => SettingsTargetsUtil.ToOwnerMask(targets, caster);

    public CreepOwnersMask GetAffectedMask(CreepOwner caster) => SettingsTargetsUtil.ToOwnerMask(affectedTargets, caster);

    public CreepOwnersMask GetFanOutTargetMask(CreepOwner caster) => SettingsTargetsUtil.ToOwnerMask(fanOutTargets, caster);
}
