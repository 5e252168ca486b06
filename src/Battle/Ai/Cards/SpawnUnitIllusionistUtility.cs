/*
 * Rates playing the Illusionist in one lane as a general weight times two weighted terms, one for
 * a clash between the sides and one for the absence of high-damage enemies.
 */
using static Gloamcraft.Battle.CommonSpellUtilities;

namespace Gloamcraft.Battle;

public static class SpawnUnitIllusionistUtility
{
    [Weighs(SpellType.SpawnUnit_Illusionist)]
    internal static NFloat CalculateScore(CardInLane at) => CalculateScore(at.Own, at.Enemy, at.Settings);

    public static NFloat CalculateScore(List<Creep> myCreeps, List<Creep> enemyCreeps, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitIllusionist!;
        var clash = BattleOnLaneFactor(myCreeps, enemyCreeps);
        var notHigh = NFloat.One - EnemyHighDamageCreepFactor(enemyCreeps, aiSettings);
        // With the defaults the clash matters more: without one but with notHigh at 1 the score is
        // 0.1, while a full clash with notHigh at 0 still gives 0.4.
        return s.GeneralParam * (s.SupportClashedParam1 + s.SupportClashedParam2 * clash)
            * (s.HighDamageParam1 + s.HighDamageParam2 * notHigh);
    }
}

public partial class SpawnUnitIllusionistBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat SupportClashedParam1 = 0.1f, SupportClashedParam2 = 0.9f;
    public NFloat HighDamageParam1 = 0.4f, HighDamageParam2 = 0.6f;
}

public partial class BrainMechanicsSettings
{
    [Streamed(Order = 37)] public SpawnUnitIllusionistBrainSettings? SpawnUnitIllusionist;
}
