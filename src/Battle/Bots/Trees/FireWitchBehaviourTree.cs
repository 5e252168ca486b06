/*
 * Builds a selector whose branches depend on whether a Fire Witch is alive. If one is, the tree
 * tries to add another and then to protect her; if none is, it tries to place the first one with a
 * tank. When these fail it plays a tank itself, which a later turn can build on, and only then
 * falls back to the default pipeline.
 */
namespace Gloamcraft.Battle;

/// <summary>Plays Fire Witches behind tanks.</summary>
public class FireWitchBehaviourTree : WizardPlayerBehaviourTree
{
    /// <summary>
    /// These are the same three types that TankOnWeakestLane plays. Keep them in step, or the tree
    /// plays tanks that its other branches do not look for.
    /// </summary>
    private readonly List<UnitType> tankTypes = [UnitType.Treant, UnitType.Brute, UnitType.ShieldBearer];

    protected override Behaviour<WizardAgent> CreateBlueprint()
    {
        BehavioursList = new();
        return SimpleSelector(
            new DebugBehaviour(),
            PlayAnotherFireWitch(),
            ProtectFireWitch(),
            GetFirstFireWitch(),
            GetTankForFireWitch(),
            DefaultStrategy());
    }

    public override string ToString() => "Fire Witch behaviour tree";

    private static Behaviour<WizardAgent> PlayAnotherFireWitch() => Sequence(
        new FriendlyUnitAliveChecker(UnitType.FireWitch),
        new PlayCreepOnStrongestLaneWithoutSpecificCreepMaxDistBehaviour(
            SpellType.SpawnUnit_FireWitch, UnitType.FireWitch, false, false, 0));

    private Behaviour<WizardAgent> ProtectFireWitch()
    {
        // The leaves below hand their results on through these two lists, so they must share the
        // same instances and keep their order: collect, score, choose.
        var cards = new List<CardInfo>();
        var ideas = new List<AIIdea>();
        return Sequence(
            new FriendlyUnitAliveChecker(UnitType.FireWitch),
            new UnitNeedsProtectionChecker(UnitType.FireWitch, 100),
            new AddCurrentSpellsInHandExceptCertainBehaviour(cards, [SpellType.SpawnUnit_FireWitch]),
            new CreateAndScorePossibilitiesBehavior(cards, ideas, null),
            new ChooseAndExecuteOptimalLaneBehaviour(ideas, UnitType.FireWitch, 300, tankTypes));
    }

    private Behaviour<WizardAgent> GetFirstFireWitch() => Sequence(
        Invert(new FriendlyUnitAliveChecker(UnitType.FireWitch)),
        new CreepInHandChecker(SpellType.SpawnUnit_FireWitch),
        new MaxManaGreaterOrEqualChecker(5),
        new PlayCreepOnStrongLaneWithTank(SpellType.SpawnUnit_FireWitch, tankTypes, 0));

    private static Behaviour<WizardAgent> GetTankForFireWitch() => TankOnWeakestLane();

    /// <summary>
    /// Fire Witches are left out here, so only the branches above can play them.
    /// </summary>
    private static Behaviour<WizardAgent> DefaultStrategy() => Pipeline(SpellType.SpawnUnit_FireWitch);
}
