using System.Collections;
using Gloamcraft.Battle;
using Gloamcraft.Client;
using static Gloamcraft.Client.TutorialBattlesHints;

namespace Gloamcraft.Game.Tests;

/// <summary>A tutorial script with the commands that the six real tutorials don't use. It reports its progress.</summary>
internal sealed class Rehearsal : CastSpellTutorial
{
    public string Reached { get; private set; } = "";

    public override bool CanStartTutorial => true;

    protected override IEnumerator TutorialFlow()
    {
        yield return ShowDeck(enableDraggingInstantly: true);
        yield return TapCardToContinue(GetCardInHand(2)!, "tutorial_battle_first_cast", HintType.BattleHintDefaultWithArrowDown);
        CardRendererSelectable.DeselectAll();
        Reached = "free cast";
        yield return CastSpell(
            GetCardInHand(1), new NVector2(-3, Controller.MiddleLane!), "tutorial_battle_second_cast",
            shouldPauseBattle: false, autoSelect: false);
        GoodJobHint("tutorial_got_it", delay: 1, linger: 2);
        yield return WaitBattleSeconds(4);

        Reached = $"no enemy: {(MyMinion != null, MyMelee != null, EnemyMinion != null, AnyTargetExists(SpellType.Lightning))}";
        yield return TapToContinue();
        EnemyCastMinion(SpellType.SpawnUnit_Brute, new NVector2(4, Controller.MiddleLane!), countPerLane: 1);
        while (EnemyMinion == null)
            yield return WaitBattleSeconds(0.05f);
        Reached = $"new enemy: {(AllEnemyMinions.Count, BestTargetExists(SpellType.Lightning))}";
        yield return ModalHint("tutorial_battle_spell_hint", EnemyMinion, HintType.BattleHintSelectMinionWithArrow);
        yield return WaitBattleSeconds(1.5f);
        Reached = $"old enemy: {BestTargetExists(SpellType.Lightning)}";
        yield return WaitForEnemyCharge();
        Reached = "charge";
        yield return WaitForNextWave(battleId: 1);
        Reached = "wave";
    }
}
