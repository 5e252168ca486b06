using System.Globalization;
using System.Linq;
using Gloamcraft.Client;
using Gloamcraft.Protocol;
using Gloamcraft.Server;

namespace Gloamcraft.Game.Tests;

public sealed class LiveEventScreenTests
{
    private const string Button = "MainScreen/LiveEvent", Main = "LiveEventScreen/Page/Main";

    private static readonly DateTime Monday = new(2030, 1, 7, 9, 0, 0, DateTimeKind.Utc);

    private static LiveEventModel Model => LiveEventModel.Instance;

    [Fact]
    public void Live_event_can_be_won_entered_again_lost_continued_and_claimed() => FreshProgram.Run(() =>
    {
        using var play = Start(Monday);
        var gold = WalletModel.Instance.SoftCurrency.Amount;
        var gems = WalletModel.Instance.HardCurrency.Amount;
        var top = Prize(12);
        var least = Prize(0);
        play.Tap(Button).Tap("Enter for free").Wait(Main).Step(2);
        for (var milestone = 1; milestone <= 4; milestone++)
        {
            play.SettleEventBattle("won", 3).Step(3);
            Assert.False(play.CanPress(Main));
            var bubble = VisibleGui.MiddleOf(Bubble(3 * milestone));
            play.Tap(bubble).Tap(bubble);
            (milestone % 2 == 0 ? play.Reveal() : play).Step(3);
        }

        Assert.Equal("12", HandPlay.The<LiveEventScreen>().WinsLabel.Label!.Text);
        Assert.Equal(top, int.Parse(play.Read("Prize/Gold"), NumberStyles.AllowThousands, CultureInfo.InvariantCulture));
        ClaimChest(play);

        play.Tap(Button).Tap("Join/Enter").Wait(Main).SettleEventBattle("lost", 3).Wait("Offer/Buy");
        Assert.False(play.CanPress(Main));
        play.Tap("Offer/Buy").Gone("Offer").Step(2);
        Assert.True(Model.CanStartBattle && !play.Sees("Main/Claim"));
        ClaimChest(play.SettleEventBattle("lost"));
        Assert.Equal(gold + 100 + top + least, WalletModel.Instance.SoftCurrency.Amount);
        Assert.Equal(gems + 20 - 20 - 10, WalletModel.Instance.HardCurrency.Amount);
    });

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Live_event_can_be_entered_from_a_popup_that_was_opened_again_before_the_answer(bool isPressedBefore) =>
        FreshProgram.Run(() =>
    {
        const string enter = "LiveEventPopup/Join/Enter";
        using var play = Play.StartVeteran(new() { Pictures = false, HasWeakLine = true, Date = Monday });
        play.Tap(Button).Wait(enter).TakeLineDown(isNoticed: false).Tap(enter).Step(1).Back().Step(1).Tap(Button).Wait(enter);

        if (isPressedBefore)
            play.Tap(enter).Step(1).BringLineBack();
        else
            play.Step(1).BringLineBack().Until(() => Model.IsActive, "the answer").Step(1).Tap(enter);

        play.Wait(Main);
        Assert.False(play.Sees(NLocalization.Get(ChangeExtensions.FailureKey)));
    });

    [Theory]
    [InlineData("Offer/Buy")]
    [InlineData("No, thanks")]
    public void Extra_life_is_bought_once_whatever_is_pressed_before_the_answer(string button) => FreshProgram.Run(() =>
    {
        using var play = LoseOnWeakLine().TakeLineDown(isNoticed: false);

        play.Tap("Offer/Buy").Step(1).Tap("Header/Back").Step(1).Tap(Button).Tap(button).Step(1);
        play.BringLineBack().Until(() => Model.BoughtExtraLife, "the life").Step(1);

        Assert.False(play.Sees(NLocalization.Get(ChangeExtensions.FailureKey)));
        play.Gone("Offer").Step(2);
        Assert.True(Model.CanStartBattle && !play.Sees("Main/Claim"));
    });

    [Fact]
    public void Screen_that_was_opened_again_closes_when_the_chest_has_been_claimed() => FreshProgram.Run(() =>
    {
        using var play = LoseOnWeakLine().Tap("No, thanks").Wait("Main/Claim").Step(1).TakeLineDown(isNoticed: false);

        play.Tap(Main).Step(1).Tap("Header/Back").Step(1).Tap(Button).Wait("Main/Claim").Step(1);

        play.BringLineBack().Reveal().HasSettled();
    });

    [Fact]
    public void Chest_that_arrives_during_matchmaking_is_opened_afterwards() => FreshProgram.Run(() =>
    {
        using var play = LoseOnWeakLine().Tap("No, thanks").Wait("Main/Claim").Step(1).TakeLineDown(isNoticed: false);

        play.Tap(Main).Step(1).Tap("Header/Back").Step(1).Tap("MainScreen/Battle").Wait(BattlePlay.Waiting);
        play.BringLineBack().Until(() => !Model.IsActive, "the chest").Step(2);
        Assert.False(play.Sees("ClaimChestPopup") || play.Sees("OrbOpeningPopup"));

        play.BattleStarted();
        SessionZl.BattleServer.Send(MessageCodeZL.SURRENDER);
        play.Wait("Click to continue").Tap("BackgroundDisabler").Reveal().HasSettled();
    });

    [Fact]
    public void Live_event_button_keeps_its_size_on_a_narrow_screen() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran(new PlayOptions { Pictures = false, Width = 1066, Height = 800 });
        play.Wait(Button).Step(1);
        var right = RightEdge();
        play.Tap("Quests").Step(1).Home().Step(1);
        Assert.Equal(right, RightEdge(), 0.001f);

        static float RightEdge() => MainScreenController.Instance!.LiveEventButton.PivotPosition(1, 0).x;
    });

    [Fact]
    public void Expired_live_event_still_pays_and_refused_claims_do_not_block_the_screen() => FreshProgram.Run(() =>
    {
        using var play = Start(Monday);
        play.Tap(Button).Tap("Join/Enter").Wait(Main).Home().SettleEventBattle("won", 6);
        play.Sleep(5 * 24).Until(() => Model.EventExpired && play.CanPress(Button), "a new login").Wait(Button + "/Claim");

        play.FaultInjector.Plan("world", Handlers.ClaimMilestoneReward.Code, FaultKind.Refuse);
        play.Tap(Button).Wait("The event has ended").Step(2);
        var milestone = VisibleGui.MiddleOf(Bubble(6));
        play.Tap(milestone).Settle().Step(1).Tap(milestone).Reveal().Wait("Main/Claim");
        play.FaultInjector.Plan("world", Handlers.ClaimLiveEvent.Code, FaultKind.Refuse);
        play.Tap(Main).Settle().Step(1);
        Assert.IsType<LiveEventScreen>(PopupManager.Instance.TopPopupAddon);

        var promised = WalletModel.Instance.SoftCurrency.Amount + Prize(6);
        ClaimChest(play);
        Assert.Equal(promised, WalletModel.Instance.SoftCurrency.Amount);
        Assert.Equal(LiveEventType.CardEvent, Model.EventType);
        Assert.Equal(Model.Title, play.Read(Button + "/Title"));
    });

    [Fact]
    public void Milestone_reward_can_be_a_chest() => FreshProgram.Run(() =>
    {
        using var play = Start(Monday.AddDays(-1));
        var first = play.Server.Mechanics.LiveEventSettings!.MilestoneRewards[0];
        first.RewardType = LiveEventsMilestoneReward.MilestoneRewardType.Chest;
        first.ChestType = ChestType.SilverChest;
        play.Sleep(24).Until(() => Model.EventType == LiveEventType.ClassicChallenge && play.CanPress(Button), "the next event");
        var gold = WalletModel.Instance.SoftCurrency.Amount;

        play.Tap(Button).Tap("Join/Enter").Wait(Main).Step(2).SettleEventBattle("won", 3).Step(3);
        play.Tap(VisibleGui.MiddleOf(Bubble(3))).Wait("ClaimChestPopup").Reveal().Step(3);

        Assert.True(play.CanPress(Main) && !Model.HasUnclaimedMilestoneRewards);
        Assert.True(WalletModel.Instance.SoftCurrency.Amount > gold);
    });

    [Fact]
    public void New_player_fights_a_card_event_with_the_lent_card() => FreshProgram.Run(() =>
    {
        using var play = Play.Start(new PlayOptions { Pictures = false, Date = Monday.AddDays(4) });
        play.Tap(Button).Tap("Join/Enter").Tap(Main).Wait("Build your deck*");
        play.Tap("Create deck").Tap("Slots/ItemRenderer003").Wait("Drag a card from your collection*");
        play.Tap("Fill the deck").Step(1).Back().Wait("Edit deck").Tap(Main).BattleStarted();
        Assert.False(CardModel.Instance.IsCardAlreadyFound(Model.SpecialCard));
        var own = play.Server.Battles.Running.Single().Info.leftPlayer!.wizard!.cards;
        Assert.Contains(own, card => card.spellType == (int)Model.SpecialCard);

        play.BattleEnded().Wait("Click to continue").Tap("700,60").Wait(Main).Step(3);
        Assert.Equal((0, 1), (Model.CurrentProgress, Model.CurrentFails));
        Assert.True(play.Sees("Lives/ItemRenderer000/Cross") && !play.Sees("Lives/ItemRenderer001/Cross"));

        ClaimChest(play.SettleEventBattle("lost", 2).Tap("No, thanks"));

        for (var days = 0; days < 7 * 14; days += 3)
            HasWordsAndPictures(EventCalendar.At(play.Server.Now + days * UnixTime.Day, play.Server.Mechanics)!);
    });

    /// <summary>Such a victory does not count, because two players could agree on it.</summary>
    [Fact]
    public void Victory_over_an_opponent_who_surrenders_at_once_leads_back_to_the_event() => FreshProgram.Run(() =>
    {
        using var play = Start(Monday);
        play.Tap(Button).Tap("Join/Enter").Wait(Main).SettleEventBattle("won").Step(3).Tap(Main).BattleStarted();
        var battle = play.Server.Battles.Running.Single();
        lock (battle)
            battle.Surrender(battle.Right);

        play.Wait("Victory!").Wait("Click to continue").Tap("700,60").Wait(Main);

        Assert.Equal((1, "1"), (Model.CurrentProgress, HandPlay.The<LiveEventScreen>().WinsLabel.Label!.Text));
    });

    private static Play Start(DateTime date) => Play.StartVeteran(new PlayOptions { Pictures = false, Date = date });

    private static Play LoseOnWeakLine() =>
        Play.StartVeteran(new PlayOptions { Pictures = false, HasWeakLine = true, Date = Monday })
            .Tap(Button).Tap("Join/Enter").Wait(Main).SettleEventBattle("lost", 3).Wait("Offer/Buy").Step(1);

    private static int Prize(int wins) => Model.ChestRewardFor(wins)!.goldAmount;

    private static LiveEventMilestoneRenderer Bubble(int wins) =>
        SceneBehaviourProxy.FindObjectsOfType<LiveEventMilestoneRenderer>()
            .Single(bubble => bubble.Data is LiveEventsMilestoneReward reward && reward.targetProgress == wins);

    private static void ClaimChest(Play play) => play.Wait("Main/Claim").Tap(Main).Reveal().HasSettled();

    private static void HasWordsAndPictures(LiveEventSettings running)
    {
        foreach (var key in (string[])["live_event_title_", "live_event_description_"])
            Assert.NotEmpty(NLocalization.Get(key + running.eventName));
        foreach (var file in (string[])["Button.png", "Badge.png", "Background.jpg"])
            Assert.NotNull(ServedFiles.Read($"LiveEvents/{running.eventSkin}/{file}"));
        Assert.NotNull(ServedFiles.Read($"News/{running.eventSkin}.jpg"));
    }
}
