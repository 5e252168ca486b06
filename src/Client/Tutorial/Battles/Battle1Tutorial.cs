using System.Collections;
using Gloamcraft.Battle;

namespace Gloamcraft.Client;

/// <summary>Explains what a battle is about, and guides the player through the first two casts.</summary>
public sealed class Battle1Tutorial : ScriptedBattle
{
    private const int BattleId = 1, GuidedSlot = 1;

    /// <summary>The localization keys of the messages next to the hand, or empty for none.</summary>
    [Authored] private string firstCastMessage = "", secondCastMessage = "";

    /// <summary>At this position the message does not cover the lanes.</summary>
    protected override Vector2 HintAnchorPoint => TutorialBattlesHints.MessageAnchorPoint;

    protected override IEnumerator Script()
    {
        yield return new WaitForSeconds(4);
        TrackStep(BattleId);
        yield return ModalHintCenter("tutorial_1st_spellcaster_intro");
        TrackStep(BattleId);
        yield return ModalHint("tutorial_battle_nexus_introduction", EnemyWizard,
            TutorialBattlesHints.HintType.BattleHintWithRightArrow);
        TrackStep(BattleId);
        yield return WaitBattleSeconds(1);

        Wizard.Mana = Wizard.MaxMana;
        yield return ShowDeck(enableDraggingInstantly: true);
        yield return WaitBattleSeconds(1);
        yield return CastSpell(GetCardInHand(GuidedSlot), new NVector2(MyWizard.Position.x, Middle), firstCastMessage);
        Wizard.ManaTimer.ResetManaIncrementProgress();
        yield return FewSkeletons(EnemyGate, Middle);
        yield return FewSkeletons(EnemyGate, Bottom, 5);
        yield return CastSpell(GetCardInHand(GuidedSlot), new NVector2(Centre, Bottom), secondCastMessage);

        foreach (var pause in (float[])[6.5f, 10])
        {
            yield return WaitBattleSeconds(pause);
            yield return FewSkeletons(EnemyGate, Top, 1);
            yield return FewSkeletons(EnemyGate, Middle, 3);
            yield return FewSkeletons(EnemyGate, Bottom);
        }
    }
}
