using System.Linq;
using System.Net;
using System.Text;
using System.Text.Json.Nodes;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server.Tests;

public sealed class CircleTests : IDisposable
{
    private const int Answered = 995;
    private const string Password = "owls at midnight", Word = "Lantern  Moss";

    /// <summary>The queries that the game sends.</summary>
    private const string Basic = "fields=id,name,first_name,last_name,gender,picture.width(200).height(200).type(square)",
        Extended = "fields=id,name,first_name,last_name,gender,third_party_id,email,birthday,locale,"
            + "picture.width(200).height(200).type(square),apprequests.limit(10)";

    private readonly TestWorld world = new(options => options with { MakesVeterans = true, RateLimitFactor = 1 });
    private readonly List<CircleVisitor> visitors = [];

    public void Dispose()
    {
        visitors.ForEach(visitor => visitor.Dispose());
        world.Dispose();
    }

    [Fact]
    public void Members_can_query_only_themselves_and_their_friends()
    {
        var ada = Join("Ada", Word);
        var bo = Join("Bob", " lantern moss ");
        var cy = Join("Cyn", "another word");
        foreach (var member in new[] { ada, bo, cy })
            Play(member);
        string Id(CircleVisitor of) => of.Member!.Id;

        var me = ada.Get($"{Id(ada)}/?{Extended}")!;
        Assert.Equal((Id(ada), "Ada"), ((string?)me["id"], (string?)me["name"]));
        Assert.Equal(ada.Get($"me/?{Extended}")!.ToJsonString(), me.ToJsonString());
        Assert.NotNull(me["third_party_id"]);
        Assert.Equal($$"""{"data":[{"id":"{{Id(bo)}}","name":"Bob","first_name":"Bob"}]}""",
            ada.Get($"me/friends?limit=5000&{Basic}")!.ToJsonString());
        Assert.Equal(["user_friends", "public_profile"], ada.Get("me/permissions?limit=5000")!["data"]!.AsArray()
            .Where(entry => (string?)entry!["status"] == "granted").Select(entry => (string?)entry!["permission"]));
        Assert.Empty(ada.Get($"me/invitable_friends?limit=5000&{Basic}")!["data"]!.AsArray());

        Assert.Null(ada.Get($"{Id(bo)}/?{Extended}")!["third_party_id"]);
        Assert.Equal([Id(bo)], ada.Get($"?ids={Id(bo)},{Id(cy)}&{Basic}")!.Select(entry => entry.Key));
        Assert.Null(ada.Get($"{Id(cy)}/?{Basic}"));
        Assert.Null(Visitor().Get($"me/friends?limit=5000&{Basic}"));

        Pass();
        Assert.Equal(HttpStatusCode.OK, cy.ChangeWord(Word));
        Assert.Equal(2, Friends(ada).Count);
    }

    [Fact]
    public void Login_needs_the_password_and_recorded_messages_cannot_be_replayed()
    {
        var ada = Join("Ada", Word);
        var heard = ada.Overheard;
        Pass();
        var stranger = Visitor();
        Assert.Equal(HttpStatusCode.Forbidden, stranger.Enter("ADA", "owls at noon"));
        Assert.Equal(HttpStatusCode.BadRequest, stranger.Post(heard.Path, out _, heard.Form));

        Pass();
        Assert.Equal(HttpStatusCode.OK, ada.Enter(" ada", Password));
        heard = ada.Overheard;
        Pass();
        stranger.Post("greeting", out var greeting, ("name", "Ada"));
        var ticket = (string)JsonNode.Parse(greeting)!["ticket"]!;
        Assert.Equal(HttpStatusCode.Forbidden,
            stranger.Post(heard.Path, out _, [("ticket", ticket), .. heard.Form.Where(field => field.Name != "ticket")]));
        Assert.All(["", "00", new string('0', 512)], credentials =>
        {
            Pass();
            stranger.Post("greeting", out greeting, ("name", "Ada"));
            Assert.Equal(HttpStatusCode.Forbidden, stranger.Post("entry", out _,
                ("ticket", (string)JsonNode.Parse(greeting)!["ticket"]!), ("credentials", credentials), ("evidence", "00")));
        });
        Assert.DoesNotContain(world.Log, line => line.Contains(ada.Member!.Token));
    }

    [Fact]
    public void Guesses_are_limited_after_those_of_a_group_of_friends_without_delaying_other_members()
    {
        var ada = Join("Ada", Word);
        Play(ada);
        Pass();
        var stranger = Visitor("127.0.0.9");
        int Heard(int guesses, Func<HttpStatusCode> guess) => Enumerable.Range(0, guesses).Count(_ =>
        {
            world.Pass(TimeSpan.FromSeconds(0.5));
            return guess() != HttpStatusCode.TooManyRequests;
        });
        // Each ticket allows one guess.
        Assert.Equal(54, Heard(60, () => stranger.Post("greeting", out _, ("name", "Ada"))));
        Assert.Equal(HttpStatusCode.OK, Visitor().Enter("Ada", Password));
        Assert.Empty(Friends(ada));

        Pass();
        stranger.Enter("Eve", Password, "any other word");
        Assert.Equal(2, Heard(8, () => stranger.ChangeWord("a guessed word")));
        Assert.Equal(HttpStatusCode.OK, ada.ChangeWord("a new word"));
    }

    [Fact]
    public void Names_are_limited_for_each_address_and_unused_ones_are_released_after_a_week()
    {
        world.Restart(options => options with { PlayersOfAddress = 1 });
        Play(Join("Ada", Word));
        Join("Bob", Word);
        Join("Cyn", Word);
        Pass();
        Assert.Equal(HttpStatusCode.BadRequest, Visitor().Enter("Dan", Password, Word));
        Assert.Equal(HttpStatusCode.OK, Visitor("127.0.0.9").Enter("Dan", Password, Word));

        HttpStatusCode Take(string name)
        {
            Pass();
            return Visitor("127.0.0.8").Enter(name, "another password", Word);
        }
        Assert.Equal(HttpStatusCode.Forbidden, Take("Bob"));
        world.Pass(TimeSpan.FromDays(8));
        Assert.Equal((HttpStatusCode.OK, HttpStatusCode.Forbidden), (Take("Bob"), Take("Ada")));
    }

    [Fact]
    public void Login_with_another_word_keeps_the_old_circle_and_reports_the_difference()
    {
        var ada = Join("Ada", Word);
        var bo = Join("Bob", Word);
        Play(ada);
        Play(bo);
        Pass();
        var elsewhere = Visitor();
        Assert.Equal(HttpStatusCode.OK, elsewhere.Enter("Ada", Password, "a mistyped word"));
        Assert.False(elsewhere.Member!.HasGivenWord);
        Assert.Single(Friends(bo));
        Pass();
        Assert.Equal(HttpStatusCode.OK, elsewhere.Enter("Ada", Password, Word));
        Assert.True(elsewhere.Member.HasGivenWord);
    }

    [Fact]
    public void Linked_player_can_log_in_from_another_device_and_forged_identities_are_refused()
    {
        var ada = Join("Ada", Word);
        var eve = world.Join("Eve");
        var identity = Identity(ada);
        var forged = new SocialNetworkLoginInfo
        {
            snType = identity.snType,
            snId = identity.snId,
            validationData = "x"u8.ToArray(),
        };
        Assert.Equal(LinkStatus.ERROR, Link(eve, forged));
        using (var stranger = new TestClient(world.Server.WorldPort))
            Assert.Equal(GWLoginStatus.LOGIN_FAILED, stranger.Login(forged)!.status);
        var player = Play(ada);
        using (var stranger = new TestClient(world.Server.WorldPort))
            Assert.Equal(GWLoginStatus.LOGIN_FAILED, stranger.Login(forged)!.status);
        Assert.Equal(LinkStatus.ACCOUNT_IN_USE, Link(eve, identity));

        using var elsewhere = new TestClient(world.Server.WorldPort);
        Assert.Equal(player.Id, elsewhere.Login(identity, force: true)!.loginId);
        world.Restart();
        using var later = new TestClient(world.Server.WorldPort);
        Assert.Equal(player.Id, later.Login(identity)!.loginId);
    }

    [Fact]
    public void Player_is_linked_to_one_member_and_only_the_same_circle_can_look_it_up()
    {
        var ada = Join("Ada", Word);
        var bo = Join("Bob", Word);
        var cy = Join("Cyn", "another word");
        var player = Play(ada);
        var other = Play(bo);
        var stranger = Play(cy);
        var asked = new GetUserIdsRequest();
        asked.snInfo.AddRange(new[] { ada, bo, cy }.Select(
            visitor => new SocialNetworkInfo { snType = SocialNetworkType.FACEBOOK, snId = visitor.Member!.Id }));
        List<long> Known(TestPlayer to) => to.Ask(Handlers.GetUserIds, asked).userIdSnInfo.ConvertAll(pair => pair.userId);
        Assert.Equal([player.Id, other.Id], Known(player));
        Assert.Equal([stranger.Id], Known(stranger));
        Assert.Empty(Known(world.Join("Di")));

        // Linking another member replaces the first one, who then has no player any more.
        var ann = Join("Ann", Word);
        Assert.Equal(LinkStatus.OK, Link(player, Identity(ann)));
        Assert.Equal(["Ann"], Friends(bo));
    }

    [Fact]
    public void Large_circle_shows_the_friends_who_played_last()
    {
        var ada = Join("Ada", Word);
        var regular = Play(Join("Bob", Word));
        world.Server.World.Transact(transaction =>
        {
            var members = transaction.Feature<Circle>().Members;
            var word = members.Find(ada.Member!.Id)!.Word;
            for (var i = 0; i < 120; i++)
            {
                members.Add(new CircleMember($"{i}", $"{i}", "", [], [1], word), transaction.Now + i);
                world.Server.Accounts.Link(new() { snType = SocialNetworkType.FACEBOOK, snId = $"{i}" }, [],
                    world.Server.Accounts.Register("", 0).Id);
            }
        });
        Assert.Equal(Enumerable.Range(20, 100).Select(i => $"{i}"), Friends(ada).AsEnumerable().Reverse());
        Pass();
        regular.Dispose();
        world.Join("Bob");
        Assert.Equal("Bob", Friends(ada)[0]);
    }

    [Theory]
    [InlineData("unlink")]
    [InlineData("delete")]
    [InlineData("delete by the operator")]
    public void Unlinking_or_deleting_the_account_removes_the_member(string action)
    {
        var ada = Join("Ada", Word);
        var bo = Join("Bob", Word);
        var player = Play(ada);
        var friend = Play(bo);
        var tag = player.Found();
        friend.Join(tag);
        if (action == "delete by the operator")
        {
            player.Dispose();
            Assert.True(world.Server.DeletePlayer(player.Id));
            Assert.Equal([friend.Id], friend.Guild()!.members.Select(member => member.userId));
            Assert.Empty(world.Server.FindPlayers("Ada"));
        }
        else if (action == "delete")
        {
            player.Ask(Handlers.SuicideUser);
        }
        else
        {
            player.Ask<UnlinkSNResponse>(HandlerCode.UNLINK_REQUEST, new UnlinkSNRequest { snType = SocialNetworkType.FACEBOOK });
        }
        Assert.Empty(Friends(bo));
        Assert.Null(ada.Get("me"));
        Pass();
        var next = Visitor();
        Assert.Equal(HttpStatusCode.OK, next.Enter("Ada", "another person's", "another word"));
        Assert.NotEqual(ada.Member!.Id, next.Member!.Id);
    }

    [Fact]
    public void Computer_players_in_the_proposed_circle_accept_challenges_and_invitations()
    {
        world.Restart(options => options with { HasComputerPlayers = true, ProposedWord = Word });
        var ada = Join("Ada", Word);
        var player = Play(ada);
        var asked = new GetUserIdsRequest();
        asked.snInfo.AddRange(ada.Get($"me/friends?limit=5000&{Basic}")!["data"]!.AsArray().Select(
            friend => new SocialNetworkInfo { snType = SocialNetworkType.FACEBOOK, snId = (string)friend!["id"]! }));
        var friends = player.Ask(Handlers.GetUserIds, asked).userIdSnInfo.ConvertAll(pair => pair.userId);
        Assert.Equal(6, friends.Count);
        var present = new GetUsersAvailabilityRequest();
        present.userIds.AddRange(friends);
        Assert.All(player.Ask(Handlers.GetUsersAvailability, present).infos,
            info => Assert.Equal(AvailabilityStatus.Available, info.status));

        player.Found();
        foreach (var friend in friends)
            Assert.True(player.Ask(Handlers.InviteUserToGuild, new() { invitedUserId = friend }).IsSuccess());
        world.Pass(TimeSpan.FromSeconds(11));
        Assert.Equal(7, player.Guild()!.members.Count);

        Assert.Equal(SimpleStatus.Success, player.Ask(Handlers.ChallengeFriend, new() { opponentUserId = friends[3] }).status);
        world.Pass(TimeSpan.FromSeconds(2));
        Assert.Empty(player.Pushed<ChallengeReactionNotification>(Answered));
        world.Pass(TimeSpan.FromSeconds(3));
        Assert.True(Assert.Single(player.Pushed<ChallengeReactionNotification>(Answered)).accepted);
        Assert.Equal(friends[3], world.Server.Battles.ActiveBattleOf(player.Id)!.Info.rightPlayer!.userInfo!.userId);

        // Without the suggested word, the computer players leave the circle.
        world.Restart(options => options with { ProposedWord = "" });
        Assert.Empty(Friends(ada));
    }

    [Fact]
    public void Server_starts_with_a_circle_after_the_operator_has_deleted_a_computer_player()
    {
        world.Restart(options => options with { HasComputerPlayers = true });
        Assert.True(world.Server.DeletePlayer(world.Server.World.Transact(ComputerPlayers.Ids)[0]));
        world.Restart(options => options with { ProposedWord = Word });
        Assert.Equal(6, Friends(Join("Ada", Word)).Count);
    }

    [Fact]
    public void Password_reset_by_the_operator_ends_old_logins_and_keeps_the_player()
    {
        var ada = Join("Ada", Word);
        var identity = Identity(ada);
        var player = Play(ada);
        Assert.Null(world.Server.ForgetPassword("Bob"));
        var password = world.Server.ForgetPassword("ada")!;
        Assert.Null(ada.Get("me"));
        using (var thief = new TestClient(world.Server.WorldPort))
            Assert.Equal(GWLoginStatus.LOGIN_FAILED, thief.Login(identity)!.status);
        Pass();
        Assert.Equal(HttpStatusCode.Forbidden, ada.Enter("Ada", Password));
        Pass();
        Assert.Equal(HttpStatusCode.OK, ada.Enter("Ada", password));
        using var back = new TestClient(world.Server.WorldPort);
        Assert.Equal(player.Id, back.Login(Identity(ada), force: true)!.loginId);
    }

    [Fact]
    public void Members_of_disabled_circles_can_only_sign_in()
    {
        var ada = Join("Ada", Word);
        var player = Play(ada);
        Play(Join("Bob", Word));
        world.Restart(options => options with { HasCircles = false });

        Pass();
        Assert.Equal(HttpStatusCode.OK, ada.Enter("Ada", Password));
        using var elsewhere = new TestClient(world.Server.WorldPort);
        Assert.Equal(player.Id, elsewhere.Login(Identity(ada))!.loginId);

        Assert.Empty(Friends(ada));
        Assert.Equal(HttpStatusCode.BadRequest, ada.ChangeWord("another word"));
        Assert.Equal(HttpStatusCode.BadRequest, Visitor().Enter("Cyn", Password, Word));
    }

    [Fact]
    public void Disabled_circles_answer_not_found()
    {
        world.Restart(options => options with { HasCircles = false });
        Assert.Equal(HttpStatusCode.NotFound, Visitor().Enter("Ada", Password, Word));
    }

    private static List<string?> Friends(CircleVisitor of) =>
        [.. of.Get($"me/friends?limit=5000&{Basic}")!["data"]!.AsArray().Select(friend => (string?)friend!["name"])];

    private static SocialNetworkLoginInfo Identity(CircleVisitor member) => new()
    {
        snType = SocialNetworkType.FACEBOOK,
        snId = member.Member!.Id,
        validationData = Encoding.UTF8.GetBytes((string)member.Get($"me?{Extended}")!["third_party_id"]!),
    };

    private static LinkStatus? Link(TestPlayer player, SocialNetworkLoginInfo identity) =>
        player.Ask<LinkSNResponse>(HandlerCode.LINK_REQUEST, new LinkSNRequest { loginInfo = identity }).status;

    /// <summary>Lets enough time pass for another password attempt.</summary>
    private void Pass() => world.Pass(TimeSpan.FromSeconds(2));

    private CircleVisitor Visitor(string home = "127.0.0.1")
    {
        visitors.Add(new CircleVisitor(world, home));
        return visitors[^1];
    }

    private CircleVisitor Join(string name, string word)
    {
        Pass();
        var visitor = Visitor();
        Assert.Equal(HttpStatusCode.OK, visitor.Enter(name, Password, word));
        return visitor;
    }

    /// <summary>Logs in a new player as this member.</summary>
    private TestPlayer Play(CircleVisitor member)
    {
        var player = world.Join(member.Member!.Name);
        Assert.Equal(LinkStatus.OK, Link(player, Identity(member)));
        return player;
    }
}
