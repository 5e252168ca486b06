using Gloamcraft.Battle;
using Gloamcraft.Client;
using Gloamcraft.Platform;
using Gloamcraft.Protocol;
using static Gloamcraft.Game.Tests.TutorialPlay;

namespace Gloamcraft.Game.Tests;

public class FirstLessonsTests
{
    [Fact]
    public void A_hint_that_stands_open_follows_the_language() => FreshProgram.Run(() =>
    {
        using var play = Play.Start(Newcomer).Learn(1).Wait("PointDownHint").Step(1);
        LanguageModel.Instance.ChangeLanguage(LanguageInfo.Vietnamese);
        play.Until(() => play.Read("PointDownHint").Contains("Có rương rồi!", StringComparison.Ordinal), "its translation");
    });

    [Fact]
    public void A_card_that_is_dealt_for_the_first_time_is_shown_large_and_lands_in_the_hand() => FreshProgram.Run(() =>
    {
        using var play = Play.Start(Newcomer).Lesson(2).Wait("NewCardWords/Title").Step(2);
        Assert.True(BattleMaster.Instance.IsPaused);
        Assert.Equal("Shield Bearer", play.Read("NewCardWords/Title"));

        play.Tap("700,300").Gone("NewCardWords/Title").Until(() => !BattleMaster.Instance.IsPaused, "the battle to go on");

        Assert.Equal(SpellType.SpawnUnit_ShieldBearer, CardRendererSelectable.SelectedCard!.Card!.Settings!.SpellType);
    });

    [Fact]
    public void A_slow_pupil_wins_all_six_in_a_changing_window_and_grows_without_waiting() => FreshProgram.Run(() =>
    {
        using var play = Play.Start(Newcomer with { Width = 1280, Height = 800 });
        var beginner = new SimulatedBeginner(play) { SecondsToThink = 8, IsEager = true };
        var (results, actions) = (new List<bool>(), 0);
        BattleMaster.Instance.Subscribe(BattleEvents.BattleEnded, args => results.Add(((BattleEndArgs)args).UserIsWinner));
        play.Learn(beginner, () =>
        {
            if (play.Sees("TutorialHand"))
                Screen.SetHeight(actions++ % 2 == 0 ? 560 : 800);
            play.Step(0.1);
            return Play.LessonsDone >= Battles;
        });
        Assert.Equal([true, true, true, true, true, true], results);
        // After the last tutorial battle, opponents are shown with level 2 or higher.
        Assert.Equal("1", play.Wait("Your opponent").Read("Opponent/Avatar/Level/Number"));
        play.WasPaidOnce().Learn(beginner, () => Play.LessonsDone == UntilAMatch);

        var user = UserModel.Instance;
        Assert.Equal(("Merlin", 30), (user.UserName, user.Rating));
        Assert.InRange(user.Level, 3, 4);
        Assert.Equal((14, 0), (WizardModel.Instance.GetActiveDeck()!.Count, ChestModel.Instance.NumberOfChests));
        Assert.True(CardModel.Instance.UnlockedCards.Count >= 10 && WizardModel.Instance.IsWizardUnlocked(WizardType.Paladin));
        Assert.True(WalletModel.Instance.HardCurrency.Amount >= FirstGems);
        Assert.DoesNotContain(new Server.ServerStep("world", MessageCodeZL.START_OPENING_CHEST), play.FaultInjector.Steps);
    });

    [Fact]
    public void One_life_leads_from_the_title_to_a_match_a_full_deck_a_paid_quest_and_a_guild() => FreshProgram.Run(() =>
    {
        using var play = Play.Start(Newcomer);
        Assert.True(play.Graduates(new TutorialRun(play, []) { IsWholeHour = true }, _ => TutorialRun.Then.GoOn));
        var wizards = WizardModel.Instance;
        Assert.Equal((14, true), (wizards.GetActiveDeck()!.Count, GuildsModel.Instance.IsInGuild));
        Assert.True(WalletModel.Instance.HardCurrency.Amount > FirstGems, "The quest was not paid.");
        // The active wizard is still the one from the tutorials.
        Assert.Equal(TutorialBattleSettings.PlayerWizard, wizards.ActiveWizardType);
    });
}
