using System.Linq;
using Gloamcraft.Protocol;
using static Gloamcraft.Protocol.ClanRole;
using static Gloamcraft.Protocol.UserClanJoinRequestInfo.ClanJoinRequestState;
using static Gloamcraft.Server.Tests.GuildMoves;

namespace Gloamcraft.Server.Tests;

public sealed class MembershipTests : IDisposable
{
    private readonly TestWorld world = WorldOfVeterans();

    public void Dispose() => world.Dispose();

    [Fact]
    public void Creating_a_guild_is_charged_once_and_a_refused_request_costs_nothing()
    {
        var ann = world.Join("ann");
        var gold = ann.Wallet.softCurrency;
        var gems = ann.Wallet.hardCurrency;
        Action<CreateClanRequest>[] flaws =
        [
            it => it.name = new string('x', 17), it => it.name = "  ", it => it.name = "a\nb",
            it => it.name = "\u200B\u200B", it => it.name = "\u202Eslwo", it => it.description = "",
            it => it.description = new string('x', 121), it => it.badgeId = 149, it => it.type = default,
            it => it.requiredLevel = 1, it => it.countryCode = "GBR", it => it.expectedPrice = 1,
            it => it.currency = CurrencyType.Hard, it => it.currency = default,
        ];
        foreach (var spoil in flaws)
        {
            var request = Founding();
            spoil(request);
            Assert.Equal(SimpleStatus.Failed, ann.Ask(Handlers.CreateGuild, request).status);
        }
        var inGems = Founding();
        inGems.currency = CurrencyType.Hard;
        inGems.expectedPrice = TestWorld.Mechanics.EconomySettings!.GoldToGems(1000);
        Assert.Equal(SimpleStatus.Success, ann.Ask(Handlers.CreateGuild, inGems).status);
        Assert.Equal(SimpleStatus.Failed, ann.Ask(Handlers.CreateGuild, Founding()).status);
        Assert.Equal((gold, gems - inGems.expectedPrice), (ann.Wallet.softCurrency, ann.Wallet.hardCurrency));
    }

    [Fact]
    public void Only_one_of_several_simultaneous_players_gets_the_last_place_in_a_guild()
    {
        var leader = world.Join("ann");
        var tag = leader.Found();
        leader.Change(player =>
        {
            for (var place = 2; place < 30; place++)
                Guild.Of(player)!.Join(player.Transaction.CreatePlayer(world.Server.Accounts.Register("", 0).Id, "filler", true));
        });
        TestPlayer[] rivals = [world.Join("ben"), world.Join("cy"), world.Join("di")];

        var winner = OnlyWinner(rivals, rival => rival.Join(tag));

        Assert.Equal(30, leader.Guild()!.members.Count);
        Assert.Equal([winner], rivals.Where(rival => rival.State.userInfo!.clanTag == tag));
    }

    [Fact]
    public void Leaders_requests_are_refused_to_ordinary_members_and_not_announced()
    {
        var leader = world.Join("ann");
        var member = world.Join("ben");
        var other = world.Join("cy");
        var hopeful = world.Join("di");
        var tag = leader.Found(ClanType.PrivateClan);
        Assert.False(member.Join(tag));
        foreach (var applicant in new[] { member, other, hopeful })
            applicant.Apply(tag);
        foreach (var accepted in new[] { member, other })
            leader.Ask(Handlers.RespondToJoinRequest, new() { applicantUserId = accepted.Id, accept = true });
        using var chat = leader.EnterChat();
        var edit = new EditClanRequest
        {
            name = "Mine",
            description = "Now",
            badgeId = 1,
            type = ClanType.PublicClan,
            requiredLevel = 4,
            countryCode = "--",
            userId = leader.Id,
            clanTag = tag,
        };

        Assert.False(member.Ask(Handlers.EditGuild, edit).IsSuccess());
        Assert.False(member.Ask(Handlers.RespondToJoinRequest,
            new() { applicantUserId = hopeful.Id, accept = true, userId = leader.Id }).IsSuccess());
        world.Server.Befriend(member.Id, hopeful.Id);
        Assert.False(member.Ask(Handlers.InviteUserToGuild, new() { invitedUserId = hopeful.Id, inviter = leader.Login.userInfo })
            .IsSuccess());
        Assert.False(member.SetRole(other, ClanOutcast) || member.SetRole(member, ClanColeader));
        Assert.False(hopeful.Ask(Handlers.RespondToGuildInvite, new() { tag = tag, accept = true }).status.IsSuccess());
        Assert.Empty(chat.Heard());
        Assert.Equal((null, 0), (hopeful.Guild(tag)!.chatInfo, hopeful.Guild(tag)!.joinRequests.Count));

        Assert.True(leader.Ask(Handlers.EditGuild, edit).IsSuccess());
        Assert.Equal([1009], chat.HeardTypes());
        Assert.Equal(("Mine", 1), (other.State.userInfo!.clanName, other.State.userInfo!.clanBadgeId));
    }

    [Fact]
    public void Roles_change_by_one_step_and_the_leader_can_leave_only_last()
    {
        var all = world.GuildOf("ann", "ben", "cy", "di", "ed", "fay", "gus");
        var ann = all[0];
        var ben = all[1];
        var cy = all[2];
        var tag = ann.Guild()!.clan!.tag!;
        Assert.False(ann.SetRole(ben, ClanLeader));
        Assert.Equal(
            [true, true, true, true, true, false], all[1..].Select(member => ann.SetRole(member, ClanColeader)).ToList());
        Assert.False(ben.SetRole(cy, ClanLeader) || ben.SetRole(cy, ClanOutcast) || ben.SetRole(ann, ClanRegular));
        Assert.False(ann.Ask(Handlers.LeaveGuild).IsSuccess());

        using var chat = cy.EnterChat();
        Assert.Equal(ClanColeader, ann.Ask(Handlers.SetNewRole, new() { memberId = ben.Id, role = ClanLeader }).userRole);
        Assert.Equal([(ben.Id, ClanLeader), (ann.Id, ClanColeader)],
            chat.Heard().Select(message => message.DecodeParameter<PromotionMessageParams>())
                .Select(one => (one.userId, one.newPosition)));

        ben.Change(player => Guild.Of(player)!.LeaveBeforeDeletion(player));
        Assert.Equal([ann.Id], ann.Guild()!.members.Where(member => member.role == ClanLeader).Select(member => member.userId));
        Assert.All(all[2..].Append(ann), member => Assert.True(member.Ask(Handlers.LeaveGuild).IsSuccess()));
        Assert.Null(ann.Guild(tag));
        var effort = ben.Ask(Handlers.GetUserProfile, new() { userId = ann.Id }).clanEffort!;
        Assert.Equal(("Owls", false), (effort.clanInfo!.name, effort.inClanNow));
    }

    [Fact]
    public void Applications_and_invitations_survive_a_restart_and_joining_closes_the_open_ones()
    {
        var ann = world.Join("ann");
        var ben = world.Join("ben");
        var cy = world.Join("cy");
        var owls = ann.Found(ClanType.PrivateClan);
        var bats = ben.Found(ClanType.PrivateClan, "Bats");
        foreach (var tag in new[] { owls, owls, bats })
            Assert.True(cy.Apply(tag));
        ben.Ask(Handlers.RespondToJoinRequest, new() { applicantUserId = cy.Id });
        Assert.Equal(RejectedJoinRequest, Assert.Single(cy.Pushed<UserClanJoinRequestInfo>(70)).state);
        world.Server.Befriend(ben.Id, cy.Id);
        ben.Ask(Handlers.InviteUserToGuild, new() { invitedUserId = cy.Id });
        ben.Ask(Handlers.InviteUserToGuild, new() { invitedUserId = cy.Id });
        Assert.Single(cy.Pushed<ClanInvite>(71));

        world.Restart();
        ann = world.Join("ann");
        cy = world.Join("cy");
        Assert.Equal([SubmittedJoinRequest, RejectedJoinRequest], cy.Login.clanJoinRequests.Select(request => request.state));
        Assert.Equal(bats, Assert.Single(cy.Login.clanInvites).clan!.tag);
        Assert.Single(ann.Guild()!.joinRequests);
        using var chat = ann.EnterChat();
        Assert.True(cy.Ask(Handlers.RespondToGuildInvite, new() { tag = bats, accept = true }).status.IsSuccess());
        Assert.Equal([(1010, $"{cy.Id}")], chat.Heard().Select(message => (message.type, message.parameters[0])));
        cy.Ask(Handlers.ClearGuildJoinRequest, new() { clanTag = bats });
        Assert.Equal((0, 0), (world.Join("cy").Login.clanJoinRequests.Count, world.Join("cy").Login.clanInvites.Count));
    }

    [Fact]
    public void Invitation_ends_when_the_player_joins_in_another_way()
    {
        var ann = world.Join("ann");
        var ben = world.Join("ben");
        var tag = ann.Found();
        world.Server.Befriend(ann.Id, ben.Id);
        ann.Ask(Handlers.InviteUserToGuild, new() { invitedUserId = ben.Id });
        Assert.True(ben.Join(tag));
        Assert.True(ann.SetRole(ben, ClanOutcast));

        Assert.False(ben.Ask(Handlers.RespondToGuildInvite, new() { tag = tag, accept = true }).status.IsSuccess());
        Assert.Empty(world.Join("ben").Login.clanInvites);
    }

    [Fact]
    public void Deleting_an_account_withdraws_its_application_to_a_guild()
    {
        var ann = world.Join("ann");
        var ben = world.Join("ben");
        var tag = ann.Found(ClanType.PrivateClan);
        ben.Apply(tag);
        using var chat = ann.EnterChat();

        Assert.True(ben.Ask(Handlers.SuicideUser).status.IsSuccess());

        Assert.Equal([1010], chat.HeardTypes());
        Assert.Empty(ann.Guild()!.joinRequests);
        Assert.True(ann.Ask(Handlers.LeaveGuild).IsSuccess());
    }

    [Fact]
    public void Guilds_are_found_by_name_country_and_whether_the_player_can_join()
    {
        world.Join("ann").Found(ClanType.ClosedClan, "Night Owls");
        var tag = world.Join("ben").Found(ClanType.PrivateClan, "Owls");
        world.Join("cy").Found(ClanType.PublicClan, "Bats");
        var seeker = world.Join("di");
        IEnumerable<string?> Search(string name, string country = "", bool joinable = false) => seeker
            .Ask(Handlers.SearchGuilds, new() { name = name, country = country, guildsICanJoin = joinable }).results.Select(
                one => one.clan!.name);

        Assert.Equal(["Owls", "Night Owls"], Search(" oWL ", "GB"));
        Assert.Equal(["Owls"], Search("owl", joinable: true));
        Assert.Empty(Search("", "FR").Concat(Search("%")));
        Assert.Equal(["Bats", "Owls"], seeker.Ask(Handlers.GetRecommendedGuilds).clanInfos.Select(guild => guild.name));
        Assert.Equal([true, true, false],
            new[] { tag, tag, "none" }.Select(one => seeker.Ask(Handlers.BookmarkGuild, new() { clanTag = one }).IsSuccess()));
        Assert.Single(seeker.Ask(Handlers.GetBookmarkedGuilds).clans);
    }
}
