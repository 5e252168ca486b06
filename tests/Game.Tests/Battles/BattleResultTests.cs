using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Client;
using Gloamcraft.Protocol;

namespace Gloamcraft.Game.Tests;

/// <summary>Tests what the popup at the end of a battle shows for each result.</summary>
public sealed class BattleResultTests
{
    private const string Gold = "BattleEndedPopup/Gold/Amount";

    private static readonly string[] Notices =
        ["Gold Chest", "No free chest slot", "No chest this time", "Guild chest", "Today's gold*"];

    [Fact]
    public void Each_kind_of_battle_result_shows_its_rows_and_amounts() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        void Shows(Action<BattleEndArgs> change, string[] trophies, string? gold, params string[] notices)
        {
            var result = new BattleEndArgs
            {
                UserIsWinner = true,
                HasRewards = true,
                Chest = new ChestInfo { type = ChestType.GoldChest },
                GoldTotal = 45,
                RemainingGoldCap = 100,
                PotentialRatingDiff = 15,
                OpponentUserInfo = UserModel.Instance.UserInfo,
            };
            change(result);
            BattleEndedPopup.ShowEndBattle(result);
            // The first click is ignored, because it comes too early.
            play.Tap("200,400").Step(0.4).Tap("200,400");
            foreach (var amount in trophies)
                play.Wait("Rating/" + amount);
            play.Step(5);

            Assert.True(play.Sees("Rating/" + trophies[^1]));
            Assert.Equal(gold, play.Sees(Gold) ? play.Read(Gold) : null);
            Assert.Equal(notices, Notices.Where(play.Sees));
            play.Tap("200,400").Gone("BattleEndedPopup");
        }

        Shows(_ => { }, ["+0", "+15"], "45", "Gold Chest");
        Shows(won => won.ChestStockFull = true, ["+15"], "45", "No free chest slot");
        Shows(won => won.GotGuildChestPoint = true, ["+15"], "45", "Gold Chest", "Guild chest");
        Shows(won =>
        {
            won.RemainingGoldCap = 0;
            won.GoldTotal = 0;
        }, ["+15"], null, "Gold Chest", "Today's gold*");
        Shows(won =>
        {
            won.WasOvertime = true;
            won.RatingDiffOvertime = 9;
        }, ["+15", "+9"], "45", "Gold Chest");
        Shows(won =>
        {
            won.WasOvertime = true;
            won.PotentialRatingDiff = 0;
            won.RatingDiffOvertime = 3;
        }, ["+0", "+3"], "45", "Gold Chest");
        Shows(lost =>
        {
            lost.UserIsWinner = false;
            lost.Chest = null;
            lost.GoldTotal = 0;
            lost.PotentialRatingDiff = -8;
        },
            ["-8"], "0", "No chest this time");
    });

    [Fact]
    public void Won_chest_glows_only_after_it_was_filled() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false });
        BattleEndedPopup.ShowEndBattle(new BattleEndArgs
        {
            UserIsWinner = true,
            HasRewards = true,
            Chest = new ChestInfo { type = ChestType.GoldChest },
            OpponentUserInfo = UserModel.Instance.UserInfo,
        });
        play.Step(5);
        var popup = PopupManager.Instance.TopPopupAddon!.SceneObject;
        var cell = popup.GetComponentsInChildren<BattleEndedChestRenderer>(true).Single();
        Assert.False(cell.Chest3D!.ChestVFX!.Active);

        cell.FillChestWithSoul();
        Assert.True(cell.Chest3D.ChestVFX.Active);
    });

    [Fact]
    public void Battle_result_names_the_strongest_card_and_can_start_the_next_battle() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().DisarmBots().Tap("Battle").Fight();

        play.Wait("Won in *. Your strongest card: *, * damage.").Tap("Next battle").Wait("Looking for an opponent*");
    });

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Battle_button_does_nothing_after_the_next_battle_has_begun(bool isLesson) => FreshProgram.Run(() =>
    {
        using var play = isLesson ? Play.Start(TutorialPlay.Newcomer) : Play.StartVeteran().Practice();
        play.Learn(new SimulatedBeginner(play), () => BattleMaster.Instance.BattleHasStarted);
        BattleMaster.Instance.Surrender();

        play.Tap("All/Next").Until(() => play.CanPress("MainScreen/Battle"), "the menu").Press("MainScreen/Battle")
            .Until(() => BattleModel.Instance.IsWaitingForBattle, "the next battle").Release().BattleStarted();
    });

    /// <summary>Tests the popup on the narrowest screen, after a long battle, and after a lost tutorial.</summary>
    [Theory]
    [InlineData("en_US")]
    [InlineData("vi_VN")]
    public void All_texts_of_the_battle_result_fit(string language) => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false, Width = 1066, Height = 800 }).Speak(language);
        BattleEndedPopup.ShowEndBattle(new BattleEndArgs
        {
            UserIsWinner = true,
            IsMultiplayer = true,
            HasRewards = true,
            OpponentUserInfo = UserModel.Instance.UserInfo,
        });
        play.Step(5);
        var story = PopupManager.Instance.TopPopupAddon!.SceneObject.GetComponentsInChildren<NLabel>(true)
            .Single(part => part.Name == "Story");
        var ends = CardData.Instance.AllSpells.SelectMany(card => ((string[])["won", "lost"]).Select(end =>
            NLocalization.Get("post_battle_popup_story_" + end, ["10:44", NLocalization.Get(card.TitleKey()), "12,444"])));
        var lessons = Models.Game.Settings.TutorialSettings!.TutorialBatles.Select(lesson =>
            NLocalization.Get("post_battle_popup_story_lesson", [NLocalization.Get(lesson.AdviceKey)]));
        var cut = ends.Concat(lessons).Where(text =>
        {
            story.Label!.Text = text;
            story.Label.ProcessTextImmediately();
            return story.Label.LastTextDidNotFit;
        });
        Assert.True(!cut.Any(), string.Join("\n", cut));
    });

    [Fact]
    public void Next_battle_starts_after_the_new_arena_was_shown() => FreshProgram.Run(() =>
    {
        using var play = Play.Start(new PlayOptions { Pictures = false }).DisarmBots().Wait("Battle").Climbed(60, 0);
        play.Tap("MainScreen/Battle").Fight().Tap("Next battle").Wait("ArenaInfoPopup").Step(5).Back();
        play.Wait("Looking for an opponent*");
    });

    [Fact]
    public void Click_skips_the_end_of_a_battle_unless_it_comes_too_early() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Battle().Step(6).Win().Tap("700,300").Step(0.6);
        Assert.False(play.Sees("BattleEndedPopup"));
        play.Step(0.4).Tap("700,300").Step(0.3);
        Assert.True(play.Sees("BattleEndedPopup"));
        play.LeaveThrough("Victory!");
    });

    [Fact]
    public void Click_blocker_stays_until_every_caller_has_hidden_it() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        ClickBlocker.Show();
        ClickBlocker.Show();
        ClickBlocker.Hide();
        Assert.False(play.Step(0.2).CanPress("Battle"));

        ClickBlocker.Hide();
        ClickBlocker.Hide();
        Assert.True(play.Step(0.2).CanPress("Battle"));

        ClickBlocker.Show();
        Assert.False(play.Step(0.2).CanPress("Battle"));
    });
}
