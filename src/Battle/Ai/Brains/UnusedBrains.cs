/*
 * Holds settings as plain public fields with default values; there is no logic here and no order
 * of calls to keep. The initializers run when a record is constructed, so a field has its default
 * until something assigns it. The records derive from SpellBrainSettings, some through
 * AOESpellBrainSettings, so a type test for the latter also matches Meteor, Poison, Rage, Stasis
 * and Tornado. Numbers are float or int here, while the settings that the scoring methods read are
 * NFloat. HealingWaveSpellBrainSettings is a separate type from HealingWaveBrainSettings, which
 * the healing wave score uses.
 */
namespace Gloamcraft.Battle;

// Records of cards that bots no longer score. Stored streams may contain them, so their ids and fields must stay.

public partial class AOESpellBrainSettings : SpellBrainSettings;
public partial class AbsorbSpellBrainSettings : SpellBrainSettings;
public partial class BrothersInArmsSpellBrainSettings : SpellBrainSettings;
public partial class CleanseSpellBrainSettings : SpellBrainSettings;
public partial class DeathRaySpellBrainSettings : SpellBrainSettings;
public partial class FireballSpellBrainSettings : SpellBrainSettings;
public partial class HealingWaveSpellBrainSettings : SpellBrainSettings;
public partial class MakeHealerSpellBrainSettings : SpellBrainSettings;
public partial class MeteorSpellBrainSettings : AOESpellBrainSettings;
public partial class RecycleSpellBrainSettings : SpellBrainSettings;
public partial class ResurrectSpellBrainSettings : SpellBrainSettings;
public partial class StasisSpellBrainSettings : AOESpellBrainSettings;
public partial class SummonerCircleBrainSettings : SpellBrainSettings;
public partial class TauntSpellBrainSettings : SpellBrainSettings;
public partial class TornadoSpellBrainSettings : AOESpellBrainSettings;

public partial class CloneSpellBrainSettings : SpellBrainSettings
{
    public bool knowHowToCast = true;
}

public partial class ConsumeMagicSpellBrainSettings : SpellBrainSettings
{
    public float guardianBuffedMultiplier = 3;
}

public partial class EntangleSpellBrainSettings : SpellBrainSettings
{
    public float RadiusForMyCreeps = 3;
}

public partial class GiantGrowthBrainSettings : SpellBrainSettings
{
    public float MinHealth = 4;
    public float MultiplierWhenBufSpell = 3;
    /// <summary>
    /// Written as a fraction, in line with CurrentHealthPercent, which the scoring code compares
    /// with one half: 0.65 stands for 65 percent.
    /// </summary>
    public float MinHealthPercentage = 0.65f;
}

public partial class HasteSpellBrainSettings : SpellBrainSettings
{
    public float BuffedGuardianMultiplier = 3;
}

public partial class HealSpellBrainSettings : SpellBrainSettings
{
    public float DeadAnywayPercent = 0.2f;
    public float DeadAnywayArea = 1;
    public float Multiplier = 4;
    public float PoisonOrBlizzardMultiplier = 2;
    public float NearEnemyWizardMultiplier = 5;
}

public partial class LightingSpellBrainSettings : SpellBrainSettings
{
    /// <summary>
    /// Not the settings of the Lightning card: LightningUtility reads LightningBrainSettings, so a
    /// change here does not move its score.
    /// </summary>
    public float chargeMultiplier = 3;
}

public partial class MarksmanSpiritSpellBrainSettings : SpellBrainSettings
{
    public float NotAttackingMultiplier = 1.1f;
    public float AdditionForBuff = 10;
    public float GuardianIsBuffedMultiplier = 1.5f;
}

public partial class MindControlBrainMechanicsSettings : SpellBrainSettings
{
    /// <summary>
    /// Despite the ending of its name, this type is a SpellBrainSettings and not a
    /// BrainMechanicsSettings, so it cannot be passed to a scoring method as aiSettings.
    /// </summary>
    public bool knowHowToCast = true;
}

public partial class OverloadSpellBrainSettings : SpellBrainSettings
{
    public float MinHealth = 4;
    public float MultiplierWhenBufSpell = 3;
    /// <summary>
    /// GiantGrowthBrainSettings declares the same three field names, but nothing ties the two types
    /// together. The defaults differ only here, 0.5 against 0.65, and a change to one leaves the
    /// other as it is.
    /// </summary>
    public float MinHealthPercentage = 0.5f;
}

public partial class PlagueSpellBrainSettings : SpellBrainSettings
{
    public float SetCurrentHealthTo = 1;
}

public partial class PoisonSpellBrainSettings : AOESpellBrainSettings
{
    /// <summary>
    /// The three limits are int, so they hold whole numbers only. Only a count of 0 is less than
    /// the default of 1.
    /// </summary>
    public int SkipPriorityWhenNumOfEnemiesLessThan = 1;
    public int SkipPriorityWhenValueLessThan = 50;
    public int SkipPriorityWhenNumOfFriendlyGraterThan = 1;
}

public partial class PolymorphSpellBrainSettings : SpellBrainSettings
{
    public bool knowHowToCast = true;
}

public partial class RageSpellBrainSettings : AOESpellBrainSettings
{
    public float MinHealth = 15;
    public bool CastOnlyWhenWizardInDanger = true;
}

public partial class RepelSpellBrainSettings : SpellBrainSettings
{
    public float chargeMultiplier = 3;
}

public partial class RighteousSmashSpellBrainSettings : SpellBrainSettings
{
    public float chargeMultiplier = 2;
}

public partial class SacrificeSpellBrainSettings : SpellBrainSettings
{
    public float MinCreepDistanceFromSacrifice = 4;
    public float MinEnemyCreepDistanceFromSacrifice = 3;
}

public partial class ShacklesSpellBrainSettings : SpellBrainSettings
{
    public float chargeMultiplier = 3;
}

public partial class SpawnHealerSpellBrainSettings : SpellBrainSettings
{
    public bool knowHowToCast = true;
}

public partial class SpawnTowerSpellBrainSettings : SpellBrainSettings
{
    public float MyWizardInDangerHelathPercentage = 0.3f;
    /// <summary>
    /// A whole number of ticks, whereas NTicksAhead of VampirismSpellBrainSettings is a float with
    /// the same default of 3.
    /// </summary>
    public int CalculateNTicksAhead = 3;
    public float DividerWhenMyWizardNotInDanger = 3;
}

public partial class SpawnUnitBrainMechanicsSettings : SpellBrainSettings
{
    /// <summary>
    /// The default of 1 is neutral for a multiplier: it leaves the multiplied value as it was.
    /// </summary>
    public float UnitMultiplier = 1;
}

public partial class UltimateSpellBrainSettings : SpellBrainSettings
{
    public float HowGoodItIs = 2000;
}

public partial class UndeathSpellBrainSettings : SpellBrainSettings
{
    public float chargeMultiplier = 5;
    public float buffMultiplier = 3;
    public float undeathConstant = 20;
}

public partial class VampirismSpellBrainSettings : SpellBrainSettings
{
    public float NTicksAhead = 3;
}
