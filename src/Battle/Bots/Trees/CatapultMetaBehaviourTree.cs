/*
 * Builds a priority selector whose main branches depend on whether a friendly Catapult is alive.
 * Without one, the tree tries to place the first Catapult and otherwise a tank for it. With one,
 * it turns to Rage, protection and a further Catapult. The last stand and the threat response are
 * asked before either case, and the pipeline takes what is left.
 */
namespace Gloamcraft.Battle;

/// <summary>Plays a tank first and then a Catapult behind it.</summary>
public class CatapultMetaBehaviourTree : WizardPlayerBehaviourTree
{
    protected override Behaviour<WizardAgent> CreateBlueprint() => SimpleSelector(
        new DebugBehaviour(),
        DefendWhenHeavilyWounded(),
        RespondToThreat(),
        RageStrategy(),
        PreparationStrategy(),
        PlayPreparationStrategy(),
        ProtectCatapult(),
        GetFirstCatapult(),
        GetTankForCatapult(),
        PlayAnotherCatapult(),
        DefaultStrategy());

    public override string ToString() => "Catapult Meta Behaviour Tree";

    private static Behaviour<WizardAgent> DefendWhenHeavilyWounded() => LastStand();

    private static Behaviour<WizardAgent> RespondToThreat() =>
        ThreatResponse([SpellType.Spell_Arrows, SpellType.ScorchingRay, SpellType.LavaRift], null);

    private static Behaviour<WizardAgent> RageStrategy() => Sequence(
        new CreepInHandChecker(SpellType.Spell_Rage),
        new FriendlyUnitAliveChecker(UnitType.Catapult),
        new PlaySpellOnLaneWithFriendlyCreepBehaviour(SpellType.Spell_Rage, UnitType.Catapult, true));

    /// <summary>
    /// Stands before PlayPreparationStrategy in the selector, so a wait that holds the turn keeps
    /// another Preparation from being played.
    /// </summary>
    private static Behaviour<WizardAgent> PreparationStrategy() => WaitAfterPreparation();

    private static Behaviour<WizardAgent> PlayPreparationStrategy() => Sequence(
        new MaxManaGreaterOrEqualChecker(3), new CreepInHandChecker(SpellType.Preparation), new PlayPreparationBehaviour());

    /// <summary>The plays are not ranked here, so the last play for the lane is cast.</summary>
    private static Behaviour<WizardAgent> ProtectCatapult()
    {
        // The two lists are the link between the nodes: the hand goes into cards, the scoring node
        // turns cards into ideas, and the last node chooses among the ideas. In another order a
        // node would work on what an earlier run left behind.
        var cards = new List<CardInfo>();
        var ideas = new List<AIIdea>();
        return Sequence(
            new FriendlyUnitAliveChecker(UnitType.Catapult),
            new AddCurrentHandBehaviour(cards),
            new CreateAndScorePossibilitiesBehavior(cards, ideas, null),
            new ChooseAndExecuteOptimalLaneBehaviour(ideas, UnitType.Catapult, 2500, null));
    }

    /// <summary>
    /// Asked before the tank branch. At a maximum mana of 6 this sequence fails and only the tank
    /// branch can pass. From 7 on, the tank is the fallback when the Catapult finds no lane.
    /// </summary>
    private static Behaviour<WizardAgent> GetFirstCatapult() => Sequence(
        Invert(new FriendlyUnitAliveChecker(UnitType.Catapult)),
        new CreepInHandChecker(SpellType.SpawnUnit_Catapult),
        new MaxManaGreaterOrEqualChecker(7),
        new PlayCreepOnStrongLaneWithTank(SpellType.SpawnUnit_Catapult, null, 300));

    private static Behaviour<WizardAgent> GetTankForCatapult() => Sequence(
        Invert(new FriendlyUnitAliveChecker(UnitType.Catapult)),
        new CreepInHandChecker(SpellType.SpawnUnit_Catapult),
        new MaxManaGreaterOrEqualChecker(6),
        TankInHand(),
        PlayTank());

    /// <summary>
    /// Only tells whether one of the tanks is in hand. PlayTank has an order of its own, with
    /// StoneElemental before Druid, and that order decides which tank is tried first.
    /// </summary>
    private static Behaviour<WizardAgent> TankInHand() => SimpleSelector(
        new CreepInHandChecker(SpellType.SpawnUnit_Druid),
        new CreepInHandChecker(SpellType.SpawnUnit_StoneElemental),
        new CreepInHandChecker(SpellType.SpawnUnit_Brute));

    private static Behaviour<WizardAgent> PlayTank() => SimpleSelector(
        new PlayCreepOnStrongestLaneMaxDistBehaviour(SpellType.SpawnUnit_StoneElemental),
        new PlayCreepOnStrongestLaneMaxDistBehaviour(SpellType.SpawnUnit_Druid),
        new PlayCreepOnStrongestLaneMaxDistBehaviour(SpellType.SpawnUnit_Brute));

    /// <summary>
    /// Needs a living Catapult, the opposite of the two branches above, so their conditions do not
    /// overlap.
    /// </summary>
    private static Behaviour<WizardAgent> PlayAnotherCatapult() => Sequence(
        new FriendlyUnitAliveChecker(UnitType.Catapult),
        new PlayCreepOnStrongestLaneWithoutSpecificCreepMaxDistBehaviour(
            SpellType.SpawnUnit_Catapult, UnitType.Catapult, false, false, 300));

    private static Behaviour<WizardAgent> DefaultStrategy() => Pipeline(SpellType.SpawnUnit_Catapult, SpellType.Spell_Rage);
}
