namespace Gloamcraft.Battle;

public sealed partial class AIBrainV4
{
    private static readonly NFloat AheadOfEnemy = 0.2f;

    public List<AIIdeaResponse> SpawnCardThink(CardInfo card)
    {
        var settings = (SpawnUnitSpellSettings)card.Settings!;
        var ideas = new List<AIIdeaResponse>();
        var lanes = ShuffledLanes();
        var enemy = EnemyWizard.Owner;
        for (var i = 0; i < lanes.Count; i++)
        {
            var lane = lanes[i];
            var enemyCreeps = lane.GetCreeps(enemy)!;
            var maxDist = settings.MaxDistFromWizard(lane.Controller, Owner, lane);
            var at = new CardInLane(this, card, lane, aiSettings, maxDist);
            // A card that chooses its own positions returns them for the first lane, and the other lanes are skipped.
            if (BotCards.Plays(at) is { } plays)
                return plays;
            var score = BotCards.Score(at);
            var offset = UtilThink.RangedCreepPlacementOffset(enemyCreeps, lane, card, Owner, maxDist);
            if (card.SpellType == SpellType.SpawnUnit_Necromancer)
                offset = maxDist;
            var target = AheadOfWizard(MathNFloat.Max(NFloat.Zero, maxDist - offset), lane);
            if (score != NFloat.Zero)
                score += LaneInDangerModifier(enemyCreeps, MyWizard.Position);
            ideas.Add(new AIIdeaResponse(card, target, lane, score));
        }
        return ideas;
    }

    /// <summary>
    /// Returns a position right in front of each enemy in the lane, or as far ahead as possible when the lane has no enemy.
    /// </summary>
    public List<AIIdeaResponse> SpecialGenieThink(
        List<Creep> myCreeps, List<Creep> enemyCreeps, NFloat maxDistFromWizard, CardInfo card, Lane lane,
        BrainMechanicsSettings aiSettings) =>
        BeforeEachEnemy(
            enemyCreeps, maxDistFromWizard, card, lane,
            enemy => enemy == null
                ? SpawnUnitNinjaUtility.CalculateEmptyLaneScenarioScore(aiSettings)
                : SpawnUnitNinjaUtility.CalculateCounterScenarioScore(enemy, aiSettings));

    /// <summary>The same places as <see cref="SpecialGenieThink"/>.</summary>
    public List<AIIdeaResponse> SpecialStoneStatueThink(
        List<Creep> myCreeps, List<Creep> enemyCreeps, NFloat maxDistFromWizard, CardInfo card, Lane lane,
        BrainMechanicsSettings aiSettings) =>
        BeforeEachEnemy(
            enemyCreeps, maxDistFromWizard, card, lane,
            enemy => SpawnUnitStatueUtility.CalculateScore(
                myCreeps, enemyCreeps, enemy?.MyWizardDistance ?? maxDistFromWizard, aiSettings));

    private List<AIIdeaResponse> BeforeEachEnemy(
        List<Creep> enemyCreeps, NFloat maxDistFromWizard, CardInfo card, Lane lane, Func<Creep?, NFloat> score)
    {
        if (enemyCreeps.Count == 0)
            return [new AIIdeaResponse(card, AheadOfWizard(maxDistFromWizard, lane), lane, score(null))];
        return enemyCreeps.ConvertAll(
            enemy => new AIIdeaResponse(card, enemy.Position + enemy.Forward * AheadOfEnemy, lane, score(enemy)));
    }

    // On the right side this position lies behind the wizard. The summoning spell mirrors it.
    private NVector2 AheadOfWizard(NFloat distance, Lane lane)
    {
        var wizard = MyWizard.Position;
        return new NVector2(wizard.x + distance, wizard.y + lane.Position);
    }
}
