using Gloamcraft.Client;
using Gloamcraft.Protocol;
using Gloamcraft.Server;

namespace Gloamcraft.Game.Tests;

/// <summary>Tests all ways to get a chest: slots, the free gift, the victory chest and the shop.</summary>
public sealed class ChestTests
{
    private static int Gems => WalletModel.Instance.HardCurrency.Amount;

    [Fact]
    public void Chests_are_unlocked_by_time_or_for_gems() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        play.GiveChest("Silver").GiveChest("Gold").GiveChest("Platinum");
        play.TapSlot(0).Wait("Time to unlock: 15m*").Tap("Start unlocking").Wait("Finish").HasSettled();

        int gems = Gems, price = ChestModel.Instance.CalculatePriceInGems(ChestModel.Instance.GetSlot(1)!);
        play.TapSlot(1).Wait("Another chest is being unlocked.").Step(0.5).Back().HasSettled();
        // A second press or the back key does not interrupt the opening.
        play.TapSlot(1).Tap($"Open now*{price}").Maybe($"Open now*{price}").Back().Reveal().HasSettled();
        Assert.Equal(gems - price, Gems);

        // The timer ends while the dialog is open.
        play.TapSlot(0).Wait("Finish now*").Later(4).Wait("It is unlocked!").Back().Wait("Open!");
        play.TapSlot(0).Step(0.5).Back().Reveal().HasSettled();
        Assert.Equal(gems - price, Gems);
        Assert.Equal(1, ChestModel.Instance.NumberOfChests);
    });

    [Fact]
    public void Timer_is_started_only_once_if_a_slow_server_has_not_answered_yet() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        play.GiveChest("Silver").GiveChest("Gold");
        play.DelayAnswer(Handlers.StartOpeningChest.Code);

        play.TapSlot(0).Tap("Start unlocking").Step(1).Back().Step(1);
        play.TapSlot(0).Tap("Start unlocking").Step(1).Back().Step(1);
        // The dialog of another chest stays open when the timer starts.
        play.TapSlot(1).Wait("Another chest is being unlocked.").Settle().Step(1);

        Assert.False(play.Sees("The chest could not be unlocked."));
        Assert.Single(play.FaultInjector.Steps, step => step.Code == Handlers.StartOpeningChest.Code);
    });

    [Fact]
    public void Free_gift_and_victory_chest_can_be_claimed_repeatedly() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        play.Tap("VictoryChest").Wait("Win battles to fill*");
        while (FreeGiftModel.Instance.CanClaim)
            play.Tap("FreeGift/Gift").Back().Reveal().HasSettled();
        play.Wait("Next gift in").Tap("FreeGift/Gift").Wait("A new gift arrives every*");

        FillVictoryChest(play, onServerToo: true);
        play.Tap("Claim your chest!").Reveal().HasSettled().Wait("Next chest in");
        play.Tap("VictoryChest").Wait("You can fill the next victory chest*");
        play.Later(25).Wait("0/10").Wait("Claim!");
    });

    [Fact]
    public void Opening_a_chest_is_not_interrupted_by_clicks_or_the_back_key() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        OpenChestPopup.ShowBuy(ShopModel.Instance.GetChestOffers()[0]);
        play.Tap("Action/Open").Maybe("Wallet/Gems").Reveal().HasSettled();

        var rewards = play.ChangeOnServer(player => player.OpenChest(ChestType.GuildChestLvl3));
        var chest = ChestUtil.CreateChestInfo(ChestType.GuildChestLvl3, 3, ChestInfo.ChestState.ReadyChest);
        OpenChestPopup.ShowChestInfonAndRewards(chest, rewards);
        play.Step(0.5).Maybe("Wallet/Gold").Back().Reveal().HasSettled();
    });

    /// <summary>The chest hides the header's back button, which is the only way to leave the settings.</summary>
    [Fact]
    public void Settings_do_not_open_over_a_chest_or_its_cards() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        play.GiveChest("Silver", "Ready").TapSlot(0);
        // A screen that has just been closed does the same after it has faded out.
        MainScreenActionMutex.Instance!.Release();
        play.Tap("Header/Settings");
        Assert.Equal("MainMenu > OpenChestPopup", VisibleGui.Place);

        play.Reveal().HasSettled().GiveRewards("Meteor:2").Wait("Click to turn a card").Tap("Header/Settings");
        Assert.Equal("MainMenu > OrbOpeningPopup", VisibleGui.Place);
    });

    /// <summary>The guild may accept a challenge at any time.</summary>
    [Fact]
    public void Cards_whose_reveal_was_interrupted_by_a_battle_are_in_the_collection() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        play.GiveChest("Silver", "Ready").TapSlot(0).Wait("Click to turn a card");
        play.Battle().Win().Wait("Click to continue").Tap("700,60").Home().TakeStock();
    });

    [Fact]
    public void Refused_chest_requests_do_not_block_the_menu() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        play.GiveChest("Silver").GiveChest("Gold", "Ready");
        FillVictoryChest(play, onServerToo: true);
        play.ChangeOnServer(player => player.State.chests.RemoveAll(_ => true));
        play.FaultInjector.Plan("world", MessageCodeZL.CLAIM_FREE_GIFT, FaultKind.Refuse);
        play.FaultInjector.Plan("world", Handlers.ClaimVictoryChest.Code, FaultKind.Refuse);

        play.TapSlot(0).Tap("Start unlocking").Wait("The chest could not be unlocked.").HasSettled();
        Refused(() => play.TapSlot(1));
        Refused(() => play.Tap("FreeGift/Gift"));
        Refused(() => play.Tap("Claim your chest!"));

        void Refused(Action claim)
        {
            play.Gone("The chest could not be*");
            claim();
            play.Wait("The chest could not be opened.").HasSettled();
        }
    });

    [Fact]
    public void New_level_is_celebrated_after_the_cards_of_a_chest() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        play.GiveChest("Silver", "Ready").TapSlot(0).Step(0.5);
        // A slow server has only now confirmed the upgrade of a card.
        UserModel.Instance.AddExperienceOnClient(10_000);
        play.Step(1);
        Assert.IsType<OpenChestPopup>(PopupManager.Instance.TopPopupAddon);
        play.Reveal().Wait("Level up!");
    });

    [Fact]
    public void Level_up_screen_cannot_be_closed_before_the_new_level_is_shown() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        play.ShowLevelUp(2).Step(0.2);
        Assert.Equal("1", play.Read("Crest/Level"));
        Assert.StartsWith("6,600", play.Read("Walls/Value"));
        play.Step(2).Back().Step(0.8);
        Assert.IsType<LevelUpPopup>(PopupManager.Instance.TopPopupAddon);
        Assert.Equal("2", play.Read("Crest/Level"));
        Assert.StartsWith("6,8", play.Read("Walls/Value"));
        play.Tap("700,400").HasSettled();
    });

    private static void FillVictoryChest(Play play, bool onServerToo)
    {
        var needed = VictoryChestModel.Instance.ChestSettings.VictoryPointsNeeded;
        if (onServerToo)
            play.ChangeOnServer(player => player.State.victoryChestPoints = needed);
        VictoryChestModel.Instance.AddVictoryPoints(needed - 1);
        play.Wait($"{needed - 1}/{needed}");
        VictoryChestModel.Instance.AddVictoryPoints(1);
    }
}
