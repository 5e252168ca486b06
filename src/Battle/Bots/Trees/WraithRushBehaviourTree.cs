/*
 * Runs two nested selectors. The outer one first checks whether an Orvessa is waiting for the next
 * mana point; if so, the turn ends before the inner one can spend mana. The inner selector answers
 * threats, supports a living Wraith, uses Preparation and Rage, and then prepares lanes and plays
 * new Wraiths. Several branches give way when a Wraith or an Orvessa should get the mana, and the
 * default pipeline leaves those cards out.
 */
namespace Gloamcraft.Battle;

/// <summary>Plays Wraiths, an army that holds the lanes, and an Orvessa that follows the Wraiths.</summary>
public class WraithRushBehaviourTree : WizardPlayerBehaviourTree
{
    private const float AnyLane = -99999;

    /// <summary>
    /// Some branches read Owner.WizardPlayer while they are being built, so the owner and its
    /// player must exist before this runs.
    /// </summary>
    protected override Behaviour<WizardAgent> CreateBlueprint()
    {
        BehavioursList = new();
        return SimpleSelector(
            WaitForManaTick(),
            SimpleSelector(
                new DebugBehaviour(),
                RespondToThreat(),
                FreezeStrategy(),
                GetOrvessaStrategy(),
                PreparationStrategy(),
                PlayPreparationStrategy(),
                GetRageStrategy(),
                GetLaneSpaceStrategy(),
                GetWraithStrategy(),
                GetTornadoStrategy(),
                GetStrenghtenLaneStrategy(),
                DefaultStrategy()));
    }

    public override string ToString() => "Wraith rush behaviour tree";

    /// <summary>
    /// Ends the turn while an Orvessa is scheduled for the next mana point. Cancels her when the Wraith has died or the enemy
    /// has enough mana to respond.
    /// </summary>
    private static Behaviour<WizardAgent> WaitForManaTick()
    {
        // Inverted so that a successful clear counts as a failure. That fails the surrounding
        // sequence, and the same turn continues with the normal strategies. For example, at 6
        // enemy mana the inverted check fails, this node clears the schedule, and the inner
        // selector runs. At 3 enemy mana the schedule stays and the last check decides.
        var forget = Invert(new ClearScheduledManaTickSpells());
        return Sequence(
            SimpleSelector(new FriendlyUnitAliveChecker(UnitType.Wraith), forget),
            SimpleSelector(Invert(new OpponentManaGreaterOrEqualChecker(5)), forget),
            new CheckIfSpellIsScheduledOnManaTick());
    }

    /// <summary>
    /// Leaves out Tornado, which this tree saves for enemies near the wizard. With null as the
    /// second list, no spell gets the special treatment that ThreatResponseAtAnyPrice asks for.
    /// </summary>
    private static Behaviour<WizardAgent> RespondToThreat() =>
        ThreatResponse([SpellType.Spell_Arrows, SpellType.ScorchingRay, SpellType.LavaRift], null);

    /// <summary>
    /// The Wraith must be alive and also fighting, so Freeze is not spent on one that is still
    /// walking unopposed.
    /// </summary>
    private static Behaviour<WizardAgent> FreezeStrategy() => Sequence(
        new CreepInHandChecker(SpellType.Freeze),
        new FriendlyUnitAliveChecker(UnitType.Wraith),
        new UnitInConflictChecker(UnitType.Wraith),
        new PlaySpellOnLaneWithFriendlyCreepBehaviour(SpellType.Freeze, UnitType.Wraith, true));

    /// <summary>
    /// Plays Orvessa immediately when the Wraith is fighting. Otherwise schedules her for the next mana point while the enemy
    /// has little mana.
    /// </summary>
    private static Behaviour<WizardAgent> GetOrvessaStrategy() => Sequence(
        new FriendlyUnitAliveChecker(UnitType.Wraith),
        SimpleSelector(
            Sequence(
                new CanCreepBePlayedChecker(SpellType.SpawnUnit_Orvessa),
                new UnitInConflictChecker(UnitType.Wraith),
                PlaceOrvessa(false)),
            SimpleSelector(
                Sequence(Invert(new OpponentManaGreaterOrEqualChecker(5)), PlaceOrvessa(true)),
                PlaceOrvessa(false))));

    /// <summary>
    /// Prefers an empty lane and falls back to the strongest lane without a Wraith. With
    /// castOnManaTick the cast is put off, and WaitForManaTick then guards it in the following
    /// turns. With a Wraith that is not fighting, 3 enemy mana leads to the delayed cast first,
    /// while 6 enemy mana leads straight to the immediate one.
    /// </summary>
    private static Behaviour<WizardAgent> PlaceOrvessa(bool castOnManaTick) => SimpleSelector(
        new PlayCreepOnEmptyLaneMaxDistBehaviour(SpellType.SpawnUnit_Orvessa, castOnManaTick),
        new PlayCreepOnStrongestLaneWithoutSpecificCreepMaxDistBehaviour(
            SpellType.SpawnUnit_Orvessa, UnitType.Wraith, castOnManaTick, true, AnyLane));

    /// <summary>
    /// Stands before PlayPreparationStrategy, so while one Preparation is active the tree first
    /// considers waiting for a card before it casts another.
    /// </summary>
    private static Behaviour<WizardAgent> PreparationStrategy() => WaitAfterPreparation();

    private static Behaviour<WizardAgent> PlayPreparationStrategy() => PreparationInHand();

    /// <summary>
    /// The default pipeline leaves Rage out, so this is the branch that decides when to cast it.
    /// </summary>
    private static Behaviour<WizardAgent> GetRageStrategy() =>
        Sequence(new CanCreepBePlayedChecker(SpellType.Spell_Rage), new PlayRageBehaviour());

    /// <summary>Plays a unit in a lane without friendly units, unless a Wraith or an Orvessa is waiting for mana.</summary>
    private Behaviour<WizardAgent> GetLaneSpaceStrategy() => Sequence(
        new AtLeastOneLaneWithNoFriendlyUnitsChecker(Owner.WizardPlayer.Owner),
        Invert(Sequence(
            new AtLeastOneLaneWithFriendlyUnitsAndNoEnemyUnitsChecker(Owner.WizardPlayer),
            new CreepInHandChecker(SpellType.SpawnUnit_Wraith))),
        NoOrvessaWaits(),
        SimpleSelector(
            Sequence(new MaxManaGreaterOrEqualChecker(5), OnEmptyLane(SpellType.SpawnUnit_Brute)),
            Sequence(new MaxManaGreaterOrEqualChecker(4), OnEmptyLane(SpellType.SpawnUnit_Druid)),
            SimpleSelector(
                OnStrongestLane(SpellType.SpawnUnit_Brute),
                OnEmptyLane(SpellType.SpawnUnit_Archer),
                OnEmptyLane(SpellType.SpawnUnit_Warrior),
                OnEmptyLane(SpellType.SpawnUnit_Statue))));

    /// <summary>
    /// Needs a lane that already holds friendly units, and gives way to an Orvessa that could
    /// follow a living Wraith. The three leaves are tried in order, so the strongest lane is used
    /// only when the healthiest and the empty lane both fail.
    /// </summary>
    private Behaviour<WizardAgent> GetWraithStrategy() => Sequence(
        new CanCreepBePlayedChecker(SpellType.SpawnUnit_Wraith),
        new AtLeastOneLaneWithFriendlyUnitsChecker(Owner.WizardPlayer.Owner),
        NoOrvessaWaits(),
        SimpleSelector(
            new PlayWraithInHealthiestLaneBehaviour(),
            new PlayWraithInEmptyLaneBehaviour(),
            new PlayWraithInStrongestLaneBehaviour()));

    private static Behaviour<WizardAgent> GetTornadoStrategy() => TornadoAtCastle();

    /// <summary>
    /// Gives up when a Wraith card is in the hand and some lane has friendly units, which saves the
    /// mana for GetWraithStrategy. Otherwise maximum mana sets the first choice: at 5 the Brute is
    /// tried and then the Druid, at 4 the Druid, and below that only the Archer, the Warrior and
    /// the Statue.
    /// </summary>
    private Behaviour<WizardAgent> GetStrenghtenLaneStrategy() => Sequence(
        Invert(Sequence(
            new AtLeastOneLaneWithFriendlyUnitsChecker(Owner.WizardPlayer.Owner),
            new CreepInHandChecker(SpellType.SpawnUnit_Wraith))),
        NoOrvessaWaits(),
        SimpleSelector(
            Sequence(new MaxManaGreaterOrEqualChecker(5), OnStrongestLane(SpellType.SpawnUnit_Brute)),
            Sequence(new MaxManaGreaterOrEqualChecker(4), OnStrongestLane(SpellType.SpawnUnit_Druid)),
            SimpleSelector(
                OnStrongestLane(SpellType.SpawnUnit_Archer),
                OnStrongestLane(SpellType.SpawnUnit_Warrior),
                OnStrongestLane(SpellType.SpawnUnit_Statue))));

    /// <summary>
    /// These four cards depend on timing and have their own branches above, so the general scoring
    /// must not spend them.
    /// </summary>
    private static Behaviour<WizardAgent> DefaultStrategy() =>
        Pipeline(SpellType.SpawnUnit_Wraith, SpellType.Spell_Rage, SpellType.SpawnUnit_Orvessa, SpellType.Spell_Tornado);

    /// <summary>
    /// Fails only when a Wraith is alive and an Orvessa is in the hand; if either is missing, it
    /// succeeds. Branches that would spend mana on other cards use it as a gate.
    /// </summary>
    private static Behaviour<WizardAgent> NoOrvessaWaits() => Invert(Sequence(
        new FriendlyUnitAliveChecker(UnitType.Wraith), new CreepInHandChecker(SpellType.SpawnUnit_Orvessa)));

    private static Behaviour<WizardAgent> OnEmptyLane(SpellType card) =>
        new PlayCreepOnEmptyOrFriendlyEmptyLaneMaxDistBehaviour(card);

    /// <summary>
    /// Used by both lane branches, so a change here affects opening a lane as well as strengthening
    /// one.
    /// </summary>
    private static Behaviour<WizardAgent> OnStrongestLane(SpellType card) => new PlayCreepOnStrongestLaneMaxDistBehaviour(card);
}
