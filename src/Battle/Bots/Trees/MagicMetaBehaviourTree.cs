/*
 * Puts defence before growth: the last stand and the answer to a Wraith or Catapult come before
 * any card that builds the army. Next come the two units that need special conditions, then
 * Preparation and the spending of its mana. Drawing a card and the whole-hand default take the
 * turns that are left.
 */
namespace Gloamcraft.Battle;

/// <summary>Builds a large army, and adds the unit whose strength depends on the size of the army.</summary>
public class MagicMetaBehaviourTree : WizardPlayerBehaviourTree
{
    protected override Behaviour<WizardAgent> CreateBlueprint() => SimpleSelector(
        new DebugBehaviour(),
        DefendWhenHeavilyWounded(),
        RespondToThreat(),
        GetSpectraStrategy(),
        GetUndeadWarlordStrategy(),
        PlayPreparationStrategy(),
        PlayStrongestAfterOffering(),
        MetaDeckCommon.DrawNextCardSequence(Owner),
        DefaultStrategy());

    public override string ToString() => "Magic Meta Behaviour Tree";

    private static Behaviour<WizardAgent> DefendWhenHeavilyWounded() => LastStand();

    private static Behaviour<WizardAgent> RespondToThreat() => ThreatResponseAtAnyPrice();

    private static Behaviour<WizardAgent> GetSpectraStrategy() => MagicWithArmy();

    /// <summary>
    /// Uses the minimum distance, unlike the other trees that play this unit, which use the
    /// maximum.
    /// </summary>
    private static Behaviour<WizardAgent> GetUndeadWarlordStrategy() =>
        UndeadWarlordWhenNear(PlayCreepOnWeakestLaneBehaviour.SpawnCreepDist.MinDist);

    /// <summary>
    /// Also asks ManaOfferingUsefullChecker, so having the card in the hand is not enough to cast
    /// it.
    /// </summary>
    private static Behaviour<WizardAgent> PlayPreparationStrategy() => UsefulPreparation();

    private static Behaviour<WizardAgent> PlayStrongestAfterOffering() => StrongestAfterPreparation(5, false);

    private static Behaviour<WizardAgent> DefaultStrategy() => WholeHandPipeline();
}
