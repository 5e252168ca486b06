/*
 * Supplies default scales for measures that several cards share and hangs them on
 * BrainMechanicsSettings as one nullable, streamed field.
 */
namespace Gloamcraft.Battle;

/// <summary>The values at which the factors shared by many cards reach 1.</summary>
public partial class CommonSpellUtilitiesBrainSettings : SpellBrainSettings
{
    public NFloat EnemyHighDamageCreepFactor = 120;
    public NFloat EnemyExtremelyLowDamageCreepFactor = 30;
    public NFloat EnemyLowDamageCreepFactor = 60;
    public NFloat EnemyRangedLowDamageCreepFactor = 60;
    public NFloat EnemyTankCreepFactor = 500;
    public NFloat EnemySwarmCreepsFactor = 10;
    /// <summary>
    /// Unlike the scales above, this is added to a score: LaneInDangerModifier returns it once,
    /// however many enemies are close.
    /// </summary>
    public NFloat LaneInDangerFactor = 0.5f;
}

public partial class BrainMechanicsSettings
{
    [Streamed(Order = 31)] public CommonSpellUtilitiesBrainSettings? CommonSpellUtilities;
}
