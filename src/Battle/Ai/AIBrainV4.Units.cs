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
            var myCreeps = lane.GetCreeps(Owner)!;
            var enemyCreeps = lane.GetCreeps(enemy)!;
            var maxDist = settings.MaxDistFromWizard(lane.Controller, Owner, lane);
            // These two look at the first lane only.
            if (card.SpellType == SpellType.SpawnUnit_Ninja)
                return SpecialGenieThink(myCreeps, enemyCreeps, maxDist, card, lane, aiSettings);
            if (card.SpellType == SpellType.SpawnUnit_Statue)
                return SpecialStoneStatueThink(myCreeps, enemyCreeps, maxDist, card, lane, aiSettings);
            var score = ScoreUnit(card, lane, maxDist);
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

    private NFloat ScoreUnit(CardInfo card, Lane lane, NFloat maxDist)
    {
        var s = aiSettings;
        var enemySide = EnemyWizard.Owner;
        var own = lane.GetCreeps(Owner)!;
        var enemy = lane.GetCreeps(enemySide)!;
        var groups = lane.GetCreepGroups(enemySide)!;
        var lanes = CurrentBattle.Controller.AllLanes;
        var hand = WizardPlayer.CardsInHand;
        var wizardX = MyWizard.Position.x;
        return card.SpellType switch
        {
            SpellType.SpawnUnit_Druid => SpawnUnitDruidUtility.CalculateScore(own, enemy, maxDist, s),
            SpellType.SpawnUnit_StoneElemental => SpawnUnitStoneElementalUtility.CalculateScore(own, enemy, maxDist, s),
            SpellType.SpawnUnit_Warrior => SpawnUnitWarriorUtility.CalculateScore(own, enemy, maxDist, s),
            SpellType.SpawnUnit_Archer => SpawnUnitArcherUtility.CalculateScore(own, enemy, maxDist, s),
            SpellType.SpawnUnit_Skeleton => SpawnUnitSkeletonsUtility.CalculateScore(own, enemy, maxDist, s),
            SpellType.SpawnUnit_SkeletonSwarm => SpawnUnitSkeletonSwarmUtility.CalculateScore(own, enemy, maxDist, s),
            SpellType.SpawnUnit_WarriorTribe =>
                SpawnUnitTripletsUtility.CalculateScore(GetAllCreepsPerLaneForOwner(lanes, enemySide), s),
            SpellType.SpawnUnit_ArcherDivision => SpawnUnitArcherTribeUtility.CalculateScore(
                GetAllCreepsPerLaneForOwner(lanes, enemySide), GetAllCreepsPerLaneForOwner(lanes, Owner), hand, s),
            SpellType.SpawnUnit_Brute => SpawnUnitBruteUtility.CalculateScore(own, enemy, maxDist, s),
            SpellType.SpawnUnit_Punisher => SpawnUnitPunisherUtility.CalculateScore(own, enemy, maxDist, s),
            SpellType.SpawnUnit_Treant => SpawnUnitTreantUtility.CalculateScore(own, enemy, groups, maxDist, s),
            SpellType.SpawnUnit_UndeadWarlord => SpawnUnitUndeadWarlordUtility.CalculateScore(own, enemy, maxDist, s),
            SpellType.SpawnUnit_Abomination => SpawnUnitAbominationUtility.CalculateScore(own, enemy, maxDist, s),
            SpellType.SpawnUnit_Wraith => SpawnEngineWraithUtility.CalculateScore(own, enemy, maxDist, wizardX, card, s),
            SpellType.SpawnUnit_FireWitch => SpawnUnitFireWitchUtility.CalculateScore(own, enemy, groups, maxDist, s),
            SpellType.SpawnUnit_HellFiend => SpawnUnitHellFiendUtility.CalculateScore(own, enemy, s),
            SpellType.SpawnUnit_GoblinMarksman => SpawnUnitGoblinMarksmanUtility.CalculateScore(own, enemy, maxDist, wizardX, s),
            SpellType.SpawnUnit_SiegeGoblin => SpawnUnitBallistaUtility.CalculateScore(own, enemy, maxDist, wizardX, s),
            SpellType.SpawnUnit_ShieldBearer => SpawnEngineShieldBearerUtility.CalculateScore(own, enemy, maxDist, s),
            SpellType.SpawnUnit_Orvessa => SpawnUnitOrvessaUtility.CalculateScore(
                own, enemy, GetAllOtherCreeps(lanes, lane, Owner), GetAllOtherCreeps(lanes, lane, enemySide), maxDist, s),
            SpellType.SpawnUnit_ShapeShifter =>
                SpawnUnitShapeShifterUtility.CalculateScore(GetAllCreeps(lanes, Owner), GetAllCreeps(lanes, enemySide), s),
            SpellType.SpawnUnit_Highlander => SpawnUnitHighlanderUtility.CalculateScore(enemy, GetAllCreeps(lanes, enemySide), s),
            SpellType.SpawnUnit_Magic => SpawnUnitSpectreUtility.CalculateScore(GetAllCreeps(lanes, Owner), s),
            SpellType.SpawnUnit_Bane => SpawnUnitCorruptorUtility.CalculateScore(
                enemy, GetAllCreeps(lanes, enemySide), hand, WizardPlayer.MaxMana, s),
            SpellType.SpawnUnit_Necromancer =>
                SpawnUnitNecromancerUtility.CalculateScore(own, enemy, GetAllCreeps(lanes, enemySide), card.LevelInfo, s),
            SpellType.SpawnUnit_Illusionist => SpawnUnitIllusionistUtility.CalculateScore(own, enemy, s),
            SpellType.SpawnUnit_Catapult => SpawnUnitCatapultUtility.CalculateScore(own, enemy, s),
            SpellType.SpawnUnit_ArcherLeader => SpawnUnitArcherLeaderUtility.CalculateScore(own, GetAllCreeps(lanes, Owner), s),
            SpellType.SpawnUnit_Vampir => SpawnUnitVampirUtility.CalculateScore(
                enemy, MyWizard, CurrentBattle.Controller.Grid.HalfWidth, maxDist, GetAllCreeps(lanes, enemySide), s),
            _ => NFloat.Zero,
        };
    }
}
