/*
 * Holds the entry point and the lane formula for the Statue card. The tagged entry returns ideas
 * from the brain's SpecialStoneStatueThink instead of a single number. The formula turns the
 * distance from the wizard into a share of the field width and feeds it to two factors, one for a
 * position far ahead and one for a position close to the wizard.
 */
namespace Gloamcraft.Battle;

/// <summary>A statue is useful right in front of the bot's own wizard, or far ahead where it opens the lane.</summary>
public static class SpawnUnitStatueUtility
{
    [Weighs(SpellType.SpawnUnit_Statue)]
    internal static List<AIIdeaResponse> Think(CardInLane at) =>
        at.Brain.SpecialStoneStatueThink(at.Own, at.Enemy, at.Reach, at.Card, at.Lane, at.Settings);

    public static NFloat CalculateScore(
        List<Creep> myCreeps, List<Creep> enemyCreeps, NFloat distFromWizard, BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.SpawnUnitStatue!;
        var wholeLane = TakeWholeLaneFactor(distFromWizard, aiSettings);
        var buffer = CreateBufferZoneFactor(distFromWizard, aiSettings);
        // The default limits exclude each other, so at most one factor is above 0. A share of 0.8
        // gives (0.2 + 0.64) * 0.1 = 0.084, a share of 0.2 gives 0.2 * (0.1 + 0.18) = 0.056, and a
        // share of 0.5 gives only 0.02.
        return s.GeneralParam * (s.TakeWholeLaneAsSpawningLaneParam1 + s.TakeWholeLaneAsSpawningLaneParam2 * wholeLane)
            * (s.BufferZoneInFrontOfMyCastleParam1 + s.BufferZoneInFrontOfMyCastleParam2 * buffer);
    }

    public static NFloat TakeWholeLaneFactor(NFloat distFromWizard, BrainMechanicsSettings aiSettings)
    {
        var share = ShareOfField(distFromWizard);
        // The share itself is returned, not 1, so the factor keeps growing with distance beyond
        // the limit.
        return share > aiSettings.SpawnUnitStatue!.TakeWholeLaneAsSpawningLaneFactor ? share : NFloat.Zero;
    }

    public static NFloat CreateBufferZoneFactor(NFloat distFromWizard, BrainMechanicsSettings aiSettings)
    {
        var share = ShareOfField(distFromWizard);
        // Within the zone a larger distance rates higher, up to the limit. At exactly 0.25 the
        // factor is already 0.
        return share < aiSettings.SpawnUnitStatue!.BufferZoneInFrontOfMyCastleFactor ? share : NFloat.Zero;
    }

    /// <summary>
    /// The width is read from the current battle, so these factors can only be computed while one
    /// is set up. Distances beyond the field count as 1.
    /// </summary>
    private static NFloat ShareOfField(NFloat distance) =>
        MathNFloat.Min(NFloat.One, distance / CurrentBattle.Controller.Grid.Width);
}

public partial class SpawnUnitStatueBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat BufferZoneInFrontOfMyCastleParam1 = 0.1f, BufferZoneInFrontOfMyCastleParam2 = 0.9f;
    public NFloat TakeWholeLaneAsSpawningLaneParam1 = 0.2f, TakeWholeLaneAsSpawningLaneParam2 = 0.8f;
    public NFloat ProtectBallistaParam1 = 0.5f, ProtectBallistaParam2 = 0.5f;
    public NFloat SwarmOfUnistParam1 = 0.65f, SwarmOfUnitsParam2 = 0.35f;
    public NFloat EnemyUnitWithHighDamageParam1 = 0.6f, EnemyUnitWithHighDamageParam2 = 0.4f;
    public NFloat TakeWholeLaneAsSpawningLaneFactor = 0.7f;
    public NFloat BufferZoneInFrontOfMyCastleFactor = 0.25f;
}

public partial class BrainMechanicsSettings
{
    [Streamed(Order = 25)] public SpawnUnitStatueBrainSettings? SpawnUnitStatue;
}
