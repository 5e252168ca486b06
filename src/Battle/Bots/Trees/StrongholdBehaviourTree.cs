/*
 * Tries drawing a card before anything else, even before the last stand. Defence follows, then
 * Preparation, the special units and the spending of Preparation mana. The default pipeline is not
 * the end of this selector: discarding Arrows comes after it, so that happens only in turns when
 * nothing else worked.
 */
namespace Gloamcraft.Battle;

/// <summary>Plays Preparations and expensive units. It keeps a Blood Stalker for defence and discards surplus Arrows.</summary>
public class StrongholdBehaviourTree : WizardPlayerBehaviourTree
{
    /// <summary>
    /// Owner is read here, so it must be set before the blueprint is built.
    /// </summary>
    protected override Behaviour<WizardAgent> CreateBlueprint() => SimpleSelector(
        new DebugBehaviour(),
        MetaDeckCommon.DrawNextCardSequence(Owner),
        DefendWhenHeavilyWounded(),
        DefendWithBloodStalker(),
        PlayOfferingsStrategy(),
        GetUndeadWarlordStrategy(),
        GetSpectraStrategy(),
        PlayStrongestAfterOffering(),
        DefaultStrategy(),
        RecycleArrowsIfMany());

    public override string ToString() => "Stronghold Behaviour Tree";

    private static Behaviour<WizardAgent> DefendWhenHeavilyWounded() => LastStand();

    /// <summary>
    /// Without the card the sequence fails at once, and the leaf that looks for a pressed lane is
    /// not reached.
    /// </summary>
    private static Behaviour<WizardAgent> DefendWithBloodStalker() => Sequence(
        new CreepInHandChecker(SpellType.SpawnUnit_Vampir),
        new PlayUnitInPressedLaneBehaviour(
            SpellType.SpawnUnit_Vampir, 2, PlayUnitInPressedLaneBehaviour.SpawnCreepDist.MaxDist, 1.5f));

    private static Behaviour<WizardAgent> PlayOfferingsStrategy() => PreparationInHand();

    private static Behaviour<WizardAgent> GetUndeadWarlordStrategy() =>
        UndeadWarlordWhenNear(PlayCreepOnWeakestLaneBehaviour.SpawnCreepDist.MaxDist);

    private static Behaviour<WizardAgent> GetSpectraStrategy() => MagicWithArmy();

    private static Behaviour<WizardAgent> PlayStrongestAfterOffering() => StrongestAfterPreparation(7, false);

    /// <summary>
    /// Holds back Healing Wave and the Blood Stalker. LastStand scores the whole hand, so it can
    /// still cast both when the wizard is almost defeated.
    /// </summary>
    private static Behaviour<WizardAgent> DefaultStrategy() => Pipeline(SpellType.HealingWave, SpellType.SpawnUnit_Vampir);

    /// <summary>
    /// The discard list holds only Arrows, so no other card can be lost here.
    /// </summary>
    private static Behaviour<WizardAgent> RecycleArrowsIfMany() => Sequence(
        new MultipleCreepsInHandChecker(SpellType.Spell_Arrows, 3), new RecycleSpellBehaviour([SpellType.Spell_Arrows]));
}
