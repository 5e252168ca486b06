/*
 * Combines a fixed amount with a share of health and says when and from where it applies;
 * GetDamageTo adds the two parts for one creep. The NFloat properties write back to the float
 * fields, which is how SpellSettings stores the scaled values after a change of level.
 */
namespace Gloamcraft.Battle;

/// <summary>The damage or healing of a spell: a fixed amount and a share of the target's maximum health.</summary>
[ShouldBeSerializedForBattleValidator]
public partial class SettingsDamage
{
    public float absoluteDamage;
    /// <summary>
    /// A fraction, not a whole percentage: 0.1 with a fixed amount of 20 and 500 maximum health
    /// gives 70. Under ScaleWithMissingHealth the share applies to the lost health, so at 200
    /// current health the result is 50.
    /// </summary>
    public float percentDamage;
    public SpellTiming Timing;
    public DamageOrHeal damageOrHeal;
    public DamageSourcePosition damageSourcePosition;

    public DamageOrHeal DamageOrHeal => damageOrHeal;
    public DamageSourcePosition DamageSourcePosition => damageSourcePosition;
    /// <summary>
    /// A card that targets only its own side has its amounts scaled by level only if this is true.
    /// </summary>
    public bool IsHealingSpell => damageOrHeal is DamageOrHeal.Heal or DamageOrHeal.DamageEnemyHealFriend;

    public NFloat AbsoluteDamage
    {
        get => absoluteDamage;
        set => absoluteDamage = (float)value;
    }

    public NFloat PercentDamage
    {
        get => percentDamage;
        set => percentDamage = (float)value;
    }

    /// <summary>The amount of damage or healing for one creep.</summary>
    public NFloat GetDamageTo(Creep creep) => AbsoluteDamage + PercentDamage
        * (damageOrHeal == DamageOrHeal.ScaleWithMissingHealth ? creep.MaxHealth - creep.CurrentHealth : creep.MaxHealth);

    /// <summary>
    /// A new DamageOrHeal value needs an arm here, or reading the key throws.
    /// </summary>
    public LevelUpDiffKey TypeOfDamageLocalizationKey => damageOrHeal switch
    {
        DamageOrHeal.Damage => LevelUpDiffKey.Damage,
        DamageOrHeal.Heal => LevelUpDiffKey.Heal,
        DamageOrHeal.DamageEnemyHealFriend => LevelUpDiffKey.DamageEnemyHealFriend,
        DamageOrHeal.ScaleWithMissingHealth => LevelUpDiffKey.ScaleWithMissingHealth,
        _ => throw new ArgumentOutOfRangeException(nameof(damageOrHeal), damageOrHeal, null),
    };
}
