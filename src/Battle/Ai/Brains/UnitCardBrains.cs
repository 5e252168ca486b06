/*
 * Gives the scoring of each unit card its default weights, as pairs that add up to 1.
 * SpawnCardThink asks BotCards for one score per lane and adds LaneInDangerFactor only when that
 * score is not 0. A Param1 of 0 therefore has two effects: a factor of 0 cancels the score and the
 * danger addition with it, whereas a small floor such as 0.1 keeps the lane open to the addition.
 * Cards that choose their own positions return their plays before that step.
 */
namespace Gloamcraft.Battle;

// How the bots weigh each unit card.

public partial class SpawnUnitAbominationBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    /// <summary>
    /// With both factors at 0 the score is 0.1 × 0.1 = 0.01. In a threatened lane it becomes 0.51,
    /// so the danger then outweighs the poor match.
    /// </summary>
    public NFloat CounterUnitsWithHighStatsParam1 = 0.1f, CounterUnitsWithHighStatsParam2 = 0.9f;
    public NFloat SwarmOfUnitsParam1 = 0.1f, SwarmOfUnitsParam2 = 0.9f;
}

public partial class SpawnUnitArcherBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    /// <summary>
    /// The lane being empty changes the score by a tenth at most, while clashing units or enemy
    /// splash can each cut it to a tenth.
    /// </summary>
    public NFloat EmptyLaneParam1 = 0.9f, EmptyLaneParam2 = 0.1f;
    public NFloat UnitsClashingParam1 = 0.1f, UnitsClashingParam2 = 0.9f;
    public NFloat EnemySplashParam1 = 0.1f, EnemySplashParam2 = 0.9f;
    public NFloat EnemyTankParam1 = 0.4f, EnemyTankParam2 = 0.6f;
    public NFloat EnemyHighMeleeDamageParam1 = 0.4f, EnemyHighMeleeDamageParam2 = 0.6f;
}

public partial class SpawnUnitArcherLeaderBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    /// <summary>
    /// This floor caps the score at 0.1 when the factor is 0, even if the health term is full.
    /// </summary>
    public NFloat OtherRangeUnitsParam1 = 0.1f, OtherRangeUnitsParam2 = 0.9f;
    public NFloat OtherCreepsHealthParam1 = 0.4f, OtherCreepsHealthParam2 = 0.6f;
    public NFloat OtherRangeUnitsFactor = 6;
}

public partial class SpawnUnitArcherTribeBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat SupportBattleParam1 = 0.1f, SupportBattleParam2 = 0.9f;
    public NFloat EnemySplashParam1 = 0.4f, EnemySplashParam2 = 0.6f;
    /// <summary>
    /// Each of the two in-hand terms costs a fifth at most. With both factors at 0, 0.8 × 0.8 =
    /// 0.64 of the score remains.
    /// </summary>
    public NFloat SpectreInHandParam1 = 0.8f, SpectreInHandParam2 = 0.2f;
    public NFloat ArchLeaderInHandParam1 = 0.8f, ArchLeaderInHandParam2 = 0.2f;
}

public partial class SpawnUnitBallistaBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat EnemyTankCreepParam1 = 0.2f, EnemyTankCreepParam2 = 0.8f;
    public NFloat CounterShorterRangeUnitsParam1 = 0.2f, CounterShorterRangeUnitsParam2 = 0.8f;
    /// <summary>
    /// The lowest floor of this card's four pairs, so distance can cut the score the most: a factor
    /// of 0.5 gives 0.55 and a factor of 0 gives 0.1.
    /// </summary>
    public NFloat DistFromBallistaParam1 = 0.1f, DistFromBallistaParam2 = 0.9f;
    public NFloat UnitsClashingParam1 = 0.3f, UnitsClashingParam2 = 0.7f;
}

public partial class SpawnUnitBruteBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat EmptyLaneParam1 = 0.2f, EmptyLaneParam2 = 0.8f;
    /// <summary>
    /// A factor of 0 here cancels the score even when the empty-lane term is full.
    /// </summary>
    public NFloat EnemyLowDamageCreepParam1 = 0, EnemyLowDamageCreepParam2 = 1;
}

public partial class SpawnUnitCatapultBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    /// <summary>
    /// This term can cancel the card, while FastCreeps only scales what is left, between 0.4 and 1.
    /// </summary>
    public NFloat WinningLaneParam1 = 0, WinningLaneParam2 = 1;
    public NFloat FastCreepsParam1 = 0.4f, FastCreepsParam2 = 0.6f;
    public NFloat SpeedLimitFactor = 7;
    public NFloat DamageToStrengthFactor = 1.5f;
    public NFloat WinningLaneScalerFactor = 1500;
}

public partial class SpawnUnitCorruptorSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    /// <summary>
    /// Four multiplied terms pull middling plays down quickly: with every factor at 0.5 the score
    /// is 0.55 × 0.6 × 0.7 × 0.55, about 0.13.
    /// </summary>
    public NFloat SwarmUnitsParam1 = 0.1f, SwarmUnitsParam2 = 0.9f;
    public NFloat MaxManaParm1 = 0.2f, MaxManaParm2 = 0.8f;
    public NFloat UnitsInHandParm1 = 0.4f, UnitsInHandParm2 = 0.6f;
    public NFloat EnemyUnitsInLaneParam1 = 0.1f, EnemyUnitsInLaneParam2 = 0.9f;
    public NFloat MaxManaFactor = 5;
}

public partial class SpawnUnitDruidBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat SwarmOfUnitsParam1 = 0.3f, SwarmOfUnitsParam2 = 0.7f;
    public NFloat EnemyHighDamageCreepParam1 = 0.3f, EnemyHighDamageCreepParam2 = 0.7f;
    /// <summary>
    /// The only pair of this card that starts at 0. The two above keep at least 0.3 × 0.3 = 0.09 of
    /// the score between them.
    /// </summary>
    public NFloat HealDamageRatioParam1 = 0, HealDamageRatioParam2 = 1;
}

public partial class SpawnUnitFireWitchBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat SupportClashingUnitsParam1 = 0.2f, SupportClashingUnitsParam2 = 0.8f;
    /// <summary>
    /// The strongest of the three weights: a factor of 0 leaves a tenth of the score, against 0.2
    /// for clashing units and 0.4 for a tank.
    /// </summary>
    public NFloat IsSwarmOfEnemyUnitsOnLaneParam1 = 0.1f, IsSwarmOfEnemyUnitsOnLaneParam2 = 0.9f;
    public NFloat EnemyCreepTankParam1 = 0.4f, EnemyCreepTankParam2 = 0.6f;
}

public partial class SpawnUnitGoblinMarksmanBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat UnitsClashingParam1 = 0.1f, UnitsClashingParam2 = 0.9f;
    public NFloat CounterShorterRangeUnitsParam1 = 0.3f, CounterShorterRangeUnitsParam2 = 0.7f;
    /// <summary>
    /// A tank can add only the last 0.3 of this term, so it refines the choice, while the
    /// neighbouring floors of 0.1 and 0.3 weigh more.
    /// </summary>
    public NFloat EnemyTankParam1 = 0.7f, EnemyTankParam2 = 0.3f;
    public NFloat EnemyHighMeleeDamageParam1 = 0.1f, EnemyHighMeleeDamageParam2 = 0.9f;
}

public partial class SpawnUnitHellFiendBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    /// <summary>
    /// This pair and the next both start at 0, so either factor can cancel the card. The other two
    /// pairs only reduce the score, to 0.4 × 0.8 = 0.32 of it at worst.
    /// </summary>
    public NFloat EmptyLaneParam1 = 0, EmptyLaneParam2 = 1;
    public NFloat ManaOfWeakestUnitParam1 = 0, ManaOfWeakestUnitParam2 = 1;
    public NFloat EnemyTankParam1 = 0.4f, EnemyTankParam2 = 0.6f;
    public NFloat AlreadyClashedUnitsParam1 = 0.8f, AlreadyClashedUnitsParam2 = 0.2f;
    public NFloat ManaRoiFactor = 5;
}

public partial class SpawnUnitHighlanderBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    /// <summary>
    /// Low and high damage are separate terms. When one factor is 1 and the other 0, this pair and
    /// the next still leave 0.4.
    /// </summary>
    public NFloat LowDamageParam1 = 0.4f, LowDamageParam2 = 0.6f;
    public NFloat HighDamageParam1 = 0.4f, HighDamageParam2 = 0.6f;
    public NFloat HighestDamageLowLimitDamageParam1 = 0.2f, HighestDamageLowLimitDamageParam2 = 0.8f;
    public NFloat DamageFactor = 500;
}

public partial class SpawnUnitIllusionistBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat SupportClashedParam1 = 0.1f, SupportClashedParam2 = 0.9f;
    public NFloat HighDamageParam1 = 0.4f, HighDamageParam2 = 0.6f;
}

public partial class SpawnUnitNecromancerBrainSettings : SpellBrainSettings
{
    /// <summary>
    /// SpawnCardThink sets this unit's offset to the full maximum distance, so its target lies at
    /// the wizard's own x whatever the enemies do.
    /// </summary>
    public NFloat GeneralParam = 1;
    public NFloat HigherStatsSwarmParam1 = 0.1f, HigherStatsSwarmParam2 = 0.9f;
    public NFloat HigherManaCreepParam1 = 0.1f, HigherManaCreepParam2 = 0.9f;
    /// <summary>
    /// This pair and MinDiffDamageHealth can each bring the score to 0, which also keeps the danger
    /// addition away.
    /// </summary>
    public NFloat EmptyLaneParam1 = 0, EmptyLaneParam2 = 1;
    public NFloat MinDiffDamageHealthParam1 = 0, MinDiffDamageHealthParam2 = 1;
    public NFloat ManaLimitFactor = 8;
    public NFloat BaseDamageGainUtilityFactor = 650;
    public NFloat PerLevelDamageGainUtilityFactor = 140;
    public NFloat DamageToHealthFactor = 1.5f;
}

public partial class SpawnUnitNinjaBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    /// <summary>
    /// SpecialGenieThink asks SpawnUnitNinjaUtility for an empty-lane score when the lane has no
    /// enemy, and otherwise for one counter score per enemy.
    /// </summary>
    public NFloat EmptyLaneParam1 = 0.8f, EmptyLaneParam2 = 0.2f;
    public NFloat CounterRangedUnitsParam1 = 0.1f, CounterRangedUnitsParam2 = 0.9f;
    public NFloat SupportClashingUnitsParam1 = 0.3f, SupportClashingUnitsParam2 = 0.7f;
}

public partial class SpawnUnitOrvessaBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat ReinforceLaneParam1 = 0.1f, ReinforceLaneParam2 = 0.9f;
    public NFloat AttackLaneParam1 = 0.1f, AttackLaneParam2 = 0.9f;
    /// <summary>
    /// Two thirds, rounded to seven decimals.
    /// </summary>
    public NFloat ReinforceLaneRatio = 0.6666667f;
}

public partial class SpawnUnitPunisherBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat ProtectOtherUnitsParam1 = 0.3f, ProtectOtherUnitsParam2 = 0.7f;
    /// <summary>
    /// Missing melee swarms cost more than missing ranged ones: a factor of 0 leaves 0.1 here but
    /// 0.4 in the next pair.
    /// </summary>
    public NFloat CounterSwarmOfMeeleUnitsParam1 = 0.1f, CounterSwarmOfMeeleUnitsParam2 = 0.9f;
    public NFloat CounterSwarmOfRangedUnitsParam1 = 0.4f, CounterSwarmOfRangedUnitsParam2 = 0.6f;
    public NFloat EnemyHighDamageCreepParam1 = 0.3f, EnemyHighDamageCreepParam2 = 0.7f;
}

public partial class SpawnUnitShapeShifterBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    /// <summary>
    /// Both pairs of this card start at 0, so each factor must be above 0 for any score. Two
    /// factors of 0.5 give 0.25.
    /// </summary>
    public NFloat NoCreepsParam1 = 0, NoCreepsParam2 = 1;
    public NFloat GoodUnitParam1 = 0, GoodUnitParam2 = 1;
    public NFloat PercentageFactor = 0.5f;
    public NFloat ManaRoiFactor = 3;
}

public partial class SpawnUnitShieldBearerBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    /// <summary>
    /// Neither factor can cancel the card. With both at 0.5 the score is 0.55 × 0.6 = 0.33.
    /// </summary>
    public NFloat EmptyLaneParam1 = 0.1f, EmptyLaneParam2 = 0.9f;
    public NFloat EnemyHighDamageCreepParam1 = 0.2f, EnemyHighDamageCreepParam2 = 0.8f;
}

public partial class SpawnUnitSkeletonSwarmBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat CounterEnemyHighDamageCreepParam1 = 0.3f, CounterEnemyHighDamageCreepParam2 = 0.7f;
    public NFloat CounterEnemyExtremelyLowDamageCreepParam1 = 0.1f, CounterEnemyExtremelyLowDamageCreepParam2 = 0.9f;
    /// <summary>
    /// The mildest of the five terms, from 0.8 to 1. The other four have floors between 0.1 and 0.3
    /// and decide most of the score.
    /// </summary>
    public NFloat SupportClashingUnitsParam1 = 0.8f, SupportClashingUnitsParam2 = 0.2f;
    public NFloat EnemyRangedUnitsDamageParam1 = 0.1f, EnemyRangedUnitsDamageParam2 = 0.9f;
    public NFloat EnemySplashDamageParam1 = 0.2f, EnemySplashDamageParam2 = 0.8f;
}

public partial class SpawnUnitSkeletonsBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat EnemySplashParam1 = 0.2f, EnemySplashParam2 = 0.8f;
    /// <summary>
    /// Clashing units change the score by a fifth at most, so the enemy's damage, range and splash
    /// carry the decision.
    /// </summary>
    public NFloat UnitsClashingParam1 = 0.8f, UnitsClashingParam2 = 0.2f;
    public NFloat EnemyHighDamageCreepParam1 = 0.2f, EnemyHighDamageCreepParam2 = 0.8f;
    public NFloat EnemyLowDamageCreepsParam1 = 0.1f, EnemyLowDamageCreepsParam2 = 0.9f;
    public NFloat EnemyRangedUnitsParam1 = 0.1f, EnemyRangedUnitsParam2 = 0.9f;
}

public partial class SpawnUnitSpectreBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    /// <summary>
    /// The one pair of this card that starts at 0, so its factor can cancel the score, while the
    /// next two leave at least 0.1 each.
    /// </summary>
    public NFloat FiveOrMoreParam1 = 0, FiveOrMoreParam2 = 1;
    public NFloat TenOrMoreParam1 = 0.1f, TenOrMoreParam2 = 0.9f;
    public NFloat InBetweenParam1 = 0.1f, InBetweenParam2 = 0.9f;
    /// <summary>
    /// Both creep counts are int, so they cannot be tuned to a fraction as the other values can.
    /// </summary>
    public int FirstNumberOfCreepsFactor = 5;
    public int SecondNumberOfCreepsFactor = 10;
}

public partial class SpawnUnitStatueBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    /// <summary>
    /// SpecialStoneStatueThink asks for one score per enemy, at that enemy's MyWizardDistance, or
    /// for a single score at the maximum distance when the lane has no enemy.
    /// </summary>
    public NFloat BufferZoneInFrontOfMyCastleParam1 = 0.1f, BufferZoneInFrontOfMyCastleParam2 = 0.9f;
    public NFloat TakeWholeLaneAsSpawningLaneParam1 = 0.2f, TakeWholeLaneAsSpawningLaneParam2 = 0.8f;
    public NFloat ProtectBallistaParam1 = 0.5f, ProtectBallistaParam2 = 0.5f;
    /// <summary>
    /// SwarmOfUnistParam1 and SwarmOfUnitsParam2 belong to the same term, which runs from 0.65 to
    /// 1. Change them together to keep the sum at 1.
    /// </summary>
    public NFloat SwarmOfUnistParam1 = 0.65f, SwarmOfUnitsParam2 = 0.35f;
    public NFloat EnemyUnitWithHighDamageParam1 = 0.6f, EnemyUnitWithHighDamageParam2 = 0.4f;
    public NFloat TakeWholeLaneAsSpawningLaneFactor = 0.7f;
    public NFloat BufferZoneInFrontOfMyCastleFactor = 0.25f;
}

public partial class SpawnUnitStoneElementalBrainSettings : SpellBrainSettings
{
    /// <summary>
    /// Slightly above the 1 that the other cards use, so with all terms full this card scores 1.001
    /// and ranks just ahead of an equal play.
    /// </summary>
    public NFloat GeneralParam = 1.001f;
    public NFloat EmptyLaneParam1 = 0.1f, EmptyLaneParam2 = 0.9f;
    public NFloat EnemyHighDamageCreepParam1 = 0.2f, EnemyHighDamageCreepParam2 = 0.8f;
    public NFloat SwarmOfUnitsParam1 = 0.3f, SwarmOfUnitsParam2 = 0.7f;
}

public partial class SpawnUnitTreantBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat RangedUnitsDamageParam1 = 0.2f, RangedUnitsDamageParam2 = 0.8f;
    public NFloat CounterLowDamageSwarmOfCreepsParam1 = 0.2f, CounterLowDamageSwarmOfCreepsParam2 = 0.8f;
    /// <summary>
    /// The highest floor of the three pairs: a factor of 0 still leaves 0.4, against 0.2 for the
    /// two above.
    /// </summary>
    public NFloat ProlongLaneParam1 = 0.4f, ProlongLaneParam2 = 0.6f;
}

public partial class SpawnUnitTripletsBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    /// <summary>
    /// The main weight of this card: a factor of 0 leaves a tenth of the score, whereas the next
    /// term never goes below 0.6.
    /// </summary>
    public NFloat CounterRangedUnitsWithLowDamagePerLaneParam1 = 0.1f, CounterRangedUnitsWithLowDamagePerLaneParam2 = 0.9f;
    public NFloat WinSpaceForSpawningParam1 = 0.6f, WinSpaceForSpawningParam2 = 0.4f;
}

public partial class SpawnUnitUndeadWarlordBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    /// <summary>
    /// A factor of 0 cancels the card. At factor 1 the term is 1, and only the splash term, from
    /// 0.4 to 1, still varies.
    /// </summary>
    public NFloat AlwaysParam1 = 0, AlwaysParam2 = 1;
    public NFloat EnemySplashDamageParam1 = 0.4f, EnemySplashDamageParam2 = 0.6f;
}

public partial class SpawnUnitVampirBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    /// <summary>
    /// All three pairs have a floor of 0.1, so one factor at 0 caps the score at 0.1 and three
    /// leave 0.001.
    /// </summary>
    public NFloat InRangeParam1 = 0.1f, InRangeParam2 = 0.9f;
    public NFloat EnemyPositionParam1 = 0.1f, EnemyPositionParam2 = 0.9f;
    public NFloat HighestPowerCreepParam1 = 0.1f, HighestPowerCreepParam2 = 0.9f;
    public NFloat DamageToHealthFactor = 1.5f;
}

public partial class SpawnUnitWarriorBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    /// <summary>
    /// An empty lane adds only the last fifth of this term. The next pair, with its floor of 0.1,
    /// has far more influence.
    /// </summary>
    public NFloat EmptyLaneParam1 = 0.8f, EmptyLaneParam2 = 0.2f;
    public NFloat EnemyRangedLowDamageCreepParam1 = 0.1f, EnemyRangedLowDamageCreepParam2 = 0.9f;
}

public partial class SpawnUnitWraithBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    /// <summary>
    /// A factor of 0 cancels the score, however good the exchange or ranged terms are.
    /// </summary>
    public NFloat ClashingUnitsParam1 = 0, ClashingUnitsParam2 = 1;
    public NFloat ExchangeParam1 = 0.2f, ExchangeParam2 = 0.8f;
    public NFloat EnemyRangedUnitsDamageParam1 = 0.1f, EnemyRangedUnitsDamageParam2 = 0.9f;
    public NFloat ManaRoiFactor = 4;
}
