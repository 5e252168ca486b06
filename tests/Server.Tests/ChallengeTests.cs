using System.Threading;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server.Tests;

public sealed class ChallengeTests : IDisposable
{
    private const int Challenged = 996, Answered = 995, CalledOff = 994, Ticket = MessageCodeZL.BATTLE_TICKET_BROADCAST;

    private readonly TestWorld world = new(options => options with { BattleTime = new SteppedTime(TestWorld.Beginning) });
    private readonly TestPlayer ada, bo, cy;

    public ChallengeTests()
    {
        ada = world.Join("Ada");
        bo = world.Join("Bo");
        cy = world.Join("Cy");
        world.Server.Befriend(ada.Id, bo.Id, cy.Id);
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void Only_available_friends_can_be_challenged_and_only_they_can_answer()
    {
        cy.Ask(Handlers.SetUsersAvailability, new() { newStatus = AvailabilityStatus.Busy });
        Assert.All([ada.Id, cy.Id, world.Join("A stranger").Id, 9999], id => Assert.False(Challenge(ada, id)));
        Assert.False(Answer(bo, ada, true));

        Assert.True(Challenge(ada, bo.Id));
        Assert.False(Challenge(ada, bo.Id) || Answer(cy, ada, true) || Answer(ada, bo, true));
        Assert.True(Answer(bo, ada, false));
        Assert.False(Answer(bo, ada, true));
        Assert.Equal([Answered], Heard(ada));
        Assert.Equal([Challenged], Heard(bo));
    }

    [Fact]
    public void Mutual_challenges_start_one_battle_and_a_third_players_challenge_is_declined()
    {
        Assert.True(Challenge(ada, bo.Id) && Challenge(bo, ada.Id) && Challenge(cy, bo.Id) && Answer(bo, ada, true));
        Assert.Equal(SimpleStatus.Failed, ada.Ask(Handlers.CancelChallenge).status);

        Assert.Equal([Challenged, Answered, Ticket], Heard(ada));
        Assert.Equal([Challenged, Challenged, CalledOff, Ticket], Heard(bo));
        Assert.False(Assert.Single(cy.Pushed<ChallengeReactionNotification>(Answered)).accepted);
        Assert.False(Challenge(cy, ada.Id));
        world.Pass(TimeSpan.FromSeconds(61));
        Assert.Empty(Heard(ada));
    }

    [Fact]
    public void Challenge_continues_after_a_short_break_of_the_connection()
    {
        var dee = world.Join("Dee", TestClient.Home, canResume: true);
        world.Server.Befriend(ada.Id, dee.Id);
        Assert.True(Challenge(ada, dee.Id));
        dee.Client.Dispose();
        Assert.True(SpinWait.SpinUntil(() => !world.Server.World.IsOnline(dee.Id), Hang.Limit));
        world.Pass(TimeSpan.FromSeconds(3));
        Assert.Empty(Heard(ada));
    }

    [Fact]
    public void Search_for_an_opponent_ends_when_the_player_logs_in_again()
    {
        ada.Ask<FindBattleResponse>(MessageCodeZL.FIND_BATTLE, new FindBattleRequest());
        Assert.True(ada.Read(player => player.IsBusy));
        Assert.False(world.Join("Ada").Read(player => player.IsBusy));
    }

    private static bool Challenge(TestPlayer player, long opponent) =>
        player.Ask(Handlers.ChallengeFriend, new() { opponentUserId = opponent }).status == SimpleStatus.Success;

    private static bool Answer(TestPlayer player, TestPlayer challenger, bool accept) => SimpleStatus.Success
        == player.Ask(Handlers.ChallengeFriendReaction, new() { challengerUserId = challenger.Id, accept = accept }).status;

    private static List<int> Heard(TestPlayer player) => player.Client.TakePushes().ConvertAll(push => push.HandlerCode)
        .FindAll(code => code is Challenged or Answered or CalledOff or Ticket);
}
