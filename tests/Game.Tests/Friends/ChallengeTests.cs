using Gloamcraft.Client;
using Gloamcraft.Protocol;
using Gloamcraft.Server.Tests;
using static Gloamcraft.Game.Tests.FriendPlay;

namespace Gloamcraft.Game.Tests;

/// <summary>Tests challenges in the whole program, with friends that the test controls and a fast clock.</summary>
public sealed class ChallengeTests
{
    [Fact]
    public void Challenge_ends_after_its_timeout_or_when_a_player_disconnects() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        using var bo = new Friend(play, "Bo");
        using var cy = new Friend(play, "Cy");

        Assert.False(play.Challenge(bo.Id).Step(50).Sees(Declined));
        play.Wait(Declined).Tap("OK").IsUnchallenged();
        Assert.True(bo.Challenges().Step(50).Sees(Banner));
        play.IsUnchallenged();

        play.Challenge(bo.Id);
        bo.Dispose();
        play.Until(() => play.Sees(Declined), "the news", 30).Tap("OK").IsUnchallenged();
        cy.Challenges().Wait(Banner);
        cy.Dispose();
        play.Until(() => !play.Sees(Banner), "the news", 30).IsUnchallenged();
    });

    [Fact]
    public void Challenged_friend_is_shown_with_the_name_of_the_profile() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        using var bo = new Friend(play, "Bo");
        play.Until(() => FriendsModel.Instance.GetFriend(bo.Id)?.AvailabilityStatus == AvailabilityStatus.Available, "a friend");
        play.Server.World.Transact(transaction => transaction.Find(bo.Id)!.Info.name = "Robert");
        UserModel.Instance.FetchUserProfile(bo.Id, static (profile, _) => UserDetailsPopup.Show(profile!, null, false));
        play.Tap("UserDetailsPopup/Challenge").Wait("Waiting for your friend…").Wait("Robert");
    });

    [Fact]
    public void Challenge_is_shown_on_every_page_and_as_a_banner_on_the_main_screen() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        using var bo = new Friend(play, "Bo");

        play.Tap("MainScreen/Deck").Step(1);
        Assert.False(bo.Challenges().Wait("ChallengeHint/Accept").Sees(Banner));
        play.Wait("Navigation/Home").Gone("Navigation");
        play.Tap("Header/Back").Gone("ChallengeHint").Wait(Banner);
        play.Tap("Navigation/Shop").Gone(Banner).Tap("Header/Settings").Home().Wait(Banner);

        // Other challenges are declined automatically. Cancelling them does not affect the open one.
        Handlers.CancelChallengeNotification.Simulate(new CancelChallengeNotification { challengerId = 1 });
        play.Challenged("Cy").Settle();
        Assert.True(play.Sees("Bo") && !play.Sees("Cy"));

        play.Tap("Battle").Tap("Cancel").IsBackInMenu().Tap("Decline").IsUnchallenged();
        Assert.False(bo.Client.WaitFor<ChallengeReactionNotification>(Handlers.ChallengeReactionNotification.Code).accepted);

        // The server does not know this challenge.
        play.Challenged("Cy").Tap("Accept").Wait("The challenge was called off.").Tap("OK").IsUnchallenged();

        bo.Challenges().Wait(Banner).Sleep(1).IsUnchallenged();
    });

    [Fact]
    public void Banner_fits_on_a_narrow_screen() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false, Width = 1024, Height = 768 });
        play.Challenged("Bo").Step(4);

        var banner = ChallengeNotificationMainScreenHint.Instance!;
        Assert.InRange(VisibleGui.PointIn(banner, 0, 0).x, -1, 1);
        Assert.InRange(VisibleGui.PointIn(banner, 1, 0).x, 1023, 1025);
    });

    [Theory]
    [InlineData("Accept")]
    [InlineData("Decline")]
    public void Challenge_can_be_answered_on_a_page_without_a_way_to_the_main_screen(string answer) => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        using var bo = new Friend(play, "Bo");

        play.Tap("Plate").Wait("UserDetailsPopup");
        bo.Challenges().Step(20).Tap("ChallengeHint/" + answer);

        var reaction = bo.Client.WaitFor<ChallengeReactionNotification>(Handlers.ChallengeReactionNotification.Code);
        Assert.Equal(answer == "Accept", reaction.accepted);
        play.Gone("ChallengeHint");
    });

    [Fact]
    public void Announcement_of_a_challenge_replaces_that_of_one_that_was_just_called_off() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();

        play.Tap("MainScreen/Deck").Step(1).Challenged("Bo").Step(1);
        Handlers.CancelChallengeNotification.Simulate(new CancelChallengeNotification { challengerId = 1 });
        play.Challenged("Cy").Wait("ChallengeHint/Accept");

        Assert.True(play.Sees("Cy") && !play.Sees("Bo"));
    });

    [Fact]
    public void Refused_challenge_starts_nothing_and_mutual_ones_start_a_battle() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        using var bo = new Friend(play, "Bo");

        play.FaultInjector.Plan("world", Handlers.ChallengeFriend.Code, Server.FaultKind.Refuse);
        play.PressChallenge(bo.Id).Wait("Your friend cannot be challenged just now*").IsUnchallenged();

        play.Challenge(bo.Id);
        // Simulates that the server has not yet received the player's status "busy".
        play.Step(2).Settle().Server.World.PresenceOf(UserModel.Instance.UserId)!.Availability = AvailabilityStatus.Available;
        bo.Challenges().Until(() => play.Server.Battles.ActiveBattleOf(bo.Id) != null, "their battle");
        Assert.False(play.Settle().Step(1).Sees("OK"));
    });

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Challenges_accepted_while_the_connection_is_lost_lead_to_a_battle(bool isNoticed) => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new() { Pictures = false, HasWeakLine = true });
        using var bo = new Friend(play, "Bo");
        using var cy = new Friend(play, "Cy");

        play.Challenge(bo.Id).TakeLineDown(isNoticed).Step(2);
        bo.Accept();
        play.Step(10).BringLineBack().BattleStarted();
        BattlePlay.Master.Surrender();
        play.Wait("Click to continue").Tap("700,60").Home();

        cy.Challenges().Wait(Banner).TakeLineDown(isNoticed).Tap("Accept").Step(10).BringLineBack().BattleStarted();
    });

    [Fact]
    public void Late_answer_to_a_challenge_does_not_disturb_the_search_for_another_battle() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        using var bo = new Friend(play, "Bo");

        play.DelayAnswer(Handlers.ChallengeFriend.Code, 4);
        play.PressChallenge(bo.Id).Step(1).Tap("UserDetailsPopup/Challenge");
        play.Home().Tap("Battle").Step(5).Tap("Cancel").IsBackInMenu();
        Assert.Single(play.FaultInjector.Steps, step => step.Code == Handlers.ChallengeFriend.Code);
        play.Challenge(bo.Id).Tap("Cancel").IsUnchallenged();
    });

    [Fact]
    public void Match_that_begins_is_not_replaced_by_a_challenge() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        play.Challenged("Cy").Wait(Banner);
        using var rival = play.MeetRival();

        play.Meanwhile(rival.Enter).Until(() => BattleModel.Instance.IsActiveBattle, "the opponent");
        ChallengeNotificationMainScreenHint.Instance!.RespondToChallenge(true);

        play.BattleStarted();
        Assert.Equal("Rival", BattlePlay.Master.OpponentPlayer!.Name);
    });

    [Fact]
    public void Challenge_that_arrives_during_a_search_is_declined() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();

        play.Tap("Battle").Wait("Cancel").Challenged("Cy").Step(3);

        Assert.False(play.Sees("ChallengeHint"));
        play.Tap("Cancel").IsUnchallenged();
    });

    private sealed class Friend : IDisposable
    {
        private readonly Play play;

        public Friend(Play play, string name)
        {
            Client = new TestClient(play.Server.WorldPort);
            this.play = play;
            Id = TestClient.StateIn(Client.Login(TestClient.Guest(name))).userInfo!.userId;
            play.Server.World.Transact(transaction => transaction.Find(Id)!.Info.name = name);
            play.Server.Befriend(UserModel.Instance.UserId, Id);
            FriendsModel.Instance.AddUserFriends([Id]);
        }

        public TestClient Client { get; }
        public long Id { get; }

        public void Dispose() => Client.Dispose();

        public void Accept() => Assert.Equal(SimpleStatus.Success, Client.Ask<SimpleResponse>(
            Handlers.ChallengeFriendReaction.Code,
            new ChallengeReactionRequest { challengerUserId = UserModel.Instance.UserId, accept = true })!.status);

        public Play Challenges()
        {
            var me = UserModel.Instance.UserId;
            play.Until(() => play.Server.World.AvailabilityOf(me) == AvailabilityStatus.Available, "the player to be free");
            var answer = Client.Ask<ChallengeFriendResponse>(
                Handlers.ChallengeFriend.Code, new ChallengeFriendRequest { opponentUserId = me });
            Assert.Equal(SimpleStatus.Success, answer!.status);
            return play;
        }
    }
}
