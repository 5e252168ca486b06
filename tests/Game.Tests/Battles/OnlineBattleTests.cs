using System.Linq;
using Gloamcraft.Client;
using Gloamcraft.Protocol;
using Gloamcraft.Server;
using static Gloamcraft.Game.Tests.BattlePlay;

namespace Gloamcraft.Game.Tests;

/// <summary>Tests the ways in which a match can end or be left.</summary>
public sealed class OnlineBattleTests
{
    /// <summary>The server begins to send ticks after all players have sent this request.</summary>
    private static readonly ServerStep Entry = new("battles", MessageCodeZL.SUBSCRIBE_TO_BATTLE);

    private static readonly ServerStep Result = new("battles", MessageCodeZL.FINISH_BATTLE);

    [Fact]
    public void Bot_replaces_an_opponent_who_never_connects() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        using var rival = play.MeetRival();

        play.BattleStarted().Wait("* (bot)");
    });

    [Fact]
    public void Battle_begins_without_an_opponent_who_loads_too_long() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        using var rival = play.MeetRival();

        play.Meanwhile(rival.Arrive).Wait("Waiting for your opponent").Wait("*the battle begins.").Wait("00:0*")
            .Back().Tap("30,400").Gone("Waiting for your opponent").BattleStarted();
        play.Meanwhile(rival.Load).Fight(8).Meanwhile(rival.Surrender).LeaveThrough("Victory!");
    });

    [Fact]
    public void Opponent_who_joins_late_and_surrenders_loses() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        using var rival = play.MeetRival();

        play.Meanwhile(rival.Arrive).Wait("Waiting for your opponent").Meanwhile(rival.Load)
            .Gone("Waiting for your opponent").Fight(8)
            .Meanwhile(rival.Surrender);

        play.Wait("Your opponent gave up after *").LeaveThrough("Victory!");
    });

    [Fact]
    public void Opponent_who_disconnects_can_be_defeated() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        using (var rival = play.MeetRival())
            play.Meanwhile(rival.Enter).BattleStarted();

        play.Fight().LeaveThrough("Victory!");
    });

    [Fact]
    public void Battle_whose_end_was_not_reported_is_followed_by_another_one() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Tap("Battle").Fight(6);
        play.FaultInjector.Unplanned = step => step == Result ? new Fault(FaultKind.Lose) : null;
        Master.Surrender();
        LeaveBeforeTheResultArrives(play);

        play.Tap("Battle").BattleStarted();

        Assert.NotEqual(play.LastResult!.BattleId, Master.Simulator!.BattleData.Id);
    });

    [Fact]
    public void Result_arrives_after_a_connection_loss_although_the_player_has_left() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Tap("Battle").Fight(6);
        var isCutOff = true;
        play.FaultInjector.Unplanned = step => isCutOff && step == Result ? new Fault(FaultKind.Cut) : null;
        Master.Surrender();
        LeaveBeforeTheResultArrives(play);

        isCutOff = false;
        play.Until(() => play.Server.Battles.ParticipantOf(UserModel.Instance.UserId) == null, "the result", 90).Step(5);

        Assert.False(PopupManager.Instance.IsAnyPopupOpened);
        play.TakeStock();
    });

    [Fact]
    public void Result_shows_the_last_gold_of_the_day_although_it_was_paid_before() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new() { Pictures = false, HasWeakLine = true });
        play.ChangeOnServer(player =>
        {
            player.Wallet.remainingDailySoftCurrency = 30;
            return player.Grant(Rewards.Gold(1));
        });
        play.Until(() => WalletModel.Instance.GoldCapRemaining == 30, "the wallet");
        using var rival = play.MeetRival();
        play.Meanwhile(rival.Enter).BattleStarted().Fight(25).TakeLineDown(isNoticed: false).Meanwhile(rival.Surrender).Step(0.5)
            .Meanwhile(() => rival.Finish(Master.UserPlayerOwner)).Step(4).BringLineBack().LeaveThrough("Victory!");

        Assert.Equal((30, 0), (play.LastResult!.GoldTotal, WalletModel.Instance.GoldCapRemaining));
    });

    /// <summary>On most machines, "localhost" has a second address, where the server doesn't listen.</summary>
    [Fact]
    public void Match_uses_one_connection_for_datagrams() => FreshProgram.Run(() =>
    {
        var options = new PlayOptions
        {
            Pictures = false,
            AtServer = static server => server with { PublicAddress = "localhost" },
        };
        using var play = Play.StartVeteran(options).Tap("Battle").Fight(20);

        Assert.Equal(0, UdpSession.Instance.ConnStats!.ConnectionLostCnt);
        Assert.DoesNotContain(new("battles", MessageCodeZL.ACK_TICK), play.FaultInjector.Steps);
    });

    [Fact]
    public void Surrender_counts_as_a_defeat_on_the_server() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Tap("Battle").Fight(6);

        Master.Surrender();
        Assert.False(Master.BattleHasEnded);
        play.Wait("You gave up after *").LeaveThrough("Defeat");

        var result = play.LastResult!;
        Assert.Equal(result.Winner, play.RecordingOf(result.BattleId).battleHistoryInfo!.winner);
    });

    [Fact]
    public void Battle_end_announced_by_the_server_needs_no_report_of_the_client() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Tap("Battle").Fight(6);

        SessionZl.BattleServer.SimulateResponse(
            MessageCodeZL.BATTLE_FINISHED_BROADCAST, MessageType.Broadcast,
            new BattleFinishedBroadcast { winner = Master.UserPlayerOwner });
        play.LeaveThrough("Victory!");

        Assert.DoesNotContain(Result, play.FaultInjector.Steps);
    });

    [Fact]
    public void Next_login_rejoins_a_battle_after_a_lost_connection() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Tap("Battle").Fight(12);
        var id = Master.Simulator!.BattleData.Id;
        var ticks = Master.Simulator.NumberOfTicksDone;

        BattleServerLoginModel.Instance.Kill();
        play.Wait("NetworkProblems/Sign").Wait(LostConnection).Tap("OK")
            .Until(() => Master.Simulator == null, "the logout").Fight(5);

        Assert.Equal(id, Master.Simulator!.BattleData.Id);
        Assert.True(Master.Simulator.NumberOfTicksDone > ticks + 20 * 20);
    });

    [Fact]
    public void Missing_tick_ends_the_connection_although_later_ones_arrive() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Tap("Battle").Fight(6);
        var later = new TickFinishedBroadcast();
        later.ticks.Add(new RemoteTick { time = 1_000_000, tickSize = 200 });

        BattleServerLoginModel.Instance.Kill();
        play.Framed += () =>
            SessionZl.BattleServer.SimulateResponse(MessageCodeZL.TICK_BROADCAST, MessageType.Broadcast, later);

        play.Wait(LostConnection);
    });

    [Fact]
    public void Start_of_daylight_saving_time_does_not_affect_a_battle() => FreshProgram.Run(() =>
    {
        Environment.SetEnvironmentVariable("TZ", "Europe/Berlin");
        var change = new DateTime(2027, 3, 28, 1, 0, 0, DateTimeKind.Utc);
        Assert.Equal(3, change.ToLocalTime().Hour);
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false, Date = change.AddSeconds(-75) });
        play.Tap("Battle").Fight(6);
        Assert.True(NTime.UtcNow < change);
        play.Until(() => NTime.UtcNow > change.AddSeconds(-0.2), "the change", 120);

        // This frame is so long that the connection is checked before the next tick arrives.
        play.Frame(0.4);
        play.Fight(6);

        Assert.False(play.Sees(LostConnection));
    });

    [Fact]
    public void Logout_cancels_loading_a_battle_and_the_next_login_loads_it_again() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Tap("Battle")
            .Until(() => Platform.Scenes.Loaded.All(scene => scene.Name != "MainMenu"), "the menu to go");
        NavigationZL.Instance.Logout(false, false);
        play.BattleStarted();
    });

    [Fact]
    public void Player_in_the_menu_is_told_about_a_lost_battle_by_a_new_login() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(PlainSessions).Expect("Battle failed!").Expect("Expected connect but got")
            .Tap("Battle").Fight(2);
        var trophies = UserModel.Instance.UserInfo.Rating;
        play.FaultInjector.Plan("battles", FaultInjector.Connecting, FaultKind.Cut);
        NavigationZL.Instance.Logout(false, false);

        play.Wait("MainMenu").Until(() => play.Sees(LostConnection), "the news", Play.LongestBattle).Tap("OK")
            .Wait("Defeat").Tap("OK").IsBackInMenu();

        Assert.True(UserModel.Instance.UserInfo.Rating < trophies);
    });

    [Fact]
    public void Lost_request_to_enter_a_battle_is_repeated_silently() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        play.FaultInjector.Plan(Entry, new Fault(FaultKind.Lose));

        play.Tap("Battle").Until(() => Master.BattleHasStarted || play.Sees(LostConnection), "the battle");

        Assert.False(play.Sees(LostConnection));
        Assert.Equal(2, play.FaultInjector.Steps.Count(step => step == Entry));
    });

    /// <summary>
    /// Either each attempt to enter fails and the client reconnects, or the connection stays open and nothing arrives.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Battle_server_that_never_answers_can_be_tried_again(bool keepsSessions) => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(keepsSessions ? null : PlainSessions);
        play.FaultInjector.Unplanned = step => step == Entry ? new Fault(FaultKind.Lose) : null;

        play.Tap("Battle").Wait(LostConnection);
        Assert.Equal(keepsSessions, play.FaultInjector.Steps.Count(step => step == Entry) > 1);
        Assert.False(Master.BattleHasStarted);
        play.FaultInjector.Unplanned = null;

        play.Tap("OK").BattleStarted();
    });

    [Fact]
    public void Battle_continues_with_a_new_login_after_the_server_was_killed() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Tap("Battle").Fight(6);
        var id = Master.Simulator!.BattleData.Id;

        play.StopServer().Wait(LostConnection).Step(20).StartServer().Tap("OK")
            .Until(() => Master.Simulator == null, "the logout").Fight(5);

        Assert.Equal(id, Master.Simulator!.BattleData.Id);
    });

    [Fact]
    public void Battle_continues_without_the_opponent_after_a_server_failure() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        using (var rival = play.MeetRival())
            play.Meanwhile(rival.Enter).Fight(4);

        play.StopServer().Wait(LostConnection).StartServer().Tap("OK");

        play.Wait("Waiting for your opponent").Wait("*the battle goes on.").Gone("Waiting for your opponent").Fight(5);
    });

    [Theory]
    [InlineData(SimpleStatus.Failed)]
    [InlineData(SimpleStatus.Success)]
    public void Battle_that_cannot_be_rejoined_leads_to_the_menu(SimpleStatus status) => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Tap("Battle").BattleStarted();
        // The server either refuses the request, or accepts it but sends no ticket for the battle.
        var answer = new SimpleResponse { status = status };
        play.FaultInjector.Plan(new("world", MessageCodeZL.RECONNECT_TO_BATTLE), new Fault(FaultKind.Refuse) { Answer = answer });

        SessionZl.GameworldServer.Disconnect();

        play.Wait(LostConnection).Tap("OK").Wait("That battle is over.").IsBackInMenu();
    });

    private static void LeaveBeforeTheResultArrives(Play play) =>
        play.Wait("Defeat").Wait("Click to continue").Tap("700,60").Until(() => Play.Scene == "MainMenu", "the menu").Home();
}
