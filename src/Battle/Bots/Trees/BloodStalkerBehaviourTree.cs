/*
 * Builds a tree by priority: the selector asks its branches from top to bottom, and a lower one
 * gets a turn only when those above refuse or fail. Defence and healing therefore come before the
 * offering, the strong units and the card draw, and the pipeline is the last resort. Several
 * branches come from helpers that other trees use too, with arguments chosen here.
 */
namespace Gloamcraft.Battle;

/// <summary>Plays a few strong units and heals them when they are badly hurt.</summary>
public class BloodStalkerBehaviourTree : WizardPlayerBehaviourTree
{
    protected override Behaviour<WizardAgent> CreateBlueprint() => SimpleSelector(
        new DebugBehaviour(),
        DefendWhenHeavilyWounded(),
        HealBloodStalkerOrAncientGuardian(),
        PlayOfferingsStrategy(),
        PlayStrongestAfterOffering(),
        GetSpectraStrategy(),
        GetUndeadWarlordStrategy(),
        GetArcherLeaderStrategy(),
        MetaDeckCommon.DrawNextCardSequence(Owner),
        DefaultStrategy());

    public override string ToString() => "Blood Stalker Offering Behaviour Tree";

    /// <summary>Not used by the tree.</summary>
    public static Behaviour<WizardAgent> RespondToThreat() => ThreatResponseAtAnyPrice();

    private static Behaviour<WizardAgent> DefendWhenHeavilyWounded() => LastStand();

    /// <summary>
    /// Vampir has precedence. Highlander is considered only when the first healing sequence does
    /// not go through.
    /// </summary>
    private static Behaviour<WizardAgent> HealBloodStalkerOrAncientGuardian() =>
        SimpleSelector(HealWounded(UnitType.Vampir), HealWounded(UnitType.Highlander));

    /// <summary>
    /// All three nodes get the same unit, so the health check and the spell concern the type that
    /// was found alive.
    /// </summary>
    private static Behaviour<WizardAgent> HealWounded(UnitType unit) => Sequence(
        new FriendlyUnitAliveChecker(unit),
        new FriendlyCreepHealthBelowThreshold(unit, 0.3f),
        new PlaySpellOnLaneWithFriendlyCreepBehaviour(SpellType.HealingWave, unit, false));

    private static Behaviour<WizardAgent> PlayOfferingsStrategy() => PreparationInHand();

    private static Behaviour<WizardAgent> PlayStrongestAfterOffering() => StrongestAfterPreparation(7, false);

    private static Behaviour<WizardAgent> GetSpectraStrategy() => MagicWithArmy();

    private static Behaviour<WizardAgent> GetUndeadWarlordStrategy() =>
        UndeadWarlordWhenNear(PlayCreepOnWeakestLaneBehaviour.SpawnCreepDist.MaxDist);

    /// <summary>
    /// The play node is not given ArcherLeader. That card serves only as the gate, and both nodes
    /// get the same 3.
    /// </summary>
    private static Behaviour<WizardAgent> GetArcherLeaderStrategy() => Sequence(
        new CardCanBePlayedInNextXSecondsChecker(SpellType.SpawnUnit_ArcherLeader, 3),
        new PlayStrongestCreepOnWeakestLaneInNextXSeconds(3, false));

    private static Behaviour<WizardAgent> DefaultStrategy() => Pipeline(SpellType.HealingWave);
}
