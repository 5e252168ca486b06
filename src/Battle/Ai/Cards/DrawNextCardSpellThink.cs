/*
 * Offers the card as a single play whose score comes from the settings alone, whatever the state
 * of the battle. Think wraps the result of DrawNextCardUtility in an idea with no lane and a zero
 * position.
 */
namespace Gloamcraft.Battle;

/// <summary>This card affects the whole battle and has no target.</summary>
public static class DrawNextCardSpellThink
{
    [Weighs(SpellType.Deck_DrawNextCard)]
    internal static List<AIIdeaResponse> Think(CardInLane at) => Think(at.Card, at.Enemy, at.EnemyGroups, at.Settings);

    public static List<AIIdeaResponse> Think(
        CardInfo card, List<Creep> enemyCreeps, List<CreepGroup> enemyCreepGroups, BrainMechanicsSettings aiSettings) =>
        [new AIIdeaResponse(card, NVector2.zero, null, DrawNextCardUtility.CalculateScore(aiSettings))];
}

public static class DrawNextCardUtility
{
    public static NFloat CalculateScore(BrainMechanicsSettings aiSettings)
    {
        var s = aiSettings.DrawNextCard!;
        // With the defaults this is 1 * (0 + 1 * 1) = 1. GeneralParam scales it directly, so 0.5
        // would halve the score.
        return s.GeneralParam * (s.AlwaysParam1 + s.AlwaysParam2 * AlwaysFactor());
    }

    public static NFloat AlwaysFactor() => NFloat.One;
}

public partial class DrawNextCardBrainSettings : SpellBrainSettings
{
    public NFloat GeneralParam = 1;
    public NFloat AlwaysParam1 = 0, AlwaysParam2 = 1;
}

public partial class BrainMechanicsSettings
{
    [Streamed(Order = 8)] public DrawNextCardBrainSettings? DrawNextCard;
}
