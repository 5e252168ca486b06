/*
 * Chooses its branch by whether a Siege Goblin is alive. If one is, the tree tries to add another
 * and then to protect it; if none is, it tries to place the first one with a tank. When these fail
 * it plays a tank for a later turn, and the default pipeline comes last.
 */
namespace Gloamcraft.Battle;

/// <summary>Plays Siege Goblins behind tanks, in lanes that are already strong.</summary>
public class SiegeGoblinBehaviourTree : WizardPlayerBehaviourTree
{
    /// <summary>
    /// Must match the types that TankOnWeakestLane plays, because the protecting and the placing
    /// branch both search with this list.
    /// </summary>
    private readonly List<UnitType> tankTypes = [UnitType.Treant, UnitType.Brute, UnitType.ShieldBearer];

    protected override Behaviour<WizardAgent> CreateBlueprint()
    {
        BehavioursList = new();
        return SimpleSelector(
            new DebugBehaviour(),
            PlayAnotherSiegeGoblin(),
            ProtectSiegeGoblin(),
            GetFirstSiegeGoblin(),
            GetTankForSiegeGoblin(),
            DefaultStrategy());
    }

    public override string ToString() => "Siege Goblin behaviour tree";

    private static Behaviour<WizardAgent> PlayAnotherSiegeGoblin() => Sequence(
        new FriendlyUnitAliveChecker(UnitType.SiegeGoblin),
        new PlayCreepOnStrongestLaneWithoutSpecificCreepMaxDistBehaviour(
            SpellType.SpawnUnit_SiegeGoblin, UnitType.SiegeGoblin, false, false, 0));

    private Behaviour<WizardAgent> ProtectSiegeGoblin()
    {
        // Created once per tree and captured by the leaves: the third leaf fills cards, the fourth
        // turns them into ideas, and the last one chooses among those. Giving a leaf a different
        // list would cut this chain.
        var cards = new List<CardInfo>();
        var ideas = new List<AIIdea>();
        return Sequence(
            new FriendlyUnitAliveChecker(UnitType.SiegeGoblin),
            new UnitNeedsProtectionChecker(UnitType.SiegeGoblin, 0),
            new AddCurrentSpellsInHandExceptCertainBehaviour(cards, [SpellType.SpawnUnit_SiegeGoblin]),
            new CreateAndScorePossibilitiesBehavior(cards, ideas, null),
            new ChooseAndExecuteOptimalLaneBehaviour(ideas, UnitType.SiegeGoblin, 300, tankTypes));
    }

    /// <summary>
    /// Excludes ProtectSiegeGoblin, which needs a living Siege Goblin where this needs none. With 2
    /// maximum mana the third check fails, and the selector moves on to playing a tank.
    /// </summary>
    private Behaviour<WizardAgent> GetFirstSiegeGoblin() => Sequence(
        Invert(new FriendlyUnitAliveChecker(UnitType.SiegeGoblin)),
        new CreepInHandChecker(SpellType.SpawnUnit_SiegeGoblin),
        new MaxManaGreaterOrEqualChecker(3),
        new PlayCreepOnStrongLaneWithTank(SpellType.SpawnUnit_SiegeGoblin, tankTypes, 300));

    private static Behaviour<WizardAgent> GetTankForSiegeGoblin() => TankOnWeakestLane();

    /// <summary>
    /// Siege Goblins are left out, so a card that found no suitable lane above is not spent here.
    /// </summary>
    private static Behaviour<WizardAgent> DefaultStrategy() => Pipeline(SpellType.SpawnUnit_SiegeGoblin);
}
