/*
 * Scores placing this unit in a lane that the bot is already winning and where no fast enemy is
 * present. Strength is computed the same way for both sides, so the two values can be subtracted.
 */
using static Gloamcraft.Battle.CommonSpellUtilities;

namespace Gloamcraft.Battle;

public static class SpawnUnitCatapultUtility
{
    [Weighs(SpellType.SpawnUnit_Catapult)]
    internal static NFloat CalculateScore(CardInLane at) => CalculateScore(at.Own, at.Enemy, at.Settings);

    public static NFloat CalculateScore(List<Creep> myCreeps, List<Creep> enemyCreeps, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitCatapult!;
        var enemyStrength = DamageStrengthFactor(enemyCreeps, s.DamageToStrengthFactor);
        var myStrength = DamageStrengthFactor(myCreeps, s.DamageToStrengthFactor);
        // A lead of 750 gives 750 / 1500 = 0.5. An even or losing lane is clamped to 0, and since
        // WinningLaneParam1 defaults to 0 the score is then 0 too.
        var winning =
            MathNFloat.Min(NFloat.One, MathNFloat.Max(NFloat.Zero, (myStrength - enemyStrength) / s.WinningLaneScalerFactor));
        // A single fast enemy is enough to drop this term to 0.4; more of them change nothing.
        NFloat noFast = FastUnitCount(enemyCreeps, s.SpeedLimitFactor) < 1 ? 1 : 0;
        return s.GeneralParam * (s.WinningLaneParam1 + s.WinningLaneParam2 * winning)
            * (s.FastCreepsParam1 + s.FastCreepsParam2 * noFast);
    }
}

public partial class SpawnUnitCatapultBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat WinningLaneParam1 = 0, WinningLaneParam2 = 1;
    public NFloat FastCreepsParam1 = 0.4f, FastCreepsParam2 = 0.6f;
    public NFloat SpeedLimitFactor = 7;
    public NFloat DamageToStrengthFactor = 1.5f;
    public NFloat WinningLaneScalerFactor = 1500;
}

public partial class BrainMechanicsSettings
{
    [Streamed(Order = 42)] public SpawnUnitCatapultBrainSettings? SpawnUnitCatapult;
}
