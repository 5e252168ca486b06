/*
 * Orders the strategies so that a tank comes before the archers that stand behind it. Mana from an
 * active Preparation is spent first, even before the last stand of a wounded wizard. After the
 * tank and the Head Huntress come the other ranged units, a new Preparation and drawing a card.
 * The branches share no state, so their position in the selector alone sets their priority.
 */
namespace Gloamcraft.Battle;

/// <summary>Plays a tank in front, with the Head Huntress and other archers behind it.</summary>
public class HeadHuntressBehaviourTree : WizardPlayerBehaviourTree
{
    private const float AnyLane = -9999;

    /// <summary>
    /// DrawNextCardSequence receives Owner while the blueprint is being built, so the owner must be
    /// set before this method runs.
    /// </summary>
    protected override Behaviour<WizardAgent> CreateBlueprint() => SimpleSelector(
        new DebugBehaviour(),
        PlayStrongestAfterOffering(),
        DefendWhenHeavilyWounded(),
        GetTankStrategy(),
        GetHeadHuntressStrategy(),
        PlayRangeUnitsAfterHeadHuntress(),
        PlayOfferingsStrategy(),
        MetaDeckCommon.DrawNextCardSequence(Owner),
        PlayUnitBehindTank(),
        DefaultStrategy());

    public override string ToString() => "Head Huntress Behaviour Tree";

    /// <summary>Not used by the tree.</summary>
    public static Behaviour<WizardAgent> RespondToThreat() => ThreatResponseAtAnyPrice();

    /// <summary>Not used by the tree.</summary>
    public static Behaviour<WizardAgent> GetUndeadWarlordStrategy() =>
        UndeadWarlordWhenNear(PlayCreepOnWeakestLaneBehaviour.SpawnCreepDist.MaxDist);

    private static Behaviour<WizardAgent> PlayStrongestAfterOffering() => StrongestAfterPreparation(5, true);

    private static Behaviour<WizardAgent> DefendWhenHeavilyWounded() => LastStand();

    /// <summary>
    /// Goes on only when neither a Stone Elemental nor a Druid is alive: the inner selector
    /// succeeds if either one lives, and Invert turns that into a failure. One living tank is
    /// therefore enough to pass the turn to the archers.
    /// </summary>
    private static Behaviour<WizardAgent> GetTankStrategy() => Sequence(
        Invert(
            SimpleSelector(new FriendlyUnitAliveChecker(UnitType.StoneElemental), new FriendlyUnitAliveChecker(UnitType.Druid))),
        TankInHand(),
        PlayTank());

    private static Behaviour<WizardAgent> TankInHand() => SimpleSelector(
        new CreepInHandChecker(SpellType.SpawnUnit_StoneElemental), new CreepInHandChecker(SpellType.SpawnUnit_Druid));

    /// <summary>
    /// The order is a preference: the Druid is tried only when the leaf for the Stone Elemental
    /// fails.
    /// </summary>
    private static Behaviour<WizardAgent> PlayTank() => SimpleSelector(
        new PlayCreepOnStrongestLaneMaxDistBehaviour(SpellType.SpawnUnit_StoneElemental),
        new PlayCreepOnStrongestLaneMaxDistBehaviour(SpellType.SpawnUnit_Druid));

    /// <summary>Plays the most expensive unit that is affordable soon, which is not necessarily the Head Huntress.</summary>
    private static Behaviour<WizardAgent> GetHeadHuntressStrategy() => Sequence(
        new CardCanBePlayedInNextXSecondsChecker(SpellType.SpawnUnit_ArcherLeader, 3),
        new PlayStrongestCreepOnWeakestLaneInNextXSeconds(3, true));

    /// <summary>
    /// Nothing here checks for a living Head Huntress; "after" comes only from the place in the
    /// selector. Each card must be playable now, so an unaffordable Illusionist does not block the
    /// Archer Division.
    /// </summary>
    private static Behaviour<WizardAgent> PlayRangeUnitsAfterHeadHuntress() => Sequence(SimpleSelector(
        OnWeakestLaneIfPlayable(SpellType.SpawnUnit_Illusionist),
        OnWeakestLaneIfPlayable(SpellType.SpawnUnit_ArcherDivision),
        OnWeakestLaneIfPlayable(SpellType.SpawnUnit_FireWitch)));

    /// <summary>
    /// Up to 4 maximum mana, Preparation is cast whatever else is in the hand. Above that it needs
    /// a Head Huntress card to spend the mana on: at 6 maximum mana without SpawnUnit_ArcherLeader
    /// both branches fail and the card stays in the hand.
    /// </summary>
    private static Behaviour<WizardAgent> PlayOfferingsStrategy() => Sequence(
        new CreepInHandChecker(SpellType.Preparation),
        SimpleSelector(
            Sequence(new MaxManaLessOrEqualChecker(4), new PlayPreparationBehaviour()),
            Sequence(new CreepInHandChecker(SpellType.SpawnUnit_ArcherLeader), new PlayPreparationBehaviour())));

    private static Behaviour<WizardAgent> PlayUnitBehindTank() => Sequence(
        new PlayCreepOnStrongLaneWithTank(SpellType.SpawnUnit_GoblinMarksman, null, AnyLane),
        new PlayCreepOnStrongLaneWithTank(SpellType.SpawnUnit_Illusionist, null, AnyLane));

    private static Behaviour<WizardAgent> DefaultStrategy() => WholeHandPipeline();
}
