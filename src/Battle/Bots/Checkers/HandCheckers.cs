/*
 * Tests the bot's hand for behaviour nodes: each Update evaluates one condition afresh and reports
 * it through Answer, without changing the hand or keeping a result.
 */
namespace Gloamcraft.Battle;

public class EmptyHandChecker : WizardBehaviour
{
    protected override Status Update() => Answer(Hand.Count == 0);
}

public class CheckFullHandBehaviour : WizardBehaviour
{
    protected override Status Update() => Answer(Hand.Count == WizardPlayer.CardsInHand.CardLimit);
}

public class CreepInHandChecker(SpellType creepType) : WizardBehaviour
{
    protected override Status Update() => Answer(FirstCard(creepType) != null);
}

/// <summary>
/// Copies are counted up to an inclusive minimum, so a creepCount of 0 succeeds even with an empty
/// hand.
/// </summary>
public class MultipleCreepsInHandChecker(SpellType creepType, int creepCount) : WizardBehaviour
{
    protected override Status Update() => Answer(Hand.FindAll(card => card.SpellType == creepType).Count >= creepCount);
}

public class CanCreepBePlayedChecker(SpellType creepType) : WizardBehaviour
{
    protected override Status Update() => Answer(MetaDeckCommon.GetCard(creepType, Owner) != null);
}

public class CardCanBePlayedInNextXSecondsChecker(SpellType creepType, NFloat seconds) : WizardBehaviour
{
    /// <summary>
    /// One matching copy is enough, and the limit is inclusive: a card available in exactly 3
    /// seconds passes for 3.
    /// </summary>
    protected override Status Update() =>
        Answer(Hand.Exists(card => card.SpellType == creepType && card.SecondsUntilAvailable <= seconds));
}
