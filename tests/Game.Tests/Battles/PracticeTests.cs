using Gloamcraft.Client;
using Gloamcraft.Protocol;
using Gloamcraft.Server;
using static Gloamcraft.Game.Tests.BattlePlay;

namespace Gloamcraft.Game.Tests;

public sealed class PracticeTests
{
    [Fact]
    public void A_practice_is_lost_by_doing_nothing_and_the_next_is_won_by_mouse() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        var trophies = UserModel.Instance.UserInfo.Rating;

        play.Practice().Wait("Sparring Partner").BattleEnded().LeaveThrough("Defeat");
        play.Battle("Terrace", "SpawnUnit_Brute,SpawnUnit_Archer", "idle").Fight().LeaveThrough("Victory!");

        Assert.Equal(trophies, UserModel.Instance.UserInfo.Rating);
    });

    [Fact]
    public void After_a_practice_the_player_fights_again_or_changes_the_deck() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();

        play.Practice().BattleStarted().Win().Tap("Fight again").BattleStarted().Win().Tap("Change the deck");

        play.Wait("EditDeckController");
    });

    [Fact]
    public void The_menu_holds_a_practice_and_gives_it_up() => FreshProgram.Run(() =>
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
    public void An_opponent_who_comes_after_the_player_has_left_starts_nothing() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        play.FaultInjector.Plan(
            new("world", MessageCodeZL.GET_APPRENTICE), new Fault(FaultKind.Delay) { Time = TimeSpan.FromSeconds(3) });

        play.Practice().Tap("Cancel").IsBackInMenu().Step(6).IsBackInMenu();
    });

    [Fact]
    public void An_opponent_who_comes_while_cancel_is_held_down_is_fought() => FreshProgram.Run(() =>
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
    public void Without_a_proposal_of_the_server_the_records_give_an_opponent() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        play.FaultInjector.Plan("world", MessageCodeZL.GET_APPRENTICE, FaultKind.Refuse);

        play.Practice().BattleStarted();

        Assert.NotEmpty(Master.OpponentPlayer!.CardsInHand.Cards);
    });

    [Fact]
    public void A_starter_that_is_killed_while_its_screen_loads_leaves_no_screen() => FreshProgram.Run(() =>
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
    public void A_battleground_that_is_missing_leads_back_to_the_menu() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Expect("There is no battleground");
        play.Practice().Until(() => BattleModel.Instance.IsActiveBattle, "an opponent");

        BattleModel.Instance.BattleStarter!.BattleData.BattlegroundName = "Nowhere";

        play.Gone(Waiting).IsBackInMenu().Practice().BattleStarted();
    });
}
