/*
 * Gives the scoring of each spell card its default weights. The two halves of each Param1 and
 * Param2 pair add up to 1, so a term is 1 at factor 1 and falls to Param1 at factor 0. Because the
 * terms are multiplied, a Param1 of 0 lets that factor cancel the play, while a high Param1 makes
 * it matter little. Keep the sum when changing one half, or the card's top score drifts away from
 * GeneralParam and no longer compares evenly with other cards.
 */
namespace Gloamcraft.Battle;

// How the bots weigh each spell card.

/// <summary>Where the measures that many cards share reach 1.</summary>
public partial class CommonSpellUtilitiesBrainSettings : SpellBrainSettings
{
    public NFloat EnemyHighDamageCreepFactor = 120;
    public NFloat EnemyExtremelyLowDamageCreepFactor = 30;
    public NFloat EnemyLowDamageCreepFactor = 60;
    public NFloat EnemyRangedLowDamageCreepFactor = 60;
    public NFloat EnemyTankCreepFactor = 500;
    public NFloat EnemySwarmCreepsFactor = 10;
    /// <summary>
    /// SpawnCardThink adds this only to a unit score that is not 0: 0.3 becomes 0.8 in a threatened
    /// lane, but 0 stays 0.
    /// </summary>
    public NFloat LaneInDangerFactor = 0.5f;
}

public partial class ArrowsBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    /// <summary>
    /// A factor of 0.5 gives 0.2 + 0.8 × 0.5 = 0.6, so the term is never below 0.2.
    /// </summary>
    public NFloat UnitsDiedParam1 = 0.2f, UnitsDiedParam2 = 0.8f;
    public NFloat DamageDealtParam1 = 0.4f, DamageDealtParam2 = 0.6f;
    public NFloat KilledUnitsDamageParam1 = 0, KilledUnitsDamageParam2 = 1;
    public NFloat ShouldWaitForCreepsParam1 = 0, ShouldWaitForCreepsParam2 = 1;
    /// <summary>
    /// This stands outside the Param1 and Param2 pattern, so the usual two-value term does not
    /// account for it.
    /// </summary>
    public NFloat ShoudlWaitForCreepsParam22 = 1;
    public NFloat UnitsDiedThinkFactor = 2;
    public NFloat DamageDealtThinkFactor = 400;
    public NFloat KilledUnitsDamageFactor = 800;
    public NFloat ShouldWaitForCreepsDamageFactor = 800;
    public NFloat ManaRoiFactor = 5;
}

public partial class DrawNextCardBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    /// <summary>
    /// With a single term from 0 to 1, GeneralParam alone sets the card's highest score.
    /// </summary>
    public NFloat AlwaysParam1 = 0, AlwaysParam2 = 1;
}

public partial class FortifyBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat AlwaysParam1 = 0, AlwaysParam2 = 1;
}

public partial class FreezeBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat SupportClashedParam1 = 0.2f, SupportClashedParam2 = 0.8f;
    public NFloat HighDamageParam1 = 0.4f, HighDamageParam2 = 0.6f;
    public NFloat LoosingLaneParam1 = 0, LoosingLaneParam2 = 1;
    public NFloat UnitsDamageParam1 = 0, UnitsDamageParam2 = 1;
    public NFloat FreezeUsefulParam1 = 0, FreezeUsefulParam2 = 1;
    public NFloat AttackFavorFactor = 1.5f;
    public NFloat EnemyCloseFactor = 0.33f;
    public NFloat UnitsDamageFactor = 800;
}

public partial class HealingWaveBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat ManaRoiParam1 = 0.1f, ManaRoiParam2 = 0.9f;
    /// <summary>
    /// Both healing terms can drop to 0, and then no mana or battle term can rescue the play.
    /// </summary>
    public NFloat HealingParam1 = 0, HealingParam2 = 1;
    public NFloat HealingFractionParam1 = 0, HealingFractionParam2 = 1;
    public NFloat BattleGoingOnParam1 = 0.4f, BattleGoingOnParam2 = 0.6f;
    public NFloat HealingFractionTrashholdFactor = 0.5f;
}

public partial class LavaRiftBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat UnitsDiedParam1 = 0, UnitsDiedParam2 = 1;
    public NFloat DamageDealtParam1 = 0.4f, DamageDealtParam2 = 0.6f;
    public NFloat UnitsDiedThinkFactor = 1;
    public NFloat DamageDealtThinkFactor = 300;
}

public partial class LightningBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat UnitsDiedParam1 = 0, UnitsDiedParam2 = 1;
    public NFloat DamageDealtParam1 = 0.4f, DamageDealtParam2 = 0.6f;
    public NFloat ManaRoiParam1 = 0, ManaRoiParam2 = 1;
    public NFloat UnitsDiedThinkFactor = 1;
    public NFloat DamageDealtThinkFactor = 300;
    public NFloat ManaRoiFactor = 6;
    public NFloat healthDamageFactor = 4000;
    /// <summary>
    /// The term moves only between 0.9 and 1, so it separates plays that are otherwise equal and
    /// costs at most a tenth of the score.
    /// </summary>
    public NFloat healthDamageParam1 = 0.9f, healthDamageParam2 = 0.1f;
}

public partial class MeteorBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    /// <summary>
    /// No pair of this card starts at 0, so with all four factors at 0 the product is still 0.2 ×
    /// 0.4 × 0.1 × 0.1 = 0.0008.
    /// </summary>
    public NFloat UnitsDiedParam1 = 0.2f, UnitsDiedParam2 = 0.8f;
    public NFloat DamageDealtParam1 = 0.4f, DamageDealtParam2 = 0.6f;
    public NFloat ManaRoiParam1 = 0.1f, ManaRoiParam2 = 0.9f;
    public NFloat EnemyDamageParam1 = 0.1f, EnemyDamageParam2 = 0.9f;
    public NFloat UnitsDiedThinkFactor = 1;
    public NFloat DamageDealtThinkFactor = 300;
}

public partial class PreparationBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat IsPreparationUsefulParam1 = 0, IsPreparationUsefulParam2 = 1;
}

public partial class RageBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat HighDamageUnitParam1 = 0, HighDamageUnitParam2 = 1;
    public NFloat SkeletonCountFactor = 5;
}

public partial class ResurrectionBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat ManaRoiParam1 = 0.2f, ManaRoiParam2 = 0.8f;
    public NFloat manaRoiFactor = 2;
    public NFloat healthBaseFactor = 134;
    public NFloat healthIncreaseByLevelFactor = 22;
}

public partial class ScorchingRayBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat UnitsDiedParam1 = 0, UnitsDiedParam2 = 1;
    /// <summary>
    /// The floor of 0.9 leaves the choice mostly to UnitsDied, whose term can fall to 0.
    /// </summary>
    public NFloat DamageDealtParam1 = 0.9f, DamageDealtParam2 = 0.1f;
    public NFloat UnitsDiedThinkFactor = 3;
    public NFloat UnitsDiedDamageThinkFactor = 1400;
    public NFloat DamageDealtThinkFactor = 4000;
}

public partial class TornadoBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat EnemyClosenessParam1 = 0, EnemyClosenessParam2 = 1;
    public NFloat EnemyStrongerParam1 = 0.3f, EnemyStrongerParam2 = 0.7f;
    /// <summary>
    /// LaneInDangerModifier also reads this, as a fraction of the grid width, so tuning it shifts
    /// the scores of unit cards too. On a grid 16 wide, an enemy counts as close when it is less
    /// than 4 from the wizard along x; exactly 4 does not count.
    /// </summary>
    public NFloat EnemyClosenessFactor = 0.25f;
    public NFloat EnemyStrongerByParam1 = 0.99f, EnemyStrongerByParam2 = 0.01f;
    public NFloat EnemyStrongerByFactor = 4000;
}
