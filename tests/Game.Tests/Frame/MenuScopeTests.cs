using Gloamcraft.Client;

namespace Gloamcraft.Game.Tests;

public sealed class MenuScopeTests
{
    private const string Template = "UIPrefabs/WaitingForOpponent/EmptyPopup";

    private static ApplicationHeaderController Header => ApplicationHeaderController.Instance!;
    private static bool IsFree => MainScreenActionMutex.Instance!.CanAcquireMutex;
    private static int Lift => Header.MyComponent.PanelAddon!.depth - Header.StartPanelDepth;

    [Fact]
    public void Popup_below_keeps_its_header_and_backdrop_however_the_upper_one_is_closed() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Home();
        var below = Open(new MenuScope().Backdrop().TitleAndBackButton("Below"));
        Action<Popup>[] ends =
        [
            popup => popup.Close(forceClose: true),
            popup => popup.Dispose(animated: true),
            popup => popup.Dispose(animated: false),
            popup => Array.ForEach([1, 2], _ => popup.Close(forceClose: true)),
            _ => play.Back(),
            _ => play.Tap("Header/Back"),
        ];
        foreach (var end in ends)
        {
            play.Step(1);
            var popup = Open(Everything());
            Assert.Equal((20, true, false), (Lift, play.Step(1).Sees("Header/Above"), IsFree));

            end(popup);

            IsOnlyBelowOpen();
        }
        Assert.Throws<FormatException>(() => Everything().Open<Popup>(Template, _ => throw new FormatException()));
        IsOnlyBelowOpen();

        below.Close(forceClose: true);
        IsMenuWhole(play);

        void IsOnlyBelowOpen()
        {
            Assert.Equal((true, false, 10), (play.Step(1).Sees("Header/Below"), play.Sees("Battle"), Lift));
            Assert.True(below.MyComponent.VisibleAndEnabled && !Header.IgnoreWalletModel && IsFree);
            Assert.Single(SceneBehaviourProxy.FindObjectsOfType<Screenshot>());
        }
    });

    [Fact]
    public void Menu_is_restored_whatever_the_order_in_which_popups_close() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Home();
        var first = Open(new MenuScope().Backdrop().TitleAndBackButton("First"));
        play.Step(1);
        var second = Open(Everything());
        first.Close(forceClose: true);
        Assert.True(play.Step(1).Sees("Header/Above"));

        var heir = Open(new MenuScope().CurrenciesOnly());
        MenuScope.Of(second).HandOverTo(heir);
        second.Close(forceClose: true);
        Assert.True(play.Step(1).Sees("Header/Gold") && Header.IgnoreWalletModel);
        heir.Close(forceClose: true);
        IsMenuWhole(play);

        // Close the popup before it has taken the backdrop.
        Open(new MenuScope().BackdropNoOverdraw()).Dispose(animated: false);
        IsMenuWhole(play);

        AlertPopupUtil.Show(AlertPopupInfo.OkPopup, _ => Open(new MenuScope().CurrenciesOnly()));
        Assert.Equal((false, 0), (play.Step(1).Sees("Header/Gold"), Lift));
        play.Tap("OK").Tap("Header/Gems").Until(() => MainMenuController.IsOnShopScreen, "the shop").Tap("Home");
        IsMenuWhole(play);
    });

    [Fact]
    public void Header_is_restored_after_a_popup_that_opened_during_its_animation() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Home();
        Header.FadeOut(0);
        var popup = Open(new MenuScope().HideHeader());
        Header.FadeIn();
        play.Step(1);
        popup.Close(forceClose: true);
        IsMenuWhole(play);
    });

    [Fact]
    public void Screen_opened_below_a_popup_does_not_take_its_header() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().Home();
        var popup = Open(new MenuScope().TitleAndBackButton("Above"));
        // This happens when the guild's answer arrives late.
        MainMenuController.Instance!.NavigateToGuilds();
        Assert.True(play.Step(1).CanPress("Header/Back") && play.Sees("Header/Above"));

        popup.Close(forceClose: true);
        Assert.False(play.Step(1).Sees("Header/Gold"));
        play.Home();
        IsMenuWhole(play);
    });

    private static MenuScope Everything() => new MenuScope().Backdrop().TitleAndBackButton("Above").FreezeWallet().HoldAction();

    private static Popup Open(MenuScope scope) => scope.Open<Popup>(Template);

    private static void IsMenuWhole(Play play)
    {
        play.Step(1);
        Assert.All(["Battle", "Header/Settings", "Header/Gold"], name => Assert.True(play.CanPress(name), name));
        Assert.Equal((false, false, 0), (Header.BackButton.Visible, Header.IgnoreWalletModel, Lift));
        Assert.True(IsFree);
        Assert.Empty(SceneBehaviourProxy.FindObjectsOfType<Screenshot>());
    }
}
