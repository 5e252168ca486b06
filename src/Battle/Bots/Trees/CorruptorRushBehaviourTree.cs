/*
 * Builds a priority selector around the Bane. Playing a Bane comes first, then preparation, then
 * cheap units in random order while no Bane is alive, then supporting spells, recycling and the
 * pipeline. Each spell branch is a sequence that checks the card, collects lanes in a list and
 * hands that list to the casting node. The lists are created with the tree and used again on later
 * ticks.
 */
namespace Gloamcraft.Battle;

/// <summary>Plays Banes with spells that support them, and cheap units while there is no Bane.</summary>
public class CorruptorRushBehaviourTree : WizardPlayerBehaviourTree
{
    /// <summary>
    /// Owner and its WizardPlayer must be set before this runs, because
    /// GetWarriorsAndArchersStrategy reads the randomness provider from them during building; it is
    /// an instance method for that reason. GetBaneStrategy stands near the top because its checkers
    /// can succeed without playing anything. That success ends the selector's turn, so no lower
    /// branch spends the mana.
    /// </summary>
    protected override Behaviour<WizardAgent> CreateBlueprint()
    {
        BehavioursList = new();
        return SimpleSelector(
            new DebugBehaviour(),
            GetBaneStrategy(),
            PreparationStrategy(),
            PlayPreparationStrategy(),
            GetWarriorsAndArchersStrategy(),
            GetSpellStrategy(),
            GetTornadoStrategy(),
            RecycleCardsStrategy(),
            DefaultStrategy());
    }

    public override string ToString() => "Reaper rush behaviour tree";

    /// <summary>While a Bane is alive, saves mana for another one that will be affordable soon.</summary>
    private static Behaviour<WizardAgent> GetBaneStrategy() => SimpleSelector(
        Sequence(
            new FriendlyUnitAliveChecker(UnitType.Bane),
            new CreepInHandChecker(SpellType.SpawnUnit_Bane),
            SimpleSelector(
                new PlayCreepOnStrongestLaneWithoutSpecificCreepMaxDistBehaviour(
                    SpellType.SpawnUnit_Bane, UnitType.Bane, false, true, -99999),
                new CardCanBePlayedInNextXSecondsChecker(SpellType.SpawnUnit_Bane, 3),
                new ManaPreparationActiveChecker())),
        Sequence(
            new CreepInHandChecker(SpellType.SpawnUnit_Bane),
            new PlayCreepOnStrongestLaneMaxDistBehaviour(SpellType.SpawnUnit_Bane)));

    /// <summary>
    /// Asked before PlayPreparationStrategy, so a wait that holds the turn keeps a second
    /// Preparation from being played.
    /// </summary>
    private static Behaviour<WizardAgent> PreparationStrategy() => WaitAfterPreparation();

    /// <summary>
    /// Preparation is tied to a living Bane here, while the Catapult tree ties it to maximum mana.
    /// </summary>
    private static Behaviour<WizardAgent> PlayPreparationStrategy() => Sequence(
        new CreepInHandChecker(SpellType.Preparation),
        new FriendlyUnitAliveChecker(UnitType.Bane),
        new PlayPreparationBehaviour());

    /// <summary>
    /// The order of these children must not change, because it decides which random number selects which child.
    /// </summary>
    private Behaviour<WizardAgent> GetWarriorsAndArchersStrategy() => Sequence(
        Invert(new FriendlyUnitAliveChecker(UnitType.Bane)),
        ProbabilitySelector(
            new PlayCreepOnEmptyLaneMaxDistBehaviour(SpellType.SpawnUnit_Archer, false),
            new PlayCreepOnStrongestLaneMaxDistBehaviour(SpellType.SpawnUnit_Warrior),
            new PlayCreepOnStrongestLaneMaxDistBehaviour(SpellType.SpawnUnit_Archer),
            new PlayCreepOnEmptyLaneMaxDistBehaviour(SpellType.SpawnUnit_Warrior, false),
            new PlayCreepOnEmptyLaneMaxDistBehaviour(SpellType.SpawnUnit_Statue, false))
        .WithProbabilities([0.2f, 0.2f, 0.2f, 0.2f, 0.2f], Owner.WizardPlayer.RandomnessProvider));

    /// <summary>
    /// The order is the preference among the spells: Freeze, for example, is considered only when
    /// neither the ray nor the lightning goes through.
    /// </summary>
    private static Behaviour<WizardAgent> GetSpellStrategy() =>
        SimpleSelector(RayIntoCrowd(), LightningBesideBane(), FreezeAroundBane(), RageAtCastle());

    private static Behaviour<WizardAgent> RayIntoCrowd()
    {
        // The list belongs to this branch alone. If the spell branches shared one, lanes found for
        // one spell could end up as targets of another.
        var lanes = new List<Lane>();
        return Sequence(
            new CanCreepBePlayedChecker(SpellType.ScorchingRay),
            new MoreThanXEnemyCreepsInALaneWhereSpecificFriendlyCreepIs(3, UnitType.Bane, lanes),
            new CastSpellOnTargetLaneBehaviour(lanes, SpellType.ScorchingRay));
    }

    private static Behaviour<WizardAgent> LightningBesideBane()
    {
        // The lane search has to run before the cast, which gets its targets only through this
        // list.
        var lanes = new List<Lane>();
        return Sequence(
            new CanCreepBePlayedChecker(SpellType.Lightning),
            new GetLanesWhereThereIsASpecificFriendlyCreep(lanes, UnitType.Bane, 0),
            new LightningValueCast(lanes));
    }

    private static Behaviour<WizardAgent> FreezeAroundBane()
    {
        // Two nodes work on the list before the cast: the first looks for lanes with a Bane, the
        // second checks the distance to enemy creeps there. The distance check relies on the first
        // having run.
        var lanes = new List<Lane>();
        return Sequence(
            new CanCreepBePlayedChecker(SpellType.Freeze),
            new GetLanesWhereThereIsASpecificFriendlyCreep(lanes, UnitType.Bane, 0),
            new CheckIfSpecificFriendlyCreepIsCloseToEnemyCreeps(UnitType.Bane, lanes),
            new CastSpellOnTargetLaneBehaviour(lanes, SpellType.Freeze));
    }

    private static Behaviour<WizardAgent> RageAtCastle()
    {
        // Built like the Freeze branch, except that the second check concerns the enemy castle.
        var lanes = new List<Lane>();
        return Sequence(
            new CanCreepBePlayedChecker(SpellType.Spell_Rage),
            new GetLanesWhereThereIsASpecificFriendlyCreep(lanes, UnitType.Bane, 0),
            new CheckIfSpecificFriendlyCreepIsCloseToEnemyCastle(UnitType.Bane, lanes),
            new CastSpellOnTargetLaneBehaviour(lanes, SpellType.Spell_Rage));
    }

    private static Behaviour<WizardAgent> GetTornadoStrategy() => TornadoAtCastle();

    /// <summary>
    /// These are the four spells that GetSpellStrategy casts. That branch stands earlier in the
    /// selector, so they are given up only when none of them could be used and the hand is full.
    /// </summary>
    private static Behaviour<WizardAgent> RecycleCardsStrategy() => Sequence(
        new CheckFullHandBehaviour(),
        new RecycleSpellBehaviour([SpellType.Freeze, SpellType.ScorchingRay, SpellType.Lightning, SpellType.Spell_Rage]));

    /// <summary>
    /// Both cards passed here have branches of their own above, so the pipeline is asked only after
    /// those have failed.
    /// </summary>
    private static Behaviour<WizardAgent> DefaultStrategy() => Pipeline(SpellType.SpawnUnit_Bane, SpellType.Spell_Tornado);
}
