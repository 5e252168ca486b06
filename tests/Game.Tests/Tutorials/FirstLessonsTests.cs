using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Client;
using Gloamcraft.Platform;
using Gloamcraft.Protocol;
using static Gloamcraft.Game.Tests.TutorialPlay;

namespace Gloamcraft.Game.Tests;

public class FirstLessonsTests
{
    [Fact]
    public void Open_hint_is_translated_when_the_language_changes() => FreshProgram.Run(() =>
    {
        using var play = Play.Start(Newcomer).Learn(1).Wait("PointDownHint").Step(1);
        LanguageModel.Instance.ChangeLanguage(LanguageInfo.Vietnamese);
        play.Until(() => play.Read("PointDownHint").Contains("Có rương rồi!", StringComparison.Ordinal), "its translation");
    });

    [Fact]
    public void Message_disappears_when_a_lesson_waits_for_a_click() => FreshProgram.Run(() =>
    {
        using var play = Play.Start(Newcomer).Lesson(1).Back();
        Assert.NotNull(HandPlay.Toast);
        play.Until(() => play.Back().Sees("Click to continue"), "the introduction");
        Assert.Null(HandPlay.Toast);
    });

    [Fact]
    public void New_card_is_presented_and_then_selected_in_the_hand() => FreshProgram.Run(() =>
    {
        using var play = Play.Start(Newcomer).Lesson(2).Wait("NewCardWords/Title").Step(2);
        Assert.True(BattleMaster.Instance.IsPaused);
        Assert.Equal("Shield Bearer", play.Read("NewCardWords/Title"));
        // The text has another line in this window.
        play.ResizeWindow(960, 533).Step(0.1);
        var words = Target.Parse("NewCardWords/Words").Matches().Single();
        Assert.InRange(words.Y + words.Height, 0, words.Parent!.Height);

        play.Tap("700,300").Gone("NewCardWords/Title").Until(() => !BattleMaster.Instance.IsPaused, "the battle to go on");

        Assert.Equal(SpellType.SpawnUnit_ShieldBearer, CardRendererSelectable.SelectedCard!.Card!.Settings!.SpellType);
    });

    [Fact]
    public void Slow_player_wins_all_tutorial_battles_while_the_window_is_resized() => FreshProgram.Run(() =>
    {
        using var play = Play.Start(Newcomer with { Width = 1280, Height = 800 });
        var beginner = new SimulatedBeginner(play) { SecondsToThink = 8, IsEager = true };
        var results = new List<bool>();
        var actions = 0;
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
        play.RewardsWerePaidOnce().Learn(beginner, () => Play.LessonsDone == UntilAMatch);

        var user = UserModel.Instance;
        Assert.Equal(("Merlin", 30), (user.UserName, user.Rating));
        Assert.InRange(user.Level, 3, 4);
        Assert.Equal((14, 0), (WizardModel.Instance.GetActiveDeck()!.Count, ChestModel.Instance.NumberOfChests));
        Assert.True(CardModel.Instance.UnlockedCards.Count >= 10 && WizardModel.Instance.IsWizardUnlocked(WizardType.Paladin));
        Assert.True(WalletModel.Instance.HardCurrency.Amount >= FirstGems);
        Assert.DoesNotContain(new Server.ServerStep("world", MessageCodeZL.START_OPENING_CHEST), play.FaultInjector.Steps);
    });

    [Fact]
    public void New_player_gets_through_the_first_hour_to_a_full_deck_a_quest_and_a_guild() => FreshProgram.Run(() =>
    {
        using var play = Play.Start(Newcomer);
        Assert.True(play.FinishTutorials(new TutorialRun(play, []) { IsWholeHour = true }, _ => TutorialRun.Then.GoOn));
        var wizards = WizardModel.Instance;
        Assert.Equal((14, true), (wizards.GetActiveDeck()!.Count, GuildsModel.Instance.IsInGuild));
        Assert.True(WalletModel.Instance.HardCurrency.Amount > FirstGems, "The quest was not paid.");
        // The active wizard is still the one from the tutorials.
        Assert.Equal(TutorialBattleSettings.PlayerWizard, wizards.ActiveWizardType);
    });
}
