/*
 * Tries shared strategies of the base class in a fixed order, and the first that does not fail
 * ends the turn. Survival comes first, then casting Preparation, then spending the mana on units;
 * the whole-hand default comes last.
 */
namespace Gloamcraft.Battle;

/// <summary>Plays Preparations followed by expensive units.</summary>
public class DoubleManaOfferingBehaviourTree : WizardPlayerBehaviourTree
{
    protected override Behaviour<WizardAgent> CreateBlueprint() => SimpleSelector(
        new DebugBehaviour(),
        DefendWhenHeavilyWounded(),
        PlayOfferingsStrategy(),
        PlayStrongestAfterOffering(),
        GetSpectraStrategy(),
        GetUndeadWarlordStrategy(),
        DefaultStrategy());

    public override string ToString() => "Double Mana Offering Behaviour Tree";

    private static Behaviour<WizardAgent> DefendWhenHeavilyWounded() => LastStand();

    private static Behaviour<WizardAgent> PlayOfferingsStrategy() => PreparationInHand();

    /// <summary>
    /// Fails unless Preparation is active, so at other times the later strategies get their chance.
    /// A unit counts if it is affordable within 7 seconds.
    /// </summary>
    private static Behaviour<WizardAgent> PlayStrongestAfterOffering() => StrongestAfterPreparation(7, false);

    private static Behaviour<WizardAgent> GetSpectraStrategy() => MagicWithArmy();

    private static Behaviour<WizardAgent> GetUndeadWarlordStrategy() =>
        UndeadWarlordWhenNear(PlayCreepOnWeakestLaneBehaviour.SpawnCreepDist.MaxDist);

    private static Behaviour<WizardAgent> DefaultStrategy() => WholeHandPipeline();
}
