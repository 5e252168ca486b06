using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server.Tests;

public sealed class LiveEventTests : IDisposable
{
    private readonly TestWorld world = new();
    private readonly TestPlayer ada;

    public LiveEventTests()
    {
        ada = world.Join("Ada");
        ada.Change(player => player.Wallet.hardCurrency = 110);
    }

    private LiveEventState Run => ada.State.liveEventState!;

    public void Dispose() => world.Dispose();

    [Fact]
    public void Live_events_follow_each_other_without_a_gap_and_the_special_card_changes()
    {
        var seen = new List<LiveEventSettings> { ada.Login.liveEventState!.settings! };
        for (var day = 0; day < 13; day++)
        {
            world.Pass(TimeSpan.FromDays(1));
            seen.AddRange(ada.Pushed<LiveEventState>(Handlers.LiveEventBroadcast.Code).Select(state => state.settings!));
        }

        Assert.Equal([4, 3, 4, 3], seen.Select(one => (one.endTime - one.startTime) / UnixTime.Day));
        Assert.Equal(seen.SkipLast(1).Select(one => one.endTime), seen.Skip(1).Select(one => one.startTime));
        Assert.Equal([false, true, false, true], seen.Select(one => one.eventType == LiveEventType.CardEvent));
        Assert.NotEqual(seen[1].specialCardSpellType, seen[3].specialCardSpellType);
        Assert.Equal(seen[1].specialCardSpellType, seen[1].milestoneRewards[^1].specificSpell);
    }

    [Fact]
    public void Each_entry_costs_more_than_the_last_and_is_charged_once()
    {
        foreach (var gemsLeft in (int[])[110, 90, 50, 10])
        {
            Assert.True(Does(Handlers.EnterLiveEvent));
            Assert.False(Does(Handlers.EnterLiveEvent));
            Assert.Equal(gemsLeft, ada.Wallet.hardCurrency);
            Fight(false, 3);
            Assert.NotEmpty(Claim(Handlers.ClaimLiveEvent));
            Assert.Empty(Claim(Handlers.ClaimLiveEvent));
        }

        Assert.False(Does(Handlers.EnterLiveEvent));
    }

    [Fact]
    public void One_extra_life_can_be_bought_after_the_last_normal_one()
    {
        Does(Handlers.EnterLiveEvent);
        Fight(false, 2);
        Assert.False(Does(Handlers.BuyLiveEventExtraLife));
        Assert.Empty(Claim(Handlers.ClaimLiveEvent));

        Fight(false, 1);
        Assert.False(FindsBattle());
        Assert.True(Does(Handlers.BuyLiveEventExtraLife));
        Assert.Empty(Claim(Handlers.ClaimLiveEvent));

        Fight(false, 2);
        Assert.False(Does(Handlers.BuyLiveEventExtraLife));
        Assert.Equal((4, 100), (Run.currentFails, ada.Wallet.hardCurrency));
    }

    [Fact]
    public void Milestone_rewards_are_paid_once_and_unclaimed_ones_come_with_the_chest()
    {
        var gold = ada.Wallet.softCurrency;
        var rating = ada.State.userInfo!.rating;
        Does(Handlers.EnterLiveEvent);
        Fight(true, 2);
        Assert.Empty(Claim(Handlers.ClaimMilestoneReward));
        Fight(true, 2);
        Assert.Equal(100, Assert.Single(Claim(Handlers.ClaimMilestoneReward)).currencies!.softCurrency);
        Assert.Empty(Claim(Handlers.ClaimMilestoneReward));

        Fight(true, 9);
        Assert.Equal(12, Run.currentProgress);
        Assert.Equal(42 + 2, Claim(Handlers.ClaimLiveEvent).Sum(reward => reward.spellCount));
        Assert.Equal(
            (gold + 100 + 700, 130, rating), (ada.Wallet.softCurrency, ada.Wallet.hardCurrency, ada.State.userInfo!.rating));
    }

    [Fact]
    public void Event_chest_grows_with_the_arena_but_not_during_a_run()
    {
        Rise(by: 100);
        Assert.Equal((200, 12), Chest());
        Does(Handlers.EnterLiveEvent);
        Rise(by: 500);
        Assert.Equal((200, 12), Chest());
        Fight(false, 3);
        Assert.Equal(12, Claim(Handlers.ClaimLiveEvent).Sum(reward => reward.spellCount));

        void Rise(int by) => ada.Change(player => BattleStakes.AddRating(player, by));

        (int Gold, int Cards) Chest() => (Run.settings!.chestRewards[0].goldAmount, Run.settings.chestRewards[0].itemsAmount);
    }

    [Fact]
    public void Opponents_cards_get_better_with_the_victories_of_a_run()
    {
        Does(Handlers.EnterLiveEvent);
        var first = CardLevels();
        Fight(true, 11);
        Assert.InRange(CardLevels() - first, 2, 4);

        double CardLevels() => ada.Read(player => Enumerable.Range(0, 20).Average(_ =>
            UnplayedBattle.Arrange(player, BattleType.LiveEventBattle).rightPlayer!.wizard!.cards.Average(card => card.level)));
    }

    [Fact]
    public void Opponents_are_easy_until_the_first_victory_and_after_repeated_defeats()
    {
        ada.Change(player =>
        {
            player.Info.arenaLevel = 3;
            player.Info.rating = 1200;
        });
        Does(Handlers.EnterLiveEvent);
        Assert.True(IsEasy());
        Fight(true, 1);
        Assert.False(IsEasy());
        Fight(false, 2);
        Assert.True(IsEasy());

        bool IsEasy() => ada.Read(player => UnplayedBattle.Arrange(player, BattleType.LiveEventBattle)).rightPlayer!.difficulty
            == BotDifficulty.EasyDifficulty;
    }

    [Fact]
    public void Card_event_uses_its_own_deck_with_one_lent_copy_of_the_special_card()
    {
        world.Pass(TimeSpan.FromDays(4));
        Does(Handlers.EnterLiveEvent);
        var special = Run.settings!.specialCardSpellType;
        int[] own =
            [.. ada.State.cards.Concat(ada.State.cards).Select(card => card.spellType).Take(ada.Read(LiveEvents.DeckSlots))];
        Assert.False(FindsBattle());
        Assert.False(Saves(own));
        Assert.False(Saves([special, special, .. own[2..]]));
        Assert.False(Saves([special, (int)Battle.SpellType.SpawnUnit_Vampir, .. own[2..]]));

        int[] deck = [special, .. own[1..]];
        Assert.True(Saves(deck));
        var side = ada.Read(player => world.Server.Battles.Begin(BattleType.LiveEventBattle, player, default, null, default))
            .leftPlayer!;
        Assert.Equal(deck, side.wizard!.cards.Select(card => card.spellType));
        Assert.DoesNotContain(ada.State.cards, card => card.spellType == special);
    }

    [Fact]
    public void Test_event_needs_cheats_and_is_followed_by_the_scheduled_event()
    {
        var test = TestWorld.Mechanics.LiveEventSettings!.ToProto(world.Now);
        Assert.NotEqual(SimpleStatus.Success, ada.Ask(Handlers.CreateLiveEventForTest, test).status);

        world.Restart(options => options with { AllowsCheats = true });
        var cheat = world.Join("Ada");
        cheat.Ask(Handlers.CreateLiveEventForTest, test);
        Assert.Equal(world.Now + 15 * UnixTime.Second, Run.settings!.startTime);
        Assert.NotEqual(SimpleStatus.Success, cheat.Ask(Handlers.EnterLiveEvent).status);

        world.Pass(TimeSpan.FromHours(2));
        Assert.Equal(UnixTime.StartOfWeek(world.Now), Run.settings!.startTime);
    }

    private bool Does(HandlerDefinition<SimpleRequest, SimpleResponse> request) =>
        ada.Ask(request).status == SimpleStatus.Success;

    private List<Reward> Claim(HandlerDefinition<SimpleRequest, LiveEventClaimResponse> claim) => ada.Ask(claim).rewards;

    private bool FindsBattle()
    {
        ada.Ask(Handlers.FindLiveEventBattle);
        var isWaiting = ada.Read(player => world.Server.MatchMaker.IsWaiting(player.Id));
        ada.Change(world.Server.MatchMaker.Leave);
        return isWaiting;
    }

    private bool Saves(int[] spells)
    {
        var request = new SaveDeckRequest();
        request.spells.AddRange(spells);
        return ada.Ask(Handlers.SaveLiveEventDeckHandler, request).status == SimpleStatus.Success;
    }

    private void Fight(bool hasWon, int count)
    {
        for (var i = 0; i < count; i++)
            ada.Change(player => UnplayedBattle.Settle(player, hasWon, BattleType.LiveEventBattle));
    }
}
