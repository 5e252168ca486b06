using Gloamcraft.Client;
using Gloamcraft.Protocol;
using Gloamcraft.Server;
using static Gloamcraft.Game.Tests.BattlePlay;

namespace Gloamcraft.Game.Tests;

/// <summary>Tests that the player can always continue when something goes wrong before a match.</summary>
public sealed class MatchmakingTests
{
    [Fact]
    public void Cancelled_search_starts_no_battle() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();

        play.Tap("Battle").Step(0.5).Tap("Cancel").IsBackInMenu().Step(20).IsBackInMenu();
        play.Tap("Battle").Wait("Cancel").Step(0.5).Back().IsBackInMenu();

        play.Tap("Battle").BattleStarted();
    });

    [Fact]
    public void Refused_cancellation_can_be_tried_again() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        play.FaultInjector.Plan("world", MessageCodeZL.BATTLE_CANCEL, FaultKind.Refuse);

        play.Tap("Battle").Step(0.3).Tap("Cancel").Step(1).Tap("Cancel").IsBackInMenu();
    });

    [Fact]
    public void Search_cancelled_during_a_reconnect_does_not_begin_again() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        play.DelayAnswer(MessageCodeZL.FIND_BATTLE, 2);
        play.FaultInjector.Plan("world", MessageCodeZL.BATTLE_CANCEL, FaultKind.CutAfter);

        play.Tap("Battle").Step(0.5).Tap("Cancel").IsBackInMenu().Step(1);

        Assert.False(play.Server.MatchMaker.IsWaiting(UserModel.Instance.UserId));
    });

    /// <summary>
    /// The client reconnects because the answer is late. In the meantime, the server has found an opponent, so the player would
    /// lose trophies for a battle that he does not see.
    /// </summary>
    [Fact]
    public void Search_that_is_cancelled_too_late_leads_to_its_battle_also_after_a_reconnect() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        play.DelayAnswer(MessageCodeZL.FIND_BATTLE, 16);

        play.Tap("Battle").Step(3).Tap("Cancel").BattleStarted();
    });

    [Fact]
    public void Unavailable_matchmaking_shows_a_message() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Expect("No battle was found: MatchMakingUnavailable");
        var down = new FindBattleResponse { status = BattleStatus.MatchMakingUnavailable };
        play.FaultInjector.Plan(new("world", MessageCodeZL.FIND_BATTLE), new Fault(FaultKind.Refuse) { Answer = down });

        play.Tap("Battle").Wait("No opponent can be found*").IsBackInMenu();
    });

    [Fact]
    public void Battle_that_the_server_cannot_start_shows_a_message() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Expect("Waiting for battle failed");
        var failed = new WaitingForBattleFailedBroadcast { status = WaitingForBattleStatus.MATCHMAKING_OFFLINE };

        play.Tap("Battle").Wait("Cancel");
        play.Server.World.PresenceOf(UserModel.Instance.UserId)!.Session
            .Push(MessageCodeZL.WAITING_FOR_BATTLE_FAILED_BROADCAST, failed);

        play.Wait("No opponent can be found*").IsBackInMenu();
    });

    [Theory]
    [InlineData(MessageCodeZL.FIND_BATTLE, FaultKind.Lose)]
    [InlineData(MessageCodeZL.FIND_BATTLE, FaultKind.CutAfter)]
    [InlineData(MessageCodeZL.GET_APPRENTICE, FaultKind.Lose)]
    public void Request_that_fails_once_at_the_game_world_is_repeated_silently(int code, FaultKind kind) => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        play.FaultInjector.Plan("world", code, kind);

        Ask(play, code).Until(() => Master.State == Battle.BattleState.BattleStarted || play.Sees(LostConnection), "the battle");
        Assert.False(play.Sees(LostConnection));
    });

    [Theory]
    [InlineData(MessageCodeZL.FIND_BATTLE, FaultKind.Lose)]
    [InlineData(MessageCodeZL.FIND_BATTLE, FaultKind.CutAfter)]
    [InlineData(MessageCodeZL.GET_APPRENTICE, FaultKind.Lose)]
    public void Failed_request_without_a_resumable_session_leads_to_a_login(int code, FaultKind kind) => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(PlainSessions);
        play.FaultInjector.Plan("world", code, kind);
        // Withhold the answers to the player's status, too. Any answer would tell the client that the connection works.
        play.FaultInjector.Plan("world", Handlers.SetUsersAvailability.Code, FaultKind.Lose, times: 10);

        Ask(play, code).Wait(LostConnection).FaultInjector.Clear();
        play.Tap("OK").Gone("MainMenu").IsBackInMenu();

        Ask(play, code).BattleStarted();
    });

    [Theory]
    [InlineData(FaultInjector.Connecting, FaultKind.Cut)]
    [InlineData(MessageCodeZL.BATTLE_SERVER_LOGIN, FaultKind.Refuse)]
    [InlineData(MessageCodeZL.BATTLE_SERVER_LOGIN, FaultKind.Lose)]
    [InlineData(MessageCodeZL.BATTLE_SERVER_LOGIN, FaultKind.CutAfter)]
    public void Failing_battle_server_leads_back_to_the_menu(int code, FaultKind kind) => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(PlainSessions).Expect("Battle failed!").Expect("Expected connect but got");
        play.FaultInjector.Plan("battles", code, kind);

        play.Tap("Battle").Wait(Waiting).Wait("That did not work*").IsBackInMenu();

        // The player can still enter the battle that was arranged.
        play.Tap("Battle").BattleStarted();
    });

    [Theory]
    [InlineData(FaultInjector.Connecting, FaultKind.Cut)]
    [InlineData(MessageCodeZL.BATTLE_SERVER_LOGIN, FaultKind.Lose)]
    [InlineData(MessageCodeZL.BATTLE_SERVER_LOGIN, FaultKind.CutAfter)]
    public void Battle_server_that_fails_once_is_asked_again(int code, FaultKind kind) => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        play.FaultInjector.Plan("battles", code, kind);

        play.Tap("Battle").BattleStarted();
    });

    [Fact]
    public void Repeated_battle_ticket_is_ignored() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        play.Tap("Battle").Until(() => play.Server.Battles.ParticipantOf(UserModel.Instance.UserId) != null, "the opponent");

        // The client repeats the request whenever the connection breaks.
        for (var i = 0; i < 10; i++, play.Frame())
            SessionZl.GameworldServer.Send(MessageCodeZL.FIND_BATTLE, new FindBattleRequest());

        play.BattleStarted();
    });

    [Fact]
    public void Declined_challenge_shows_a_message_above_the_waiting_screen() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        var friend = new Protocol.UserInfo { userId = 77, name = "Maribel", level = 3 };
        var challenges = ChallengeFriendModel.Instance;
        void React(long id, bool accepted) => challenges.OnChallengeReactionNotificationReceived.Dispatch(
            new ChallengeReactionNotification
            {
                challangedUserInfo = new() { userInfo = new() { userId = id } },
                accepted = accepted,
            });

        challenges.ChallengedFriendId = friend.userId;
        BattleModel.Instance.StartChallengeBattle(new Models.UserInfo(friend), null);
        play.Wait("Maribel").Wait("Waiting for your friend…");
        React(78, false);
        Assert.False(play.Step(1).Sees("OK"));
        React(77, false);

        play.Wait("Your friend did not take up*").Tap("OK").IsBackInMenu();
        Assert.Equal(0, challenges.ChallengedFriendId);

        // The friend's acceptance may arrive before the waiting screen opens. It must not be treated as a refusal.
        challenges.ChallengedFriendId = friend.userId;
        BattleModel.Instance.StartChallengeBattle(new Models.UserInfo(friend), null);
        React(77, true);
        Assert.False(play.Wait("Maribel").Step(1).Sees("OK"));
    });

    [Fact]
    public void Guild_battle_shows_the_waiting_screen_only_after_its_ticket() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();

        BattleModel.Instance.StartGuildChallengeBattle(showWaitingScene: false);
        Assert.False(play.Step(2).Sees(Waiting));

        // The client enters any battle for which the server sends a ticket.
        SessionZl.GameworldServer.Send(MessageCodeZL.FIND_BATTLE, new FindBattleRequest());
        play.Wait(Waiting).BattleStarted();
    });

    [Fact]
    public void Waiting_screen_shows_all_hints_in_turn() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        var hints = Battle.ClientSettingsProvider.HintsSettings!;
        var read = new HashSet<string>();

        BattleModel.Instance.StartGuildChallengeBattle(showWaitingScene: true);
        play.Step(3);
        for (var i = 0; i < hints.NumOfHints; i++, play.Step(hints.RefreshDuration))
            read.Add(play.Read("Waiting/Hint"));

        Assert.Equal(hints.NumOfHints, read.Count);
    });

    [Fact]
    public void Live_event_search_cancelled_early_is_never_sent_to_the_server() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();

        BattleModel.Instance.StartLiveEventBattle();
        play.Step(1).Tap("Cancel").IsBackInMenu().Step(8);

        Assert.DoesNotContain(new ServerStep("world", Handlers.FindLiveEventBattle.Code), play.FaultInjector.Steps);
    });

    private static Play Ask(Play play, int code) => code == MessageCodeZL.FIND_BATTLE ? play.Tap("Battle") : play.Practice();
}
