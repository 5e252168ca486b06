using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Client;
using Gloamcraft.Platform;
using static Gloamcraft.Game.Tests.TutorialPlay;

namespace Gloamcraft.Game.Tests;

public class OverlayTests
{
    private static BattleMaster Master => BattleMaster.Instance;

    [Fact]
    public void Tutorial_shows_an_idle_player_how_to_cast_and_continues_after_a_miss() => FreshProgram.Run(() =>
    {
        using var play = Play.Start(Newcomer).BattleStarted();
        play.ChangeOnServer(player => player.State.tutorialsProgress = new() { numCompletedBattles = 3 });
        NavigationZL.Instance.Logout(false, false);
        play.Wait("MainMenu").Tap("MainScreen/Battle").Wait("NewCardWords/Title").Step(2).Tap("700,300")
            .Wait("TutorialHand/Touch").Step(2.2);

        var card = CardRendererSelectable.SelectedCard!;
        Assert.True(Master.IsPaused && card.Settings!.IsSpell);
        var enemies = Master.Simulator!.Controller.AllCreeps.Where(creep => creep is Minion)
            .Select(enemy => (Vector2)BattleCameraController.Camera3D!.WorldToNScreen(enemy.Position.ToWorldPosition(0)));
        Assert.Contains(enemies, enemy => (enemy - play.Fingertip()).Length < 5);

        play.Drag(VisibleGui.MiddleOf(card), new Vector2(60, Screen.Height - 20)).Back().Step(1);
        Assert.True(Master.IsPaused && card.Selected && play.Sees("TutorialHand/Touch"));
        new SimulatedBeginner(play).Act();
        Assert.False(Master.IsPaused || play.Step(1).Sees("TutorialHand/Touch") || play.Sees("BattleMessageHint"));
    });

    [Fact]
    public void Tutorial_highlight_lets_only_its_component_be_clicked_and_is_removed() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        var deck = MainScreenController.Instance!.EditDeckButton;
        new Spotlight(40, TutorialHighlightController.CenterSpriteType.Rectangle).ShineOn(deck);
        Assert.True(play.Step(1).CanPress("MainScreen/Deck"));
        Assert.False(play.CanPress("MainScreen/Battle"));

        TutorialHintRenderer.Show("Older words", new Vector2(700, 200));
        TutorialHintRenderer.Show("Newer words", new Vector2(700, 200));
        TutorialHintRenderer.ShowSubtitle("Below");
        var tutor = TutorialOverlay.ShowTutor("edit_deck_tutorial_hint", TutorialOverlay.ScreenPosition.LeftCenter);
        play.Tap("20,20").Step(1);
        Assert.Equal((false, true, true), (play.Sees("Older words"), play.Sees("Newer words"), play.Sees("Below")));
        Assert.True(tutor.X >= 0 && play.Sees("Got it"));

        TutorialOverlay.ClearAll();
        Assert.True(play.Step(1).CanPress("MainScreen/Battle"));
        Assert.False(play.Sees("Newer words") || play.Sees("Below") || play.Sees("Got it"));
        foreach (var type in Enum.GetValues<TutorialBattlesHints.HintType>())
        {
            TutorialBattlesHints.Show(type, "Title", type.ToString(), new Vector2(700, 400));
            Assert.True(play.Step(1).Sees(type.ToString()));
        }

        HintController.Instance.CloseAll(force: true);
        var closed = 0;
        TutorialQuickTipPopup.Show(ArenaUtil.GetArenaIcon(0)!, () => closed++);
        play.Step(1).Tap("20,400").Step(1);
        Assert.Equal(0, closed);
        play.Tap("TutorialQuickTipPopup/Close").Step(1);
        Assert.Equal(1, closed);
    });
}
