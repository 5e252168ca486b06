using Gloamcraft.Client;
using Gloamcraft.Platform;
using Gloamcraft.Protocol;
using Gloamcraft.Server;

namespace Gloamcraft.Game.Tests;

/// <summary>Tests that the driver fails in situations that a player would take for a fault.</summary>
public sealed class PlaythroughTests
{
    [Theory]
    [InlineData("step 1\n# a comment\nfly away", "Line 3, 'fly away': There is no step 'fly'")]
    [InlineData("drag 1,1", "The usage of this step is 'drag X Y'.")]
    [InlineData("step soon", "'soon' is not valid in 'step SECONDS'.")]
    [InlineData("veteran\nwait MainMenu\ntap No such button", "Line 3, 'tap No such button': ")]
    public void Invalid_script_step_is_reported(string script, string message) =>
        Assert.Contains(
            message, Assert.Throws<PlayException>(() => Script.Run(script, new PlayOptions { Pictures = false })).Message);

    [Fact]
    public void Errors_and_missing_content_end_the_run() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        void Fails(string message, Action action)
        {
            action();
            Assert.Contains(message, Assert.Throws<LoggedErrorException>(() => play.Step(1)).Message);
        }

        Fails("broken", () => NLog.FatalError("broken"));
        Fails("Missing text 'no_such_key'", () => NLocalization.Get("no_such_key"));
        Fails("Missing sound 'NO_SUCH_EVENT'", () => AudioSystem.PostEvent("NO_SUCH_EVENT"));
        Fails("'No/Such/Template'", () => NResources.Load<SceneObject>("No/Such/Template"));
        Fails("/no_such_sprite'", () =>
        {
            AlertPopup.Show(AlertPopupInfo.OkPopup, _ => { });
            play.Step(1);
            VisibleGui.Components().Find(component => component.Name == "Back")!.Sprite!.SpriteName = "no_such_sprite";
        });
    });

    [Fact]
    public void Screen_where_nothing_can_be_pressed_ends_the_run() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        InputEventManager.Instance.BlockMouseInput(sanityUnblockAllowed: false);
        Assert.StartsWith("For a minute nothing could be pressed.", Assert.Throws<PlayException>(() => play.Step(70)).Message);
    });

    [Fact]
    public void Press_goes_to_the_topmost_component() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        List<string> answers = [];
        foreach (var name in new[] { "Lower", "Upper" })
        {
            AlertPopup.Show(
                AlertPopupInfo.YesNoPopup with { Message = name, ConfirmButtonString = "Take " + name },
                answer => answers.Add($"{name} {answer}"));
            play.Step(1);
        }
        Assert.False(play.CanPress("Take Lower"));
        play.Tap("take upper").Tap("AlertPopup/Cancel").Gone("Lower");
        Assert.Equal(["Upper Confirm", "Lower Cancel"], answers);
    });

    [Fact]
    public void Simulated_sleep_moves_the_clocks_of_server_and_client() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        long before = Models.Game.Clock.CurrentTime;
        play.Sleep(48).Step(10).Wait("MainMenu");
        Assert.InRange(TimeSpan.FromMilliseconds(Models.Game.Clock.CurrentTime - before).TotalHours, 48, 48.1);
    });

    [Fact]
    public void TakeStock_finds_differences_between_server_and_client() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().TakeStock();
        play.Server.World.Transact(transaction => transaction.Find(UserModel.Instance.UserId)!.Info.rating++);
        Assert.Contains("Found: rating", Assert.Throws<PlayException>(play.TakeStock).Message);
    });

    [Fact]
    public void TakeStock_waits_for_a_chest_that_is_almost_ready() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().GiveChest("Silver").TapSlot(0).Tap("Start unlocking").HasSettled();
        var wait = ChestModel.Instance.GetOpeningAtTime(ChestModel.Instance.OpeningChest!);
        // Each of the two states takes a little over three seconds to read.
        play.Later((wait.TotalSeconds - 6) / 3600).TakeStock();
    });

    /// <summary>With these delays, the late effect would arrive during the comparison, if it began at once.</summary>
    [Theory]
    [InlineData("answer")]
    [InlineData("purchase")]
    [InlineData("battle")]
    public void TakeStock_waits_for_requests_delayed_by_a_bad_network(string heldUp) => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran().UseBadNetwork(seed: 1, percent: 0);
        if (heldUp == "answer")
        {
            play.FaultInjector.Plan("world", HandlerCode.GET_SERVER_TIME, FaultKind.LoseAnswer);
            SessionZl.GameworldServer.Send(HandlerCode.GET_SERVER_TIME, new GetServerTimeRequest(), (_, _) => { });
            play.Step(9);
        }
        else if (heldUp == "purchase")
        {
            play.FaultInjector.Plan("web", PretendPurchases.Step, FaultKind.Lose);
            ShopModel.Instance.BuyTokenOffer(ShopModel.Instance.GetGemsOffers()[0]);
            play.Step(14);
        }
        else
        {
            play.Tap("MainScreen/Battle").BattleStarted().Step(1);
            play.FaultInjector.Plan("battles", FaultInjector.Connecting, FaultKind.Cut, times: 100);
            NavigationZL.Instance.Logout(false, false);
            play.Wait("MainMenu");
        }
        var journal = new RandomRunReport();
        play.StopFaultsAndTakeStock(new Random(1), journal, login: 0);
        Assert.Equal(1, journal.Comparisons);
    });

    [Fact]
    public void FindHome_reports_a_screen_whose_buttons_do_not_lead_out() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        void Nag() => AlertPopup.Show(AlertPopupInfo.OkPopup, _ => Nag());
        Nag();
        Assert.StartsWith("The player cannot", Assert.Throws<PlayException>(() => play.FindHome(new Random(1), 10)).Message);
    });

    [Fact]
    public void Wander_does_not_confirm_quitting_the_game() => FreshProgram.Run(() =>
    {
        using var play = Play.StartVeteran();
        play.Back().Wait(NLocalization.Get("Confirm_exit_text")).Step(1).Wander(1, 1)
            .Gone(NLocalization.Get("Confirm_exit_text"));
    });
}
