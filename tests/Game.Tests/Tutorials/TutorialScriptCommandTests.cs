/*
 * Plays battles and the main menu through simulated taps to check how tutorial scripts wait and
 * point. The first test replaces the second battle's script with a `Rehearsal` and reads its
 * `Reached` text after each stage, so the stages must be played in exactly this order. The second
 * test runs `Guide`, defined below, on the main screen and then a hand that drags from one button
 * to another. `PointsAt` is called in the middle of the first test, while an enemy minion is on
 * the field. Both tests run inside `FreshProgram.Run`.
 */
using System.Collections;
using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Client;
using Gloamcraft.Platform;
using TutorialType = Gloamcraft.Models.TutorialType;

namespace Gloamcraft.Game.Tests;

/// <summary>Tests the commands for tutorial scripts that the present tutorials don't use.</summary>
public class TutorialScriptCommandTests
{
    private static BattleMaster Master => BattleMaster.Instance;
    private static BattleLogicController Field => Master.Simulator!.Controller;

    [Fact]
    public void Tutorial_script_waits_for_casts_enemies_charges_and_waves() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        Battle.TutorialSettings.StartTutorial(level: 2);
        // The list pattern matches only if there is exactly one such component and it is in
        // progress, so index 0 on the next line exists.
        play.Until(() => SceneObject.FindComponents<Battle2Tutorial>() is [{ InProgress: true }], "the second battle's script");
        var own = SceneObject.FindComponents<Battle2Tutorial>()[0];
        // The battle's own script ends before `Rehearsal` joins the same scene object, so the
        // prompts below are meant to come from `Rehearsal`.
        own.EndTutorial();
        var script = own.SceneObject.AddComponent<Rehearsal>();
        play.Wait("Drag this card*").Step(1);
        var cards = BattleSpellcastingController.Instance!.CardInHandList.Cards;

        play.Tap("700,300").Tap(VisibleGui.MiddleOf(cards[0])).Step(1);
        // Neither the tap at 700,300 nor the one on the first card may move the script on. The
        // battle stays paused until the third card is tapped.
        Assert.True(script.Reached == "" && Master.IsPaused);
        play.Tap(VisibleGui.MiddleOf(cards[2])).Wait("Skeletons!*");
        Assert.Equal(("free cast", false), (script.Reached, cards[0].Selected));
        new SimulatedBeginner(play).Act();
        play.Wait("Got it").Gone("Got it").Wait("* to continue").Step(1);
        Assert.Equal("no enemy: (True, True, False, False)", script.Reached);
        play.Tap("700,300").Wait("You have mana*").Step(1);
        Assert.Equal("new enemy: (1, False)", script.Reached);

        var enemy = Field.AllCreeps.OfType<Minion>().First(unit => unit.Owner == CreepOwner.RightPlayer);
        PointsAt(play.Tap("700,300").Step(2), enemy);
        Assert.Equal("old enemy: True", script.Reached);
        BattleCommands.CreateSpawner(UnitType.Abomination, CreepOwner.RightPlayer, 5, 2);
        using (CurrentBattle.Enter(Master.Simulator!))
        {
            var card = SpellTypeUtil.SpellSettings(SpellType.Divine_08_Charge)!.CreateCard(Master.OpponentPlayer!);
            Field.CastSpell(card.CreateSpell(enemy.Position, null)!, enemy.Position, enemy.Owner, null);
        }

        // `Single` throws unless the spawner created above is the only one on the field.
        var spawner = Field.AllBattleObjects.OfType<Spawner>().Single();
        play.Until(() => script.Reached == "charge", "the charge");
        // The count is read after the charge and before the wave, so that the charge can't be
        // mistaken for the wave: exactly one more spawn must follow.
        var waves = spawner.SpawnCount;
        play.Until(() => script.Reached == "wave", "the wave");
        Assert.Equal(waves + 1, spawner.SpawnCount);
    });

    [Fact]
    public void Tutorial_hand_leads_to_the_battle_button_and_shows_drags() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        var screen = MainScreenController.Instance!;
        TutorialsModel.Instance.AddTutorial(TutorialType.CastFirstSpell);
        var guide = screen.SceneObject.AddComponent<Guide>();
        guide.StartTutorial();
        var choice = new Base.EventArgs(screen.MyComponent, true, true);
        screen.MyComponent.Dispatch(MainScreenController.ChoosingWizard, choice);
        // With `fightButtonEnabled` set to false, the guide has to consume the event that the main
        // screen would otherwise act on.
        Assert.True(choice.Consumed);

        // The walk starts in the shop, so the beginner has to follow the hand back until it starts
        // at the battle button.
        play.Tap("Shop").Step(1).Learn(new SimulatedBeginner(play), () => guide.Hand?.StartComponent == screen.FightButton);
        guide.Destroy();
        Assert.False(play.Step(1).Sees("TutorialHand/Touch"));

        var hand = TutorialOverlay.ShowHand(screen.FightButton, screen.EditDeckButton, 1.2f, 1, 2);
        Assert.True((play.Step(2.5).Fingertip() - VisibleGui.MiddleOf(screen.EditDeckButton)).Length < 2);
        hand.RestartAnimation();
        // The finger had reached the second button. Finding it within 2 units of the first one
        // again shows that a restart begins the drag anew.
        Assert.True((play.Step(0.5).Fingertip() - VisibleGui.MiddleOf(screen.FightButton)).Length < 2);
    });

    /// <summary>Checks that the arrow fades in, and follows the walking unit.</summary>
    private static void PointsAt(Play play, Minion unit)
    {
        var layer = TopLayersManager.Instance.GetLayerHolder(PanelDepthsZl.Instance!.TutorialArrow);
        var arrow = layer.InstantiateChild<TutorialArrow>("UIPrefabs/Tutorial/TutorialArrow")!;
        arrow.TargetableView = Master.ViewController!.GetCreepView(unit);
        arrow.IsActive = true;
        play.Step(0.2);
        // A value well between 0 and 1 shows that the arrow neither appears at once nor is still
        // hidden.
        Assert.InRange(arrow.Alpha, 0.3f, 0.7f);
        play.Step(0.5);
        var above = BattleTutorial.ToScreenSpace(arrow.TargetableView!) - VisibleGui.MiddleOf(arrow);
        Assert.InRange(above.x, -10, 10);
        // The offset runs from the arrow's middle to the unit. For an arrow 40 high it must be 20
        // to 80, which puts the unit's point beyond the arrow's edge but still close to it.
        Assert.InRange(above.y, arrow.Height / 2, 2 * arrow.Height);
        arrow.IsActive = false;
        Assert.False(play.Step(0.5).Sees("TutorialArrow"));
    }

    private sealed class Guide : MainMenuTutorial
    {
        /// <summary>
        /// There is no `yield` here, so this is not an iterator: the flag is set as soon as the
        /// method is called, before the returned enumerator takes its first step.
        /// </summary>
        protected override IEnumerator TutorialFlow()
        {
            fightButtonEnabled = false;
            return GuideHandToFightButton(delay: 1);
        }
    }
}
