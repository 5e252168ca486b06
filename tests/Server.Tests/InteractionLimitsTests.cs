using System.Linq;
using System.Net;
using System.Threading;
using Gloamcraft.Protocol;
using static Gloamcraft.Server.Tests.GuildMoves;

namespace Gloamcraft.Server.Tests;

/// <summary>Tests the limits for requests that other players have to answer.</summary>
public sealed class InteractionLimitsTests : IDisposable
{
    private const int Challenged = 996;

    private readonly TestWorld world = new(options => options with { MakesVeterans = true, RateLimitFactor = 1 });

    public void Dispose() => world.Dispose();

    [Fact]
    public void Chat_flood_is_limited_and_does_not_displace_older_messages_of_others()
    {
        var members = world.GuildOf("ann", "ben");
        using TestClient ann = members[0].EnterChat(), ben = members[1].EnterChat();
        for (var line = 0; line < 15; line++)
            ann.Say(new() { msg = "hello" });
        ann.Heard();

        for (var minute = 0; minute < 3; minute++)
        {
            for (var line = 0; line < 100; line++)
                ben.Say(new() { msg = "flood" });
            Assert.InRange(ann.Heard().Count, 1, 30);
            world.Pass(TimeSpan.FromMinutes(1));
        }

        EnterChat(members[0].Guild()!.chatInfo!, members[0].Id, out var history).Dispose();
        Assert.Equal(15, history!.msgs.Count(message => message.msg == "hello"));
    }

    [Theory]
    [InlineData(32, 15)]
    [InlineData(64, 20)]
    public void Accounts_of_one_address_can_neither_fill_a_guild_nor_displace_its_chat_history(
        int playersOfAddress, int joined)
    {
        world.Restart(options => options with { PlayersOfAddress = playersOfAddress });
        var ann = world.GuildOf("ann")[0];
        using (var chat = ann.EnterChat())
        {
            for (var line = 0; line < 10; line++)
                chat.Say(new() { msg = "hello" });
            chat.Heard();
        }
        var tag = ann.Guild()!.clan!.tag!;
        var strangers = Enumerable.Range(0, 20).Select(number => world.Join($"stranger{number}", "127.0.0.2"))
            .Where(stranger => stranger.Join(tag)).ToList();
        foreach (var stranger in strangers)
        {
            using var chat = stranger.EnterChat();
            for (var line = 0; line < 20; line++)
                chat.Say(new() { msg = "flood" });
            chat.Heard();
        }

        Assert.Equal(joined, strangers.Count);
        Assert.True(world.Join("ben", "127.0.0.3").Join(tag));
        EnterChat(ann.Guild()!.chatInfo!, ann.Id, out var history).Dispose();
        Assert.Equal(10, history!.msgs.Count(message => message.msg == "hello"));
    }

    [Fact]
    public void Thirty_friends_of_one_address_join_a_circle_and_a_guild()
    {
        const string school = "127.0.0.2";
        var friends = Enumerable.Range(0, 30).Select(number => world.Join($"friend{number}", school)).ToList();
        using var visitor = new CircleVisitor(world, school);
        Assert.All(friends,
            friend => Assert.Equal(HttpStatusCode.OK, visitor.Post("greeting", out _, ("name", $"Friend{friend.Id}"))));

        // The leader does not have to be online.
        var tag = friends[0].Found();
        friends[0].Dispose();
        Assert.True(SpinWait.SpinUntil(() => !world.Server.World.IsOnline(friends[0].Id), Hang.Limit));
        Assert.All(friends[1..], friend => Assert.True(friend.Join(tag)));
    }

    [Fact]
    public void Refused_and_repeated_requests_do_not_use_up_the_places_of_an_address_in_a_guild()
    {
        const string school = "127.0.0.2";
        var open = world.Join("ann").Found();
        var closed = world.Join("ben").Found(ClanType.PrivateClan);
        var member = world.Join("cy", school);
        member.Found();
        var applicant = world.Join("di", school);
        for (var minute = 0; minute < 2 * Limits.GuildEntriesOfAddress.AtOnce; minute++)
        {
            Assert.False(member.Join(open));
            Assert.True(applicant.Apply(closed));
            world.Pass(TimeSpan.FromMinutes(1));
        }

        var other = world.Join("ed", school);
        Assert.True(other.Apply(closed));
        Assert.True(other.Join(open));
    }

    [Fact]
    public void Full_list_of_applications_refuses_the_oldest_of_the_busiest_address()
    {
        var ann = world.Join("ann");
        var tag = ann.Found(ClanType.PrivateClan);

        Assert.True(world.Join("ben", "127.0.1.1").Apply(tag));
        for (var number = 0; number < Limits.ApplicationsToGuild; number++)
            Assert.True(world.Join($"stranger{number}", $"127.0.0.{2 + number / 13}").Apply(tag));
        var applicants = ann.Guild()!.joinRequests.ConvertAll(application => application.userInfo!.name);
        Assert.Equal((Limits.ApplicationsToGuild, true, false),
            (applicants.Count, applicants.Contains("ben"), applicants.Contains("stranger0")));
    }

    [Fact]
    public void Blank_chat_messages_are_dropped()
    {
        using var ann = world.GuildOf("ann")[0].EnterChat();
        Array.ForEach([null, "", " \n\t"], line => ann.Say(new() { msg = line }));
        Assert.Empty(ann.Heard());
    }

    [Theory]
    [InlineData(ClanType.PublicClan)]
    [InlineData(ClanType.PrivateClan)]
    public void Removed_member_needs_an_invitation_to_return_and_one_who_left_does_not(ClanType type)
    {
        var members = world.GuildOf("ann", "ben", "cy");
        var ann = members[0];
        var ben = members[1];
        var cy = members[2];
        var tag = ann.Guild()!.clan!.tag!;
        ann.Change(player => Guild.Of(player)!.Info.type = type);
        ann.SetRole(ben, ClanRole.ClanOutcast);
        cy.Ask(Handlers.LeaveGuild);
        world.Restart();
        ann = world.Join("ann");
        ben = world.Join("ben");
        cy = world.Join("cy");
        bool ComesBack(TestPlayer player) => player.Join(tag) || player.Apply(tag);

        Assert.Equal((false, true), (ComesBack(ben), ComesBack(cy)));
        Assert.Empty(ben.Ask(Handlers.SearchGuilds, new() { guildsICanJoin = true }).results);
        world.Server.Befriend(ann.Id, ben.Id);
        ann.Ask(Handlers.InviteUserToGuild, new() { invitedUserId = ben.Id });
        Assert.True(ben.Ask(Handlers.RespondToGuildInvite, new() { tag = tag, accept = true }).status.IsSuccess());
        ben.Ask(Handlers.LeaveGuild);
        Assert.True(ComesBack(ben));
    }

    [Fact]
    public void Player_who_declined_twice_cannot_be_challenged_by_the_same_player_for_a_while()
    {
        var ann = world.Join("ann");
        var ben = world.Join("ben");
        var cy = world.Join("cy");
        world.Server.Befriend(ann.Id, ben.Id, cy.Id);
        bool IsTurnedDown(TestPlayer challenger) => Challenge(challenger, ben) && ben.Ask(
            Handlers.ChallengeFriendReaction, new() { challengerUserId = challenger.Id }).status == SimpleStatus.Success;

        Assert.Equal([true, true, false], Enumerable.Range(0, 3).Select(_ => IsTurnedDown(ann)).ToList());
        Assert.True(IsTurnedDown(cy));
        world.Pass(TimeSpan.FromMinutes(10));
        Assert.True(Challenge(ann, ben));
    }

    [Fact]
    public void Repeatedly_cancelled_challenges_are_rate_limited()
    {
        var ann = world.Join("ann");
        var ben = world.Join("ben");
        world.Server.Befriend(ann.Id, ben.Id);
        for (var i = 0; i < 50; i++)
        {
            Challenge(ann, ben);
            ann.Ask(Handlers.CancelChallenge);
        }
        Assert.InRange(ben.Client.TakePushes().Count(push => push.HandlerCode == Challenged), 1, 5);
    }

    [Theory]
    [InlineData("Ann O'Neill", "Ann O'Neill")]
    [InlineData("  Trần Ân\u202E ", "Trần Ân")]
    [InlineData("Wren (bot)", "Wren bot")]
    [InlineData("<b>\n", "b")]
    [InlineData("[]", "Wizard")]
    [InlineData("\u3164\u3164\u115F", "Wizard")]
    [InlineData("A name that is far too long", "A name that is f")]
    public void Invalid_characters_are_removed_from_a_new_players_name(string proposed, string name) =>
        Assert.Equal(name, world.Join(proposed).Login.userInfo!.name);

    [Theory]
    [InlineData(-5)]
    [InlineData(0)]
    [InlineData(999_999)]
    public void Unknown_avatar_is_refused(int avatar) =>
        Assert.Equal(SimpleStatus.Failed, world.Join("ann").Ask<SimpleResponse>(
            MessageCodeZL.CHANGE_AVATAR, new ChangeAvatarRequest { avatarId = avatar }).status);

    private static bool Challenge(TestPlayer player, TestPlayer opponent) =>
        player.Ask(Handlers.ChallengeFriend, new() { opponentUserId = opponent.Id }).status == SimpleStatus.Success;
}
