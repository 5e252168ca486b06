using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Client;
using static Gloamcraft.Game.Tests.HandPlay;
using static Gloamcraft.Game.Tests.TutorialPlay;

namespace Gloamcraft.Game.Tests;

/// <summary>Tests situations in which a new player could get stuck by doing something sensible.</summary>
public class TutorialDeadEndTests
{
    [Fact]
    public void Tutorial_accepts_either_of_two_equal_cards() => FreshProgram.Run(() =>
    {
        using var play = Play.Start(Newcomer);
        play.Learn(new SimulatedBeginner(play), () => play.Sees("TutorialHand/Touch"));
        Assert.Equal(Hand.Cards[0].Settings, Hand.Cards[1].Settings);

        play.Step(1).Drag(Slot(0), Ground(-3, 0)).Step(1);
        Assert.Contains(BattleMaster.Instance.Simulator!.Controller.AllCreeps, creep => creep is Minion);
        Assert.False(BattleMaster.Instance.IsPaused);
    });

    [Fact]
    public void Casting_another_card_first_does_not_skip_the_tutorial_step() => FreshProgram.Run(() =>
    {
        using var play = Play.Start(Newcomer);
        play.Learn(new SimulatedBeginner(play), () => play.Sees("TutorialHand/Touch"));
        play.Step(1).Drag(Slot(1), Ground(-3, 0)).Step(2);

        play.Press(Slot(0)).Move(Ground(-3, 0)).Step(5).Release();
        play.Wait("Skeletons!*");
    });

    [Fact]
    public void Tutorial_hint_does_not_deselect_the_chosen_card() => FreshProgram.Run(() =>
    {
        using var play = Play.Start(Newcomer).BattleStarted();
        play.ChangeOnServer(player => player.State.tutorialsProgress = new() { numCompletedBattles = 3 });
        NavigationZL.Instance.Logout(false, false);
        play.Wait("MainMenu").Tap("MainScreen/Battle").Until(() => play.CanPress("Row/Card*"), "the hand");

        play.Wait("NewCardWords/Title").Step(2).Tap("700,300").Step(3);
        var archer = Hand.Cards.First(card => card.Settings is { IsSpell: false });
        play.Tap(VisibleGui.MiddleOf(archer));
        play.Step(25);
        Assert.True(archer.Selected);
    });

    [Fact]
    public void Back_key_does_not_ask_to_quit_while_a_battle_starts() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        // The back key cancels the search until an opponent is found.
        play.Tap("MainScreen/Battle").Wait("Cancel").Until(() => !play.CanPress("Cancel"), "an opponent");
        for (var tries = 0; !BattleMaster.Instance.BattleHasStarted; tries++)
        {
            Assert.True(tries < 1000);
            play.Back();
            Assert.False(play.Sees("AlertPopup"));
        }
    });

    [Fact]
    public void First_quest_is_introduced_also_after_a_cancelled_search() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        play.ChangeOnServer(player => player.State.questState!.activeQuests.RemoveAll(quest => quest.seen = false));
        play.RepeatTutorials(TutorialType.QuestIntroduction);
        var popup = AlertPopup.Show(AlertPopupInfo.OkPopup)!;
        play.Until(() => MainScreenActionMutex.Instance!.CanAcquireMutex, "the end of all that moves").Step(3);
        // No popup is open between the click and the search.
        popup.DisposeFinal();
        BackButtonNavigation.DefaultBackButtonHandler(MainScreenController.Instance!.FightButton);
        play.Tap("Cancel").Wait("Your first quest*");
    });
}
