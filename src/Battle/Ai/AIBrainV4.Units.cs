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
            // A card that finds its places itself looks at the first lane only.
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

    /// <summary>Right in front of each enemy of the lane, or as far ahead as possible when there is none.</summary>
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

    // For the right side this lies behind the wizard; the summoning spell mirrors it.
    private NVector2 AheadOfWizard(NFloat distance, Lane lane)
    {
        var wizard = MyWizard.Position;
        return new NVector2(wizard.x + distance, wizard.y + lane.Position);
    }
}
