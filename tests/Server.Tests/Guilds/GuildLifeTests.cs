using System.Linq;
using Gloamcraft.Battle;
using Gloamcraft.Protocol;
using static Gloamcraft.Protocol.FriendlyBattleRequestInfo;
using static Gloamcraft.Server.Tests.GuildMoves;

namespace Gloamcraft.Server.Tests;

/// <summary>Tests donations, friendly battles and the guild's chest.</summary>
public sealed class GuildLifeTests : IDisposable
{
    private static readonly SpellType Common = CardOf(CardRarity.Common), Epic = CardOf(CardRarity.Epic);

    private readonly TestWorld world = WorldOfVeterans();

    public void Dispose() => world.Dispose();

    [Fact]
    public void Only_one_of_several_simultaneous_last_donations_succeeds_and_no_card_is_lost()
    {
        var all = world.GuildOf("ann", "ben", "cy", "di");
        Array.ForEach(all, AllowLeast);
        var copies = all[0].Copies(Epic);
        var gold = all[1].Wallet.softCurrency;
        Assert.True(all[0].Request(Epic));
        using var chat = all[0].EnterChat();

        var winner = OnlyWinner(all[1..], rival => rival.Donate(1, Epic));

        Assert.Equal(all.Select(one => one == all[0] ? copies + 1 : one == winner ? copies - 1 : copies),
            all.Select(one => one.Copies(Epic)));
        Assert.Equal(all[1..].Select(one => one == winner ? gold + 50 : gold), all[1..].Select(one => one.Wallet.softCurrency));
        Assert.Equal(
            winner.Id, Assert.Single(Assert.Single(chat.Heard()).DecodeParameter<CardRequestInfo>().donations).donorUserId);
    }

    [Fact]
    public void Limits_of_card_requests_and_donations_survive_leaving_and_rejoining()
    {
        var all = world.GuildOf("ann", "ben", "cy", "di", "ed");
        Array.ForEach(all, AllowLeast);
        var ann = all[0];
        var ben = all[1];
        Assert.False(ann.Request(CardOf(CardRarity.Legendary)) || ann.Request((SpellType)9999));
        Assert.True(ann.Request(Common) && all[2].Request(Epic) && all[3].Request(Epic) && all[4].Request(Common));
        Assert.False(ann.Request(Common) || ann.Donate(1, Common) || ben.Donate(1, Epic));
        Assert.Equal([true, true, true, true, false], Enumerable.Range(0, 5).Select(_ => ben.Donate(1, Common)).ToList());
        all[2].Change(player => player.Card((int)Common)!.count = 0);
        Assert.False(all[2].Donate(1, Common));

        Assert.True(ben.Donate(2, Epic) && ben.Donate(3, Epic));
        ben.Ask(Handlers.LeaveGuild);
        ben.Join(ann.Guild()!.clan!.tag!);
        Assert.False(ben.Donate(4, Common));

        world.Pass(TimeSpan.FromHours(7));
        Assert.False(all[3].Donate(1, Common));
        using var chat = ben.EnterChat();
        world.Pass(TimeSpan.FromHours(8));
        Assert.Equal(0, Assert.Single(chat.Heard()).DecodeParameter<ClanMemberInfo>().dailyDonations);
        Assert.True(ann.Request(Common) && ben.Donate(5, Common));
    }

    [Fact]
    public void Only_one_of_several_members_who_accept_a_friendly_battle_simultaneously_gets_it()
    {
        var all = world.GuildOf("ann", "ben", "cy", "di");
        var stranger = world.GuildOf("ed")[0];
        bool Accept(TestPlayer player) =>
            player.Ask(Handlers.AcceptGuildFriendlyBattleRequest, new() { requesterId = all[0].Id }).IsSuccess();
        using var chat = all[0].EnterChat();
        Assert.True(all[0].Ask(Handlers.CreateGuildFriendlyBattleRequest).IsSuccess());
        Assert.False(all[0].Ask(Handlers.CreateGuildFriendlyBattleRequest).IsSuccess() || Accept(all[0]) || Accept(stranger));

        var winner = OnlyWinner(all[1..], Accept);

        Assert.Equal(all.Select(one => one == all[0] || one == winner ? 1 : 0),
            all.Select(one => one.Pushed<BattleServerTicket>(8).Count).ToList());
        Assert.Equal([ChallengeStatus.ChallengeCreated, ChallengeStatus.ChallengeAccepted], States(chat.Heard()));
        Assert.False(all[0].Ask(Handlers.CancelGuildFriendlyBattleRequest).IsSuccess());
    }

    [Theory]
    [InlineData("taken back")]
    [InlineData("unanswered")]
    [InlineData("left")]
    [InlineData("logged in anew")]
    [InlineData("server killed")]
    public void Abandoned_friendly_battle_is_cancelled_in_the_chat_history(string how)
    {
        var ben = world.GuildOf("ann", "ben")[1];
        ben.Ask(Handlers.CreateGuildFriendlyBattleRequest);
        Action end = how switch
        {
            "taken back" => () => ben.Ask(Handlers.CancelGuildFriendlyBattleRequest),
            "unanswered" => () => world.Pass(TimeSpan.FromSeconds(30)),
            "left" => () => ben.Ask(Handlers.LeaveGuild),
            "logged in anew" => () => world.Join("ben"),
            _ => () => world.Restart(),
        };
        end();
        var ann = world.Join("ann");
        using var chat = EnterChat(ann.Guild()!.chatInfo!, ann.Id, out var history);
        Assert.Equal([ChallengeStatus.ChallengeCreated, ChallengeStatus.ChallengeCanceled], States(history!.msgs));
    }

    [Fact]
    public void Guild_chest_counts_wins_of_its_period_and_is_claimed_once_by_members_of_that_time()
    {
        var all = world.GuildOf("ann", "ben", "young");
        all[2].Change(player => player.Info.level = 3);
        void Fight(TestPlayer who, bool hasWon = true, BattleType type = BattleType.Multiplayer) =>
            who.Change(player => UnplayedBattle.Settle(player, hasWon, type));
        bool Claim(TestPlayer player) => player.Ask(Handlers.ClaimGuildChest).rewards is var rewards
            && (rewards.Sum(reward => reward.spellCount), rewards.Sum(reward => reward.currencies?.softCurrency)) == (4, 20);
        Fight(all[0]);
        world.Pass(TimeSpan.FromDays(4));
        using var chat = all[1].EnterChat();
        Fight(all[0], hasWon: false);
        Fight(all[0], type: BattleType.Challenge);
        Fight(all[2]);
        for (var win = 0; win < 5; win++)
            Fight(all[0]);
        Assert.Equal([1, 2, 3, 4, 5], chat.Heard().Select(message => message.DecodeParameter<ClanChestInfo>().battleCurrency));
        Assert.False(Claim(all[0]));

        world.Pass(TimeSpan.FromDays(3));
        Assert.Equal([1009, 1011], chat.HeardTypes());
        var late = world.Join("late");
        late.Join(all[0].Guild()!.clan!.tag!);
        Assert.Equal([true, false, true, false], new[] { all[0], all[0], all[1], late }.Select(Claim).ToList());
    }

    [Fact]
    public void Computer_players_accept_an_invitation_and_catch_up_after_a_restart()
    {
        world.Restart(options => options with { HasComputerPlayers = true });
        var ann = world.Join("ann");
        var ben = world.Join("ben");
        ben.Found();
        var computer = ben.Read(player => ComputerPlayers.Ids(player.Transaction)[^1]);
        world.Server.Befriend(ben.Id, computer);
        ben.Ask(Handlers.InviteUserToGuild, new() { invitedUserId = computer });
        ann.Join(ann.Ask(Handlers.SearchGuilds, new() { name = "Mossy" }).results[0].clan!.tag!);
        ann.Request(Common);
        var copies = ann.Copies(Common);
        world.Pass(TimeSpan.FromMinutes(41));
        Assert.Equal((2, copies + 2), (ben.Guild()!.members.Count, ann.Copies(Common)));

        world.Restart();
        world.Pass(TimeSpan.FromDays(9));
        ann = world.Join("ann");
        var guild = ann.Guild()!;
        Assert.Equal((copies + 20, 5), (ann.Copies(Common), guild.clan!.lastChestInfo!.level));
        Assert.Equal(2, guild.cardRequests.Count(request => request.timestamp == world.Now));
        Assert.Equal(5, ann.Ask(Handlers.SearchGuilds).results.Count);
    }

    [Fact]
    public void Descriptions_of_computer_players_guilds_are_updated_in_an_older_database()
    {
        world.Restart(options => options with { HasComputerPlayers = true });
        var told = Told();
        world.Server.World.Transact(transaction => Guild.All(transaction).ConvertAll(guild => guild.Info.description =
            $"{guild.Info.description!.Split('.')[0]}. Computer players, who fight and give cards, but never chat."));
        Assert.DoesNotContain(told[0], Told());

        world.Restart();
        Assert.Equal(told, Told());

        List<string?> Told() =>
            [.. world.Join("ann").Ask(Handlers.SearchGuilds).results.Select(found => found.clan!.description).Order()];
    }

    [Theory]
    [InlineData(false, 5)]
    [InlineData(true, 25)]
    public void Computer_player_accepts_a_friendly_battle_later_if_another_member_is_online(bool hasFriend, int seconds)
    {
        world.Restart(options => options with { HasComputerPlayers = true });
        var ann = world.Join("ann");
        var ben = world.Join("ben");
        var tag = ann.Ask(Handlers.SearchGuilds, new() { name = "Mossy" }).results[0].clan!.tag!;
        ann.Join(tag);
        if (hasFriend)
            ben.Join(tag);
        ann.Ask(Handlers.CreateGuildFriendlyBattleRequest);

        world.Pass(TimeSpan.FromSeconds(seconds - 1));
        Assert.Single(ann.Read(player => FriendlyBattles.OpenIn(player.Transaction).ToList()));
        world.Pass(TimeSpan.FromSeconds(1));
        Assert.Empty(ann.Read(player => FriendlyBattles.OpenIn(player.Transaction).ToList()));
    }

    [Fact]
    public void Clock_jump_during_a_tick_does_not_end_the_guild_chest_before_it_is_filled()
    {
        var slumber = new ClockJump(world.Time);
        world.Restart(options => options with { HasComputerPlayers = true, FurtherFeatures = [slumber] });
        var ann = world.Join("ann");
        ann.Join(ann.Ask(Handlers.SearchGuilds, new() { name = "Mossy" }).results[0].clan!.tag!);

        ann.Change(_ => slumber.Length = TimeSpan.FromDays(9));
        world.Pass(TimeSpan.FromSeconds(1));
        world.Pass(TimeSpan.FromSeconds(1));

        Assert.Equal(5, world.Join("ann").Guild()!.clan!.lastChestInfo!.level);
    }

    [Fact]
    public void Guilds_of_computer_players_have_different_statistics_and_new_members_cannot_claim_their_chest()
    {
        world.Restart(options => options with { HasComputerPlayers = true });
        var ann = world.Join("ann");
        var guilds = ann.Ask(Handlers.SearchGuilds).results.ConvertAll(result => result.clan!);
        Assert.Distinct(guilds.Select(guild => guild.cardsDonated));
        Assert.Distinct(guilds.Select(guild => guild.battlesPlayed));
        Assert.All(guilds, guild => Assert.True(guild.lastChestInfo!.level > 0));
        ann.Join(guilds.Find(guild => guild.type == ClanType.PublicClan)!.tag!);
        Assert.Null(ann.Read(player => Guild.Of(player)!.ClaimChest(player)));
    }

    [Theory]
    [InlineData(-1, 0, 0f)]
    [InlineData(99, 0, 0.99f)]
    [InlineData(150, 1, 0.25f)]
    [InlineData(300, 2, 0f)]
    [InlineData(1000, 3, 1f)]
    public void Guild_chest_level_and_progress_follow_from_its_points(int points, int level, float progress)
    {
        var rules = new Battle.GuildSettings { battleCurrencyForNextLevel = [100, 200, 300] };
        Assert.Equal(
            (level, progress), (rules.GetLevelForBattleCurrency(points), rules.GetBattleCurrencyProgress(points, level)));
    }

    /// <summary>Sets the lowest level at which these features are unlocked, which has the strictest limits.</summary>
    private static void AllowLeast(TestPlayer one) => one.Change(player =>
    {
        var rules = player.Transaction.Mechanics;
        player.Info.level = rules.GuildSettings!.LevelToUnlockChests;
        player.Info.experience = rules.LevelSettings!.ExperienceNeededForLevelUp(player.Info.level - 1);
    });

    private static SpellType CardOf(CardRarity rarity) =>
        Cards.Obtainable(TestWorld.Mechanics).Find(card => card.Rarity == rarity)!.SpellType;

    private static IEnumerable<ChallengeStatus> States(List<ChatMessage> messages) =>
        messages.Where(message => message.type == 1003)
            .Select(message => message.DecodeParameter<FriendlyBattleRequestInfo>().status);

    /// <summary>
    /// Simulates that the machine sleeps once, after the computer players have acted and before the guilds are updated.
    /// </summary>
    [StoredAs("ClockJump")]
    private sealed class ClockJump(SteppedTime time) : Feature
    {
        public TimeSpan Length { get; set; }

        public override int Order => new ComputerPlayerRoutine().Order;

        public override void Tick(Transaction transaction)
        {
            time.Advance(Length);
            Length = TimeSpan.Zero;
        }
    }
}
