namespace Gloamcraft.Battle;

/// <summary>
/// Strategies that several trees share. Each call makes new nodes with new working lists. Where a strategy ends in a leaf
/// that saves mana, it ends every thought until its card has left the hand.
/// </summary>
public abstract partial class WizardPlayerBehaviourTree
{
    /// <summary>Casts the best play of the hand, without some cards that only the tree's own strategies play.</summary>
    protected static Behaviour<WizardAgent> Pipeline(params List<SpellType> exceptSpells)
    {
        var cards = new List<CardInfo>();
        var ideas = new List<AIIdea>();
        return Sequence(
            new AddCurrentSpellsInHandExceptCertainBehaviour(cards, exceptSpells),
            new CreateAndScorePossibilitiesBehavior(cards, ideas, null),
            new RankPossibilitiesBehaviour(ideas),
            new ChooseAndExecuteSubOptimalBehaviour(ideas));
    }

    /// <summary>The same with every card. An empty hand fails at its end only.</summary>
    protected static Behaviour<WizardAgent> WholeHandPipeline()
    {
        var cards = new List<CardInfo>();
        var ideas = new List<AIIdea>();
        return Sequence(
            new AddCurrentHandBehaviour(cards),
            new CreateAndScorePossibilitiesBehavior(cards, ideas, null),
            new RankPossibilitiesBehaviour(ideas),
            new ChooseAndExecuteSubOptimalBehaviour(ideas));
    }

    /// <summary>Kills an enemy Wraith or Catapult with one of these spells.</summary>
    protected static Behaviour<WizardAgent> ThreatResponse(List<SpellType> spells, List<SpellType>? defensiveSpells)
    {
        var threat = new List<Creep>();
        var cards = new List<CardInfo>();
        var ideas = new List<AIIdea>();
        return Sequence(
            new IdentifyThreatBehaviour(threat),
            new AddCurrentSpellsInHandBehaviour(cards, spells),
            new CreateAndScorePossibilitiesBehavior(cards, ideas, defensiveSpells),
            new RankPossibilitiesBehaviour(ideas),
            new ChooseAndExecuteRemoveThreatBehaviour(ideas, threat));
    }

    /// <summary>With spells that need not be good otherwise.</summary>
    protected static Behaviour<WizardAgent> ThreatResponseAtAnyPrice()
    {
        List<SpellType> spells = [SpellType.Spell_Arrows, SpellType.ScorchingRay, SpellType.LavaRift, SpellType.Spell_Tornado];
        return ThreatResponse(spells, spells);
    }

    /// <summary>While a Preparation works, waits for a card that is almost within reach.</summary>
    protected static Behaviour<WizardAgent> WaitAfterPreparation() =>
        Sequence(new ManaPreparationActiveChecker(), new WaitForMoreManaBehaviour(3));

    /// <summary>Blows enemies away from the wizard.</summary>
    protected static Behaviour<WizardAgent> TornadoAtCastle()
    {
        var lanes = new List<Lane>();
        return Sequence(
            new CanCreepBePlayedChecker(SpellType.Spell_Tornado),
            new EnemyUnitsAloneAndCloseToCastleChecker(lanes),
            new CastSpellOnTargetLaneBehaviour(lanes, SpellType.Spell_Tornado));
    }

    /// <summary>When the wizard is about to fall, the best play for the most endangered lane.</summary>
    protected static Behaviour<WizardAgent> LastStand()
    {
        var cards = new List<CardInfo>();
        var ideas = new List<AIIdea>();
        return Sequence(
            new CastleBelowPercentHealthChecker(0.25f),
            new AddCurrentHandBehaviour(cards),
            new CreateAndScorePossibilitiesBehavior(cards, ideas, null),
            new RankPossibilitiesBehaviour(ideas),
            new SelectOnlyEndangeredLane(ideas),
            new ChooseAndExecuteSubOptimalBehaviour(ideas));
    }

    /// <summary>The unit that grows with the army, once there is one.</summary>
    protected static Behaviour<WizardAgent> MagicWithArmy() => Sequence(
        new FriendlyCreepsAliveChecker(6),
        new CreepInHandChecker(SpellType.SpawnUnit_Magic),
        SimpleSelector(
            OnWeakestLane(SpellType.SpawnUnit_Magic),
            new CardCanBePlayedInNextXSecondsChecker(SpellType.SpawnUnit_Magic, 3)));

    protected static Behaviour<WizardAgent> UndeadWarlordWhenNear(PlayCreepOnWeakestLaneBehaviour.SpawnCreepDist distance) =>
        Sequence(
            new CardCanBePlayedInNextXSecondsChecker(SpellType.SpawnUnit_UndeadWarlord, 4),
            new PlayCreepOnWeakestLaneBehaviour(SpellType.SpawnUnit_UndeadWarlord, distance));

    protected static Behaviour<WizardAgent> PreparationInHand() =>
        Sequence(new CreepInHandChecker(SpellType.Preparation), new PlayPreparationBehaviour());

    protected static Behaviour<WizardAgent> UsefulPreparation() => Sequence(
        new CreepInHandChecker(SpellType.Preparation), new ManaOfferingUsefullChecker(), new PlayPreparationBehaviour());

    /// <summary>While a Preparation works, the dearest unit within reach.</summary>
    protected static Behaviour<WizardAgent> StrongestAfterPreparation(int seconds, bool alwaysPlayOnStrongest) => Sequence(
        new ManaPreparationActiveChecker(), new PlayStrongestCreepOnWeakestLaneInNextXSeconds(seconds, alwaysPlayOnStrongest));

    protected static Behaviour<WizardAgent> OnWeakestLane(SpellType card) =>
        new PlayCreepOnWeakestLaneBehaviour(card, PlayCreepOnWeakestLaneBehaviour.SpawnCreepDist.MaxDist);

    protected static Behaviour<WizardAgent> OnWeakestLaneIfPlayable(SpellType card) =>
        Sequence(new CanCreepBePlayedChecker(card), OnWeakestLane(card));

    /// <summary>The first tank that can be played now.</summary>
    protected static Behaviour<WizardAgent> TankOnWeakestLane() => SimpleSelector(
        OnWeakestLaneIfPlayable(SpellType.SpawnUnit_Treant),
        OnWeakestLaneIfPlayable(SpellType.SpawnUnit_Brute),
        OnWeakestLaneIfPlayable(SpellType.SpawnUnit_ShieldBearer));
}
