using Gloamcraft.Client;
using Gloamcraft.Platform;
using static Gloamcraft.Game.Tests.TutorialPlay;

namespace Gloamcraft.Game.Tests;

public class FirstLessonsTests
{
    [Fact]
    public void A_slow_pupil_wins_all_six_in_a_window_that_changes_its_size() => FreshProgram.Run(() =>
    {
        using var play = Play.Start(Newcomer with { Width = 1280, Height = 800 });
        var (pupil, results, deeds) = (new Pupil(play) { SecondsToThink = 8 }, new List<bool>(), 0);
        BattleMaster.Instance.Subscribe(BattleEvents.BattleEnded, args => results.Add(((BattleEndArgs)args).UserIsWinner));
        play.Learn(pupil, () =>
        {
            if (play.Sees("TutorialHand"))
                Screen.SetHeight(deeds++ % 2 == 0 ? 560 : 800);
            play.Step(0.1);
            return Play.LessonsDone >= Battles;
        });

        Assert.Equal([true, true, true, true, true, true], results);
        Assert.Equal(50, WalletModel.Instance.HardCurrency.Amount);
        play.WasPaidOnce().Learn(UntilAMatch);
        Assert.Equal(("Merlin", 14), (UserModel.Instance.UserName, WizardModel.Instance.GetActiveDeck()!.Count));
        Assert.Equal(
            [TutorialType.QuestClaim, TutorialType.GuildIntroductionTutorial, TutorialType.CreditsEE], play.Unfinished());
    });
}
