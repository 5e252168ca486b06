/*
 * Builds a priority selector in which answers to threats and the last stand precede the
 * Necromancer, his protection and the general plays. The lane branches pass their targets along
 * through a list: nodes early in a sequence work on it, and the spell or creep node at the end
 * receives the same instance. These lists are created with the tree and not per tick, so their
 * contents depend on the nodes that write them.
 */
namespace Gloamcraft.Battle;

/// <summary>Plays a Necromancer in the lane where the enemy has invested most, and spells that keep him alive.</summary>
public class BrakkMetaBehaviourTree : WizardPlayerBehaviourTree
{
    protected override Behaviour<WizardAgent> CreateBlueprint() => SimpleSelector(
        new DebugBehaviour(),
        new PlayLavaRiftToDestroyNecroSkeletons(),
        RespondToThreat(),
        DefendWhenHeavilyWounded(),
        GetNecroStrategy(),
        DefendNecroStrategy(),
        GetMagicStrategy(),
        GetUndeadWarlordStrategy(),
        PlayPreparationStrategy(),
        PlayStrongestAfterOffering(),
        MetaDeckCommon.DrawNextCardSequence(Owner),
        DefaultStrategy());

    public override string ToString() => "Brakk Meta Behaviour Tree";

    private static Behaviour<WizardAgent> RespondToThreat() => ThreatResponseAtAnyPrice();

    private static Behaviour<WizardAgent> DefendWhenHeavilyWounded() => LastStand();

    private static Behaviour<WizardAgent> GetNecroStrategy()
    {
        // One list links this whole branch, including both choices of the inner selector. The
        // Tornado sequence is tried first. If it succeeds, the selector is done and the
        // Necromancer is not played in that run.
        var lanes = new List<Lane>();
        return Sequence(
            new CreepInHandChecker(SpellType.SpawnUnit_Necromancer),
            new GetLanesWhereOpponentHasSomethingAndYouNothing(lanes),
            new GetLaneWithHighestOpponentManaInvestment(lanes, 7, 0.6f),
            SimpleSelector(
                Sequence(
                    new EnemyUnitsAloneAndCloseToCastleOnSpecificLanes(lanes),
                    new CanCreepBePlayedChecker(SpellType.Spell_Tornado),
                    new CastSpellOnTargetLaneBehaviour(lanes, SpellType.Spell_Tornado)),
                new PlayCreepOnTargetLaneMinDistBehaviour(lanes, SpellType.SpawnUnit_Necromancer)));
    }

    /// <summary>
    /// Tornado is tried only if the ScorchingRay strike does not go through.
    /// </summary>
    private static Behaviour<WizardAgent> DefendNecroStrategy() =>
        SimpleSelector(StrikeSkeletonsAroundNecro(SpellType.ScorchingRay), StrikeSkeletonsAroundNecro(SpellType.Spell_Tornado));

    private static Behaviour<WizardAgent> StrikeSkeletonsAroundNecro(SpellType spell)
    {
        // Each call makes its own list, so the lanes found for one spell do not mix with those for
        // the other.
        var lanes = new List<Lane>();
        return Sequence(
            new CanCreepBePlayedChecker(spell),
            new MoreThanXSpecificEnemyCreepsInALaneWhereSpecificFriendlyCreepIs(
                3, UnitType.Necromancer, UnitType.SkeletonSwordsman, lanes),
            new EnemyCreepsInRangeWhereSpecificFriendlyCreepIs(UnitType.Necromancer, lanes),
            new CastSpellOnTargetLaneBehaviour(lanes, spell));
    }

    private static Behaviour<WizardAgent> GetMagicStrategy() => MagicWithArmy();

    private static Behaviour<WizardAgent> GetUndeadWarlordStrategy() =>
        UndeadWarlordWhenNear(PlayCreepOnWeakestLaneBehaviour.SpawnCreepDist.MinDist);

    private static Behaviour<WizardAgent> PlayPreparationStrategy() => UsefulPreparation();

    private static Behaviour<WizardAgent> PlayStrongestAfterOffering() => StrongestAfterPreparation(5, false);

    /// <summary>
    /// The Necromancer, passed here by name, has a branch of his own above.
    /// </summary>
    private static Behaviour<WizardAgent> DefaultStrategy() => Pipeline(SpellType.SpawnUnit_Necromancer);
}
