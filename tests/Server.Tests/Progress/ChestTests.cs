using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server.Tests;

public sealed class ChestTests : IDisposable
{
    private const ChestType Gold = ChestType.GoldChest;

    private readonly TestWorld world = new();
    private readonly TestPlayer ann;

    public ChestTests()
    {
        ann = world.Join("ann");
        ann.Change(player =>
            Assert.All([Gold, Gold], type => ChestSlots.Add(player, Chests.Describe(TestWorld.Mechanics, type, 1))));
    }

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData(false, 180)]
    [InlineData(true, 45)]
    public void Only_one_chest_is_unlocked_at_a_time(bool isVip, int minutes)
    {
        ann.Change(player => player.State.vipInfo = new VipInfo { isActive = isVip, expiresAt = player.Now + UnixTime.Day });
        Assert.Equal(world.Now + minutes * UnixTime.Minute, Start(0).newChestInfo!.openingAt);
        Assert.All([Start(0), Start(1), Start(2)], refusal =>
            Assert.Equal((SimpleStatus.Failed, 2), (refusal.status, refusal.chests.Count)));
        world.Pass(TimeSpan.FromMinutes(minutes));
        Assert.Equal(SimpleStatus.Success, Start(1).status);
        Assert.Equal(ChestInfo.ChestState.ReadyChest, world.Join("ann").Login.chests[0].state);
    }

    [Fact]
    public void Chest_timer_is_shortened_when_the_system_date_is_set_back()
    {
        Start(0);
        world.Restart(options => options with { Time = new SteppedTime(TestWorld.Beginning.AddDays(-400)) });
        Assert.Equal(world.Now + 180 * UnixTime.Minute, world.Join("ann").Login.chests[0].openingAt);
    }

    [Theory]
    [InlineData(0, Gold, 18, true)]
    [InlineData(0, Gold, 17, false)]
    [InlineData(0, Gold, 51, false)]
    [InlineData(0, ChestType.PlatinumChest, 18, false)]
    [InlineData(597, Gold, 17, true)] // The client's clock may be a little ahead.
    [InlineData(10_780, Gold, 0, false)]
    [InlineData(10_786, Gold, 0, true)]
    [InlineData(20_000, Gold, -5, false)]
    public void Chest_opens_once_for_the_price_of_its_remaining_time(int secondsWaited, ChestType type, int gems, bool opens)
    {
        Start(0);
        world.Pass(TimeSpan.FromSeconds(secondsWaited));
        var request = new OpenChestRequest { slot = 0, chestType = type, gemsToSpend = gems };
        var answer = ann.Ask<OpenChestResponse>(MessageCodeZL.OPEN_CHEST, request);
        var repeated = ann.Ask<OpenChestResponse>(MessageCodeZL.OPEN_CHEST, request);
        Assert.Equal((opens, opens), (answer.status == SimpleStatus.Success, answer.rewards.Count > 0));
        Assert.Equal((SimpleStatus.Failed, opens ? 1 : 2), (repeated.status, repeated.chests.Count));
        Assert.Equal(50 - (opens ? gems : 0), ann.Wallet.hardCurrency);
    }

    [Fact]
    public void At_most_two_free_gifts_accumulate_and_the_first_contains_the_large_gem_pack()
    {
        Assert.Equal(SimpleStatus.Failed, ClaimGift().status);
        world.Pass(TimeSpan.FromDays(3));
        var claims = new[] { ClaimGift(), ClaimGift(), ClaimGift() };
        Assert.Equal([1, 1, 0], claims.Select(claim => claim.rewards.Count));
        Assert.Equal(50, claims[0].rewards[0].currencies!.hardCurrency);
        Assert.Equal(world.Now + 4 * UnixTime.Hour, claims[1].nextFreeGiftRestockTimestamp);
    }

    [Fact]
    public void Victory_chest_keeps_surplus_points_and_can_be_claimed_once_a_day()
    {
        ann.Change(player => player.State.victoryChestPoints = 9);
        Assert.Equal(SimpleStatus.Failed, ann.Ask(Handlers.ClaimVictoryChest).status);
        ann.Change(player => player.State.victoryChestPoints = 45);
        Assert.Equal(20, ann.Ask(Handlers.ClaimVictoryChest).victoryPoints);
        ann.Change(player => UnplayedBattle.Settle(player, true));
        Assert.Equal(SimpleStatus.Failed, ann.Ask(Handlers.ClaimVictoryChest).status);
        world.Pass(TimeSpan.FromDays(1));
        Assert.Equal(10, ann.Ask(Handlers.ClaimVictoryChest).victoryPoints);
    }

    private StartOpeningChestResponse Start(int slot) =>
        ann.Ask<StartOpeningChestResponse>(MessageCodeZL.START_OPENING_CHEST,
            new StartOpeningChestRequest { slot = slot, chestType = Gold });

    private ClaimFreeRewardResponse ClaimGift() =>
        ann.Ask<ClaimFreeRewardResponse>(MessageCodeZL.CLAIM_FREE_GIFT, new ClaimFreeRewardRequest());
}
