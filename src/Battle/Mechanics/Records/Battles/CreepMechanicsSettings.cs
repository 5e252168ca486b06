/*
 * Holds the base values of one unit type and turns them into values for a given level. The methods
 * ending in For pass a base value and the level to SpellLevelUtil, which has separate formulas for
 * attack, health and other values. Extra statistics sit in CreepStats; GetFor finds one by key
 * through GetStat and scales it only if it is upgradable. Attack data lives in a separate
 * AttackStrategySettings object, which must be set before range, damage or the ability to attack
 * is read.
 */
namespace Gloamcraft.Battle;

/// <summary>The settings of one type of unit.</summary>
public partial class CreepMechanicsSettings : SerializableSettings
{
    public float sizeRadius;
    public float maxHealth;
    public float walkSpeed;
    public AttackStrategySettings? AttackSettings;
    public UnitType UnitType;
    public NFloat ViewOffsetX;
    public bool FanOutOnAttack;
    public NFloat FanOutMaxInstance;
    public NFloat MagicHeal;
    public NFloat MagicHealPeriod = NFloat.One;
    public bool HasSpawnAction;
    public NFloat SpecialMoveDuration = NFloat.One;
    public NFloat MagicDamage;
    [NotStreamed] public List<CreepStat> CreepStats = new();
    public bool IsBuilding;

    public NFloat SizeRadius => sizeRadius;
    public NFloat MaxHealth => maxHealth;
    public NFloat WalkSpeed => walkSpeed;
    /// <summary>
    /// Throws if AttackSettings is null, as do CanAttack and AttackFor. A unit that does not attack
    /// still needs the object, with DontAttack as its strategy.
    /// </summary>
    public NFloat AttackRange => AttackSettings!.AttackRange;
    public bool CanAttack => AttackSettings!.StrategyType != AttackStrategyType.DontAttack;
    public bool IsUndead => UnitType == UnitType.SkeletonSwordsman;
    public NFloat SpawnTimeout => NFloat.Zero;

    public NFloat AttackFor(LevelInfo level) => SpellLevelUtil.GetAttackValueForLevel(AttackSettings!.AttackDamage, level);

    public NFloat MaxHealthFor(LevelInfo level) => SpellLevelUtil.GetHealthValueForLevel(MaxHealth, level);

    public NFloat MagicDamageFor(LevelInfo level) => SpellLevelUtil.GetValueForLevel(MagicDamage, level);

    public NFloat SelfHealFor(LevelInfo level) => SpellLevelUtil.GetValueForLevel(MagicHeal, level);

    /// <summary>
    /// Scans the list in order, so the first entry wins if two share a key. The result is the
    /// stored object, not a copy, so changes to it affect later reads.
    /// </summary>
    public CreepStat? GetStat(LevelUpDiffKey key)
    {
        for (var i = 0; i < CreepStats.Count; i++)
        {
            if (CreepStats[i].Key == key)
                return CreepStats[i];
        }

        return null;
    }

    /// <summary>Returns 0 for a statistic that the unit does not have.</summary>
    public NFloat GetFor(LevelUpDiffKey key, LevelInfo level) => GetStat(key)?.ValueForLevel(level) ?? NFloat.Zero;

    public enum CreepStatType
    {
        Default = 0,
        Percent = 1,
        Duration = 2,
    }

    /// <summary>
    /// An additional statistic of a unit. It is shown in the card's information, and the behaviour of some units uses it.
    /// </summary>
    public partial class CreepStat
    {
        public LevelUpDiffKey Key;
        public NFloat Value;
        /// <summary>
        /// Chooses only how UpgradeInfo presents the number: as a percentage, as seconds, or as an
        /// integer for other values. ValueForLevel ignores it.
        /// </summary>
        public CreepStatType Type;
        public bool IsUpgradable;
        public bool IsHidden;

        /// <summary>
        /// A statistic that is not upgradable has the same value at every level.
        /// </summary>
        public NFloat ValueForLevel(LevelInfo level) => IsUpgradable ? SpellLevelUtil.GetValueForLevel(Value, level) : Value;
    }
}

public partial class WizardDefenseTowerUnitSettings : CreepMechanicsSettings;

public enum AttackStrategyType
{
    Melee = 0,
    Range = 1,
    DontAttack = 2,
}

/// <summary>How a unit attacks.</summary>
[ShouldBeSerializedForBattleValidator]
public partial class AttackStrategySettings
{
    public AttackStrategyType StrategyType;
    public float attackDamage = 3;
    public float projectileFlySpeed = 10;
    public string? projectileName = "Arrow";
    public float AttackRange = 0.6f;
    public float ProjectileOffset;
    public bool IsSplash;
    public float SplashDamageRadius;

    public bool IsMelee => StrategyType == AttackStrategyType.Melee;
    /// <summary>
    /// Null for melee even when a name is set, so the default "Arrow" shows up only once the
    /// strategy is changed from Melee.
    /// </summary>
    public string? ProjectileName => IsMelee ? null : projectileName;
    public NFloat AttackDamage => attackDamage;
    /// <summary>
    /// Zero or a negative speed falls back to 8, so the result is always positive: 0 gives 8, while
    /// 12 stays 12.
    /// </summary>
    public NFloat ProjectileFlySpeed => projectileFlySpeed > 0 ? projectileFlySpeed : 8f;
}
