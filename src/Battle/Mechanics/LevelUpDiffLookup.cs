/*
 * Maps each statistic to the key of its label and to the name of its icon. Label keys are built
 * from the enum member's name and cached, while icons come from a fixed switch in which related
 * statistics share one.
 */
using System.Collections.Concurrent;

namespace Gloamcraft.Battle;

/// <summary>The text key and icon of each statistic.</summary>
public static class LevelUpDiffLookup
{
    private static readonly ConcurrentDictionary<LevelUpDiffKey, string> Strings = new();

    /// <summary>
    /// UnitHealth gives "SpellLevelUpDiff_UnitHealth", so renaming an enum member also changes the
    /// key under which its text must be stored. Concurrent first calls may build the string twice,
    /// but all callers get the one that was stored.
    /// </summary>
    public static string ToLocalizationKey(this LevelUpDiffKey key) =>
        Strings.GetOrAdd(key, static k => "SpellLevelUpDiff_" + k);

    /// <summary>
    /// A statistic without an entry gives an empty name instead of an exception, so a new enum
    /// member compiles without an icon and callers must expect "".
    /// </summary>
    public static string SpriteName(this LevelUpDiffKey key) => key switch
    {
        LevelUpDiffKey.Duration or LevelUpDiffKey.ResurrectionTimeLimit => "ui_cardStat_duration",
        LevelUpDiffKey.UnitHealth or LevelUpDiffKey.Heal or LevelUpDiffKey.HealthAfterRevival => "ui_cardStat_health",
        LevelUpDiffKey.UnitDamage or LevelUpDiffKey.UnitAttackIncrease or LevelUpDiffKey.DamageIncresePerUnit
            or LevelUpDiffKey.MaxAttackDecrease => "ui_cardStat_attack",
        LevelUpDiffKey.Damage or LevelUpDiffKey.UnitMagicDamage => "ui_cardStat_magicalDmg",
        LevelUpDiffKey.CommonLevel or LevelUpDiffKey.CardsDrawn => "ui_cardStat_copy_common",
        LevelUpDiffKey.RareLevel => "ui_cardStat_copy_rare",
        LevelUpDiffKey.EpicLevel => "ui_cardStat_copy_epic",
        LevelUpDiffKey.LegendaryLevel => "ui_cardStat_copy_legend",
        LevelUpDiffKey.UnitRange or LevelUpDiffKey.BonusRangedAttack => "ui_cardStat_range",
        LevelUpDiffKey.UnitSpeed or LevelUpDiffKey.UnitSpeedIncrease => "ui_cardStat_speed",
        LevelUpDiffKey.UnitAreaDamage => "ui_cardStat_areaDmg",
        LevelUpDiffKey.CastleHealth => "ui_cardStat_castleHealth",
        LevelUpDiffKey.UnitSelfHealMagic => "ui_cardStat_magicalHeal",
        LevelUpDiffKey.UnitTroopCount or LevelUpDiffKey.SkeletonCount or LevelUpDiffKey.SkeletonLevel => "ui_cardStat_troops",
        LevelUpDiffKey.AreaOfEffect => "ui_cardStat_areaEffect",
        LevelUpDiffKey.HealthIncreasePerUnit => "ui_cardStat_bonusHealth",
        LevelUpDiffKey.DecayPercentage => "ui_cardStat_healthLost",
        LevelUpDiffKey.LifeHealPercentage => "ui_cardStat_lifeSteal",
        _ => "",
    };
}
