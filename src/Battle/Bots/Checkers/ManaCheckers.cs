namespace Gloamcraft.Battle;

// These four checkers look at fixed sides and not at the bot's own side. A bot on the left therefore tests the other player's
// mana.

public class ManaGreaterOrEqualChecher(int manaCap) : WizardBehaviour
{
    protected override Status Update() => Answer(CurrentBattle.Simulator!.RightPlayer!.Mana >= manaCap);
}

public class MaxManaGreaterOrEqualChecker(int manaCap) : WizardBehaviour
{
    protected override Status Update() => Answer(CurrentBattle.Simulator!.RightPlayer!.MaxMana >= manaCap);
}

public class MaxManaLessOrEqualChecker(int manaCap) : WizardBehaviour
{
    protected override Status Update() => Answer(CurrentBattle.Simulator!.RightPlayer!.MaxMana <= manaCap);
}

public class OpponentManaGreaterOrEqualChecker(int manaCap) : WizardBehaviour
{
    protected override Status Update() => Answer(CurrentBattle.Simulator!.LeftPlayer!.Mana >= manaCap);
}

public class ManaCostLessOrEqualChecker(SpellType creepType, int mana) : WizardBehaviour
{
    protected override Status Update() => Answer(Hand.Exists(card => card.SpellType == creepType && card.ManaCost <= mana));
}

public class ManaOfferingUsefullChecker : WizardBehaviour
{
    protected override Status Update() => Answer(UtilThink.IsPreparationUseful(WizardPlayer));
}

/// <summary>Checks only for Preparation and ignores other spells that change card costs.</summary>
public class ManaPreparationActiveChecker : WizardBehaviour
{
    protected override Status Update() => Answer(WizardPlayer.CardModifiers.Exists(
        static modifier => modifier.IsActive && modifier.GetType() == typeof(PreparationSpell)));
}

public class CheckIfSpellIsScheduledOnManaTick : WizardBehaviour
{
    protected override Status Update() => Answer(WizardPlayer.AIManaTickSpellCastingPool.Count > 0);
}
