using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server.Tests;

public sealed class BattleStakesTests : IDisposable
{
    private readonly TestWorld world = new();
    private readonly TestPlayer ann;

    public BattleStakesTests() => ann = world.Join("ann");

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData(60, 1, true, 75, 2)]
    [InlineData(75, 2, false, 67, 2)]
    [InlineData(53, 2, false, 45, 1)]
    [InlineData(3, 1, false, 0, 1)]
    [InlineData(900, 1, true, 915, 2)]
    [InlineData(1_000_000, 6, true, 1_000_015, 6)]
    public void Battle_moves_a_player_by_one_arena_at_most(int rating, int arena, bool hasWon, int newRating, int newArena)
    {
        ann.Change(player =>
        {
            player.Info.rating = rating;
            player.Info.arenaLevel = arena;
        });
        var stake = Fight(hasWon);
        Assert.Equal((newRating, newArena), ann.Read(player => (player.Info.rating, player.Info.arenaLevel)));
        Assert.Equal(newRating - rating, hasWon ? stake.winRatingChange : stake.loseRatingChange);
    }

    [Fact]
    public void Chest_won_without_a_free_slot_is_shown_lost_and_won_again_later()
    {
        var promised = Enumerable.Range(0, 5).Select(_ => Fight(true).winChest!).ToList();
        Assert.All(promised, chest => Assert.True(chest is { level: 1, cardCount: > 0, maxGold: > 0 }));
        ann.Change(player => player.State.chests.RemoveAll(chest => chest.slot == 1));
        Fight(true);
        Assert.Equal(ChestType.GoldChest, Fight(true).winChest!.type);
        Assert.Equal([0, 2, 1], ann.State.chests.Select(chest => chest.slot));
    }

    /// <summary>The client has already shown where the chest lies, or that it is lost.</summary>
    [Theory]
    [InlineData(2, new[] { 1, 2 })]
    [InlineData(3, new[] { 1, 2 })]
    public void Chest_opened_after_a_battle_does_not_change_the_slot_of_the_won_one(int chests, int[] left)
    {
        ann.Change(player =>
        {
            for (var won = 0; won < chests; won++)
                UnplayedBattle.Settle(player, true);
            var battle = UnplayedBattle.Arrange(player, BattleType.Multiplayer);
            player.State.chests.RemoveAll(chest => chest.slot == 0);
            UnplayedBattle.Settle(player, battle, true);
        });
        Assert.Equal(left, ann.State.chests.Select(chest => chest.slot));
    }

    [Fact]
    public void Battles_pay_gold_up_to_the_daily_limit()
    {
        Assert.Equal((9, 500), ann.Pushed<Wallet>(MessageCodeZL.WALLET_BROADCAST)
            .Select(wallet => (wallet.upgradeCurrencies.Count, wallet.remainingDailySoftCurrency)).Last());
        ann.Change(player =>
        {
            player.Wallet.softCurrency = 0;
            player.Wallet.remainingDailySoftCurrency = 55;
        });
        ann.Change(player => player.State.vipInfo = new VipInfo { isActive = true, expiresAt = player.Now + UnixTime.Hour });
        Assert.All([Fight(true), Fight(true), Fight(true)], stake => Assert.Equal(30, stake.winGold));
        Assert.Equal((55, 15), (ann.Wallet.softCurrency, ann.State.vipInfo!.goldSurplus));
        world.Pass(TimeSpan.FromHours(15));
        var morning = ann.Pushed<Wallet>(MessageCodeZL.WALLET_BROADCAST)[^1];
        Assert.Equal(
            (500, world.Now + UnixTime.Day), (morning.remainingDailySoftCurrency, morning.nextSoftCurrencyCapResetTimestamp));
    }

    /// <summary>Otherwise two accounts of one person could hand each other trophies by surrendering.</summary>
    [Theory]
    [InlineData(10, 0)]
    [InlineData(60, 15)]
    public void Victory_within_seconds_gives_no_trophies(int seconds, int trophies)
    {
        var before = ann.State.userInfo!.rating;
        ann.Change(player =>
        {
            var info = UnplayedBattle.Arrange(player, BattleType.Multiplayer);
            BattleResults.Settle(
                player.Transaction, new OnlineBattle(world.Server, info, player.Id, 0, world.Server.BattleNow),
                CreepOwner.LeftPlayer, wasOvertime: false,
                [.. Enumerable.Range(0, seconds * 1000 / OnlineBattle.TickSize)
                    .Select(tick => new RemoteTick { time = tick * OnlineBattle.TickSize })]);
        });
        Assert.Equal(trophies, ann.State.userInfo!.rating - before);
    }

    [Theory]
    [InlineData(BattleType.Challenge, 0)]
    [InlineData(BattleType.GuildChallenge, 0)]
    [InlineData(BattleType.LiveEventBattle, 1)]
    public void Challenges_and_event_battles_change_no_trophies_gold_or_chests(BattleType type, int victoryPoints)
    {
        var before = ann.State;
        var gold = ann.Wallet.softCurrency;
        var stake = ann.Read(player => UnplayedBattle.Settle(player, true, type));
        Assert.Equal((0, 0, null), (stake.winGold, stake.winRatingChange, stake.winChest));
        Assert.Equal(
            (before.userInfo!.rating, gold, 0), (ann.State.userInfo!.rating, ann.Wallet.softCurrency, ann.State.chests.Count));
        Assert.Equal(victoryPoints, ann.State.victoryChestPoints - before.victoryChestPoints);
    }

    private BattleInfo.BattleBonuses Fight(bool hasWon) => ann.Read(player => UnplayedBattle.Settle(player, hasWon));
}
