using Gloamcraft.Client;
using Gloamcraft.Protocol;
using Gloamcraft.Server;
using static Gloamcraft.Game.Tests.BattlePlay;

namespace Gloamcraft.Game.Tests;

public sealed class PracticeTests
{
    [Fact]
    public void Practice_is_lost_by_an_idle_player_and_won_by_playing_cards() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        var trophies = UserModel.Instance.UserInfo.Rating;

        play.Practice().Wait("Sparring Partner").BattleEnded().LeaveThrough("Defeat");
        play.Battle("Terrace", "SpawnUnit_Brute,SpawnUnit_Archer", "idle").Fight().LeaveThrough("Victory!");

        Assert.Equal(trophies, UserModel.Instance.UserInfo.Rating);
    });

    [Fact]
    public void Practice_result_can_start_another_battle_or_open_the_deck() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();

        play.Practice().BattleStarted().Win().Tap("Fight again").BattleStarted().Win().Tap("Change the deck");

        play.Wait("EditDeckController");
    });

    [Fact]
    public void Pause_menu_stops_continues_and_ends_a_practice() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Practice().Fight(8).Tap("Pause").Wait("Paused");
        var ticks = Master.Simulator!.NumberOfTicksDone;
        play.Step(3);
        Assert.Equal(ticks, Master.Simulator.NumberOfTicksDone);

        play.Tap("Continue").Step(1);
        Assert.InRange(Master.Simulator.NumberOfTicksDone - ticks, 16, 26);

        play.Tap("Pause").Wait("Paused").Back().Gone("Paused").Back().Tap("Leave");
        play.Wait("Click to continue").Back().IsBackInMenu();
    });

    [Fact]
    public void Opponent_that_arrives_after_cancelling_starts_no_practice() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        play.DelayAnswer(MessageCodeZL.GET_APPRENTICE, 3);

        play.Practice().Tap("Cancel").IsBackInMenu().Step(6).IsBackInMenu();
    });

    [Fact]
    public void Practice_starts_if_the_opponent_arrives_while_cancel_is_pressed() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        using var isHeld = new System.Threading.ManualResetEventSlim();
        play.FaultInjector.Unplanned = step =>
        {
            if (step.Code == MessageCodeZL.GET_APPRENTICE)
                isHeld.Wait();
            return null;
        };
        play.Practice().Press("Cancel");
        isHeld.Set();

        play.Until(() => BattleModel.Instance.IsActiveBattle, "the opponent").Release().BattleStarted();
    });

    [Fact]
    public void Practice_uses_an_opponent_from_the_records_if_the_server_sends_none() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        play.FaultInjector.Plan("world", MessageCodeZL.GET_APPRENTICE, FaultKind.Refuse);

        play.Practice().BattleStarted();

        Assert.NotEmpty(Master.OpponentPlayer!.CardsInHand.Cards);
    });

    [Fact]
    public void Battle_start_cancelled_while_its_screen_loads_leaves_no_screen() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Expect("Battle already started!");

        Assert.True(BattleModel.Instance.StartPracticeBattle());
        Assert.False(BattleModel.Instance.SearchForMultiplayerBattle());
        BattleModel.Instance.BattleStarter!.Kill();
        play.Step(2).IsBackInMenu();

        BattleModel.Instance.StartPracticeBattle();
        BattleModel.Instance.ClearActiveBattleStarter();
        play.Step(2).IsBackInMenu().Practice().BattleStarted();
    });

    [Fact]
    public void Missing_battleground_leads_back_to_the_menu() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Expect("There is no battleground");
        play.Practice().Until(() => BattleModel.Instance.IsActiveBattle, "an opponent");

        BattleModel.Instance.BattleStarter!.BattleData.BattlegroundName = "Nowhere";

        play.Gone(Waiting).IsBackInMenu().Practice().BattleStarted();
    });
}
