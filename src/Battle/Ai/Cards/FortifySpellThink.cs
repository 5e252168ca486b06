/*
 * Gives the card a fixed score, set by its settings and not by the units in the lane, and returns
 * it as one play without a lane. To change how eagerly bots play it, change FortifyBrainSettings.
 */
namespace Gloamcraft.Battle;

/// <summary>This card affects the whole battle and has no target.</summary>
public static class FortifySpellThink
{
    [Weighs(SpellType.Spell_Fortify)]
    internal static List<AIIdeaResponse> Think(CardInLane at) => Think(at.Card, at.Enemy, at.EnemyGroups, at.Settings);

    public static List<AIIdeaResponse> Think(
        CardInfo card, List<Creep> enemyCreeps, List<CreepGroup> enemyCreepGroups, BrainMechanicsSettings aiSettings) =>
        [new AIIdeaResponse(card, NVector2.zero, null, FortifyUtility.CalculateScore(aiSettings))];
}

public static class FortifyUtility
{
    public static NFloat CalculateScore(BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.Fortify!;
        // Since the factor is one, the two Always parameters simply add up: 0 + 1 by default, for
        // a score of 1.
        return s.GeneralParam * (s.AlwaysParam1 + s.AlwaysParam2 * AlwaysFactor());
    }

    public static NFloat AlwaysFactor() => NFloat.One;
}

public partial class FortifyBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat AlwaysParam1 = 0, AlwaysParam2 = 1;
}

public partial class BrainMechanicsSettings
{
    [Streamed(Order = 5)] public FortifyBrainSettings? Fortify;
}
