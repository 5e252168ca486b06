using Gloamcraft.Client;
using static Gloamcraft.Game.Tests.TutorialPlay;
using static Gloamcraft.Playthrough.TutorialRun;

namespace Gloamcraft.Game.Tests;

public class TutorialMisuseTests
{
    [Fact]
    public void Tutorials_continue_after_defeats_the_back_key_and_stray_clicks() => FreshProgram.Run(() =>
    {
        using var play = Play.Start(Newcomer);
        var tutorials = new TutorialRun(play, []);
        var losses = 0;
        play.FinishTutorials(tutorials, step =>
        {
            if (step.EndsWith("battle, card", StringComparison.Ordinal) && BattleMaster.Instance.IsTutorialBattle)
            {
                BattleMaster.Instance.Surrender();
                losses++;
            }

            // Tap two empty places of the menu, and the arena. None of them grants a reward, which would change the expected
            // totals.
            GoBack(play.Tap("1400,780").Tap("520,560").Tap("777,264"));
            return Then.LookAgain;
        });
        Assert.Equal(Battles, losses);
    });

    [Theory]
    [InlineData(1)]
    public void Tutorials_continue_after_random_input(int seed) => FreshProgram.Run(() =>
    {
        using var play = Play.Start(Newcomer);
        var beginner = new SimulatedBeginner(play);
        var random = new Random(seed);
        play.Learn(beginner, () =>
        {
            if (random.Next(4) == 0)
                GoBack(play.Wander(random.Next(), 4));
            return Play.LessonsDone >= Battles;
        });
        play.RewardsWerePaidOnce().Learn(UntilAMatch);
    });

    [Fact]
    public void Header_buttons_do_nothing_while_the_first_chest_opens() => FreshProgram.Run(() =>
    {
        using var play = Play.Start(Newcomer).Learn(1);
        var isOpening = false;
        ChestModel.Instance.Subscribe(ChestModel.OpenChestStarted, () => isOpening = true);
        play.Learn(new SimulatedBeginner(play), () => isOpening);

        play.Maybe("Header/Settings").Maybe("Wallet/Gems").Step(5);
        Assert.Equal("MainMenu > OrbOpeningPopup", VisibleGui.Place);
    });

    private static void GoBack(Play play)
    {
        if (play.Back().Step(0.5).Sees(NLocalization.Get("Confirm_exit_text")))
            play.Back();
    }
}
