namespace Gloamcraft.Battle;

/// <summary>
/// Strategies that several trees share. Each call creates new nodes with their own working lists. A strategy that ends in a
/// leaf that saves mana ends every turn until its card has left the hand.
/// </summary>
public abstract partial class WizardPlayerBehaviourTree
{
    /// <summary>Casts the best play of the hand. The excluded cards are played only by the tree's own strategies.</summary>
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

    /// <summary>Casts the best play of all cards in the hand. With an empty hand only the last step fails.</summary>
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

    /// <summary>Kills an enemy Wraith or Catapult, even with a spell whose score is otherwise low.</summary>
    protected static Behaviour<WizardAgent> ThreatResponseAtAnyPrice()
    {
        List<SpellType> spells = [SpellType.Spell_Arrows, SpellType.ScorchingRay, SpellType.LavaRift, SpellType.Spell_Tornado];
        return ThreatResponse(spells, spells);
    }

    /// <summary>While Preparation is active, waits for a card that will be affordable soon.</summary>
    protected static Behaviour<WizardAgent> WaitAfterPreparation() =>
        Sequence(new ManaPreparationActiveChecker(), new WaitForMoreManaBehaviour(3));

    /// <summary>Casts Tornado on enemies close to the wizard.</summary>
    protected static Behaviour<WizardAgent> TornadoAtCastle()
    {
        var lanes = new List<Lane>();
        return Sequence(
            new CanCreepBePlayedChecker(SpellType.Spell_Tornado),
            new EnemyUnitsAloneAndCloseToCastleChecker(lanes),
            new CastSpellOnTargetLaneBehaviour(lanes, SpellType.Spell_Tornado));
    }

    /// <summary>When the wizard is almost defeated, casts the best play for the most endangered lane.</summary>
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

    /// <summary>Plays the unit whose strength depends on the size of the army, once there is an army.</summary>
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

    /// <summary>While Preparation is active, plays the most expensive unit that is affordable soon.</summary>
    protected static Behaviour<WizardAgent> StrongestAfterPreparation(int seconds, bool alwaysPlayOnStrongest) => Sequence(
        new ManaPreparationActiveChecker(), new PlayStrongestCreepOnWeakestLaneInNextXSeconds(seconds, alwaysPlayOnStrongest));

    protected static Behaviour<WizardAgent> OnWeakestLane(SpellType card) =>
        new PlayCreepOnWeakestLaneBehaviour(card, PlayCreepOnWeakestLaneBehaviour.SpawnCreepDist.MaxDist);

    protected static Behaviour<WizardAgent> OnWeakestLaneIfPlayable(SpellType card) =>
        Sequence(new CanCreepBePlayedChecker(card), OnWeakestLane(card));

    /// <summary>Plays the first tank that is affordable now.</summary>
    protected static Behaviour<WizardAgent> TankOnWeakestLane() => SimpleSelector(
        OnWeakestLaneIfPlayable(SpellType.SpawnUnit_Treant),
        OnWeakestLaneIfPlayable(SpellType.SpawnUnit_Brute),
        OnWeakestLaneIfPlayable(SpellType.SpawnUnit_ShieldBearer));
}
