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
    public void Either_of_two_equal_cards_is_the_one_to_drag() => FreshProgram.Run(() =>
    {
        using var play = Play.Start(Newcomer);
        play.Learn(new SimulatedBeginner(play), () => play.Sees("TutorialHand/Touch"));
        Assert.Equal(Hand.Cards[0].Settings, Hand.Cards[1].Settings);

        play.Step(1).Drag(Slot(0), Ground(-3, 0)).Step(1);
        Assert.Contains(BattleMaster.Instance.Simulator!.Controller.AllCreeps, creep => creep is Minion);
        Assert.False(BattleMaster.Instance.IsPaused);
    });

    [Fact]
    public void A_cast_of_ones_own_before_a_lesson_does_not_cost_the_lesson() => FreshProgram.Run(() =>
    {
        using var play = Play.Start(Newcomer);
        play.Learn(new SimulatedBeginner(play), () => play.Sees("TutorialHand/Touch"));
        play.Step(1).Drag(Slot(1), Ground(-3, 0)).Step(2);

        play.Press(Slot(0)).Move(Ground(-3, 0)).Step(5).Release();
        play.Wait("Skeletons!*");
    });

    [Fact]
    public void A_hint_leaves_the_chosen_card_alone() => FreshProgram.Run(() =>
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
    public void Nobody_is_asked_to_leave_while_a_battle_begins() => FreshProgram.Run(() =>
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
    public void The_first_quest_is_introduced_after_a_search_too() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        play.ChangeOnServer(player => player.State.questState!.activeQuests.RemoveAll(quest => quest.seen = false));
        play.Relearn(TutorialType.QuestIntroduction);
        var popup = AlertPopup.Show(AlertPopupInfo.OkPopup)!;
        play.Until(() => MainScreenActionMutex.Instance!.CanAcquireMutex, "the end of all that moves").Step(3);
        // No popup is open between the click and the search.
        popup.DisposeFinal();
        BackButtonNavigation.DefaultBackButtonHandler(MainScreenController.Instance!.FightButton);
        play.Tap("Cancel").Wait("Your first quest*");
    });
}
