using System.Globalization;
using System.Linq;
using Gloamcraft.Client;
using Gloamcraft.Protocol;

namespace Gloamcraft.Game.Tests;

public sealed class MainMenuTests
{
    private static MainMenuController Menu => MainMenuController.Instance!;
    private static ApplicationNavigationController Bar => ApplicationNavigationController.Instance!;
    private static ApplicationHeaderController Header => ApplicationHeaderController.Instance!;

    [Fact]
    public void Navigation_bar_follows_the_current_screen_also_if_a_change_is_refused() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Home();
        var visited = new List<int>();
        Menu.Subscribe(MainMenuController.OnScreenChanged, () => visited.Add(Menu.CurrentScreenIndex));
        var upgrades = play.Read("MainScreen/Deck/Amount");
        Assert.False(play.Sees("Navigation/ItemRenderer000/Badge"));

        MainScreenActionMutex.Instance!.TryAcquireMutex();
        Assert.Equal(0, play.Tap("Navigation/Shop").Step(0.5).CanPress("Battle") ? Bar.MenuItemList.SelectedIndex : -1);
        MainScreenActionMutex.Instance.Release();
        Menu.CurrentScreenIndex = 5;
        Menu.CurrentScreenIndex = -1;
        play.Tap("Navigation/News").Gone("Battle");
        Assert.Equal(upgrades, play.Read("Navigation/ItemRenderer000/Amount"));
        Bar.SetTabsActive(false);
        Assert.False(play.CanPress("Navigation/Home"));
        Bar.SetTabsActive(true);
        play.Home();

        // Return while the screen is still fading out.
        Menu.NavigateToShop();
        play.Frame();
        Menu.ReturnToMainScreen();
        Assert.True(play.Step(1).CanPress("Battle"));
        Assert.Equal((1f, 0), (MainScreenController.Instance!.FightButton.GlobalAlpha, Bar.MenuItemList.SelectedIndex));
        Assert.Equal([3, 0, 4, 0], visited);

        play.Tap("Navigation/News").Gone("Battle");
        Header.FadeOut(0.1f);
        Header.FadeOut(0.1f);
        Header.FadeIn();
        Assert.False(play.Step(1).CanPress("Header/Settings"));
        Header.FadeIn();
        Assert.True(play.Step(1).CanPress("Header/Settings"));
    });

    [Fact]
    public void Flying_currency_is_added_to_the_counters_when_it_arrives() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Home();
        var gold = Header.GoldGroup.Amount;
        var experience = UserModel.Instance.Experience;
        var calls = new List<string>();
        Header.IgnoreWalletModel = true;
        Header.AddGoldAmount(1050);
        FlyingCurrency.ThrowGold(default, 50, () => calls.Add("gold"));
        FlyingCurrency.ThrowGold(new Vector3(-1.2f, 0.5f, 0), 1000, () => calls.Add("gold"));
        FlyingCurrency.ThrowGems(default, 0, () => calls.Add("nothing"));
        FlyingCurrency.ThrowExperience(default, Header.XpCurrencyGroup, 47);
        Assert.Equal((gold, experience), (Shown(play, "Gold"), UserModel.Instance.Experience));

        play.Until(() => calls.Count == 2, "the gold", 2).Wait("Header/+1,050");
        Assert.Equal(gold + 1050, Shown(play, "Gold"));
        play.Step(3);
        Assert.Equal(["nothing", "gold"], calls);
        Assert.Equal((experience + 47, false), (UserModel.Instance.Experience, play.Sees("Header/+*")));

        Header.IgnoreWalletModel = false;
        Assert.Equal(gold, Shown(play, "Gold"));
    });

    [Fact]
    public void Victory_point_is_added_even_if_the_menu_closes_before_it_arrives() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        var points = VictoryChestModel.Instance.VictoryPoints;
        using var rival = play.MeetRival();
        play.Meanwhile(rival.Enter).Fight(25).Meanwhile(rival.Surrender).Wait("Click to continue").Tap("700,60")
            .Until(() => SceneBehaviourProxy.FindObjectsOfType<FlyingCurrency>().Count > 0, "the rewards").Step(0.5);
        Assert.Equal(points, VictoryChestModel.Instance.VictoryPoints);

        play.ReopenMenu();
        Assert.Equal(points + 1, VictoryChestModel.Instance.VictoryPoints);
    });

    [Fact]
    public void Victory_updates_the_counters_and_full_chest_slots_cause_one_warning() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Home();
        var rating = UserModel.Instance.Rating;
        var points = VictoryChestModel.Instance.VictoryPoints;
        var shown = new List<int>();
        while (!ChestModel.Instance.ChestStockFull)
            ChestModel.Instance.AddBattleChest(new ChestInfo { type = ChestType.GoldChest }, 1);
        play.Tap("Battle").Tap("Fight anyway").Step(0.5).Tap("Cancel").IsBackInMenu();

        using var rival = play.MeetRival();
        play.Meanwhile(rival.Enter).Fight(25).Meanwhile(rival.Surrender);
        play.Wait("Click to continue").Tap("700,60").Wait("Header/Rating");
        play.Framed += () => shown.Add(Shown(play, "Rating"));
        play.Step(4);

        Assert.True(UserModel.Instance.Rating > rating && shown.Distinct().Count() > 2);
        Assert.Equal(shown.Order(), shown);
        Assert.Equal((rating, UserModel.Instance.Rating), (shown[0], shown[^1]));
        Assert.Equal(points + 1, VictoryChestModel.Instance.VictoryPoints);
    });

    [Fact]
    public void Quest_hint_is_shown_after_the_new_arena() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Home();
        var user = UserModel.Instance;
        var arenas = Models.Game.Settings.ArenaSettings!;
        play.Climbed(arenas.MinimumNumOfTrhophies(user.ArenaLevel + 1) - 1 - user.Rating, 0);

        using var rival = play.MeetRival();
        play.Meanwhile(rival.Enter).Fight(25).Meanwhile(rival.Surrender);
        play.Wait("Click to continue").Settle();
        var quest = QuestModel.Instance.ActiveQuests[0];
        var moved = new QuestInfo { questId = quest.Id, progress = quest.Progress + 1, slot = quest.Slot, seen = true };
        Handlers.QuestStateUpdate.Simulate(new QuestState { activeQuests = { moved } });

        play.Tap("700,60").Wait("ArenaInfoPopup");
        Assert.False(play.Step(5).Sees("QuestProgressHint"));
        play.Back().Wait("QuestProgressHint");
    });

    private static int Shown(Play play, string counter) =>
        play.Sees($"Header/{counter}")
            ? int.Parse(play.Read($"Header/{counter}/Amount"), NumberStyles.Number, CultureInfo.InvariantCulture)
            : 0;
}
