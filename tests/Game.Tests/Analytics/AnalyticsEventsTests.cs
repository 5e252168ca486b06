/*
 * Plays whole sessions against a game server and collects the events that its analytics side
 * receives. Each test queues them through the Tracked event, waits until a certain event has
 * arrived, and then compares ids and order numbers. The first test cuts a connection and the
 * second stops the server for a while; in both, the events must still arrive in their order. The
 * queue is a concurrent one because it can be filled while the test reads it.
 */
using System.Linq;
using System.Text;
using Gloamcraft.Client;
using Gloamcraft.Platform;
using Gloamcraft.Protocol;
using Gloamcraft.Server;
using Heard = System.Collections.Concurrent.ConcurrentQueue<Gloamcraft.Protocol.Event>;

namespace Gloamcraft.Game.Tests;

/// <summary>Tests which events the analytics server receives from a player.</summary>
public sealed class AnalyticsEventsTests
{
    [Fact]
    public void Analytics_events_of_a_session_arrive_in_order_despite_connection_errors() => FreshProgram.Run(() =>
    {
        var heard = new Heard();
        using var play = Play.Start(new PlayOptions { Pictures = false, Veteran = true });
        play.Server.Tracked += heard.Enqueue;
        play.FaultInjector.Plan("analytics", HandlerCodeAnalytics.TimeStampRequest, FaultKind.Cut);
        play.Wait("MainMenu").Until(() => heard.Any(sent => sent.event_id == 430), "the login's events");
        var user = UserModel.Instance.UserId;
        // These values must not turn up in any event. The first 20 characters of the guest id are
        // enough to find it even if it was sent shortened.
        string[] secrets =
            [GuestManager.GetGuestId()[..20], Storage.Instance.GetStringForKey(LoginConstants.LastValidationDataKey)];

        using var rival = play.MeetRival();
        play.Meanwhile(rival.Enter).Fight(45);
        // This event belongs to the end of the battle, so it must not have arrived while the
        // battle is still running.
        Assert.DoesNotContain(heard, sent => sent.event_id == 8001);
        play.Meanwhile(rival.Surrender).LeaveThrough("Victory!");
        var chest = ChestModel.Instance.BattleChestsInStock.First(slot => slot != null)!;
        ChestModel.Instance.StartOpeningChest(chest);
        play.Until(() => heard.Any(sent => sent.event_id == 7014), "the chest's event");

        var gems = WalletModel.Instance.HardCurrency.Amount;
        ShopModel.Instance.BuyTokenOffer(ShopModel.Instance.GetGemsOffers()[0]);
        play.Until(() => WalletModel.Instance.HardCurrency.Amount > gems, "the gems").Step(0.5);
        Host.Stop();
        // The client has stopped and can no longer be stepped, so the test waits in real time for
        // the last event to reach the server.
        Assert.True(System.Threading.SpinWait.SpinUntil(() => heard.LastOrDefault()?.event_id == 409, Hang.Limit));

        var events = heard.ToList();
        // Numbers from 1 without a gap prove that the cut connection neither lost, repeated nor
        // swapped an event. A lost third event, for example, would give 1, 2, 4.
        Assert.Equal(Enumerable.Range(1, events.Count), events.Select(sent => (int)sent.order));
        int[] road = [375, 2000, 384, 389, 392, 394, 750, 430, 2007, 395, 6002, 7011, 8001, 6207, 7014, 6401, 369, 409];
        // Only the first appearance of each listed id counts. Other events in between and later
        // repeats are allowed.
        Assert.Equal(road, events.Select(sent => sent.event_id).Where(road.Contains).Distinct());
        Event First(int id) => events.First(sent => sent.event_id == id);
        // The user id is -1 and then 0 in the early events, and becomes the real one with the
        // login.
        Assert.Equal([-1, 0, user, user], new[] { 375, 2000, 430, 409 }.Select(id => First(id).user_id));
        Assert.Equal(["device_id", "unique_auto_id", "platform_id"], First(2000).pairs.Select(pair => pair.key).TakeLast(3));
        Assert.Single(
            events.SelectMany(sent => sent.pairs).Where(pair => pair.key == "unique_auto_id").DistinctBy(pair => pair.value));
        Assert.Matches(
            $"^scene_id=\\d+ sceneName=MainMenu screen=MainScreen .*slot={chest.slot} status=Success$", Pairs(First(7014)));
        Assert.Contains(events, sent => sent.event_id == 6101 && Pairs(sent).Contains("battleEndTime="));
        // Latin1 turns each byte into one character, so plain text inside the binary part can be
        // found as well.
        foreach (var sent in events)
            Assert.DoesNotContain(secrets, (Pairs(sent) + Encoding.Latin1.GetString(sent.customEventProto ?? [])).Contains);
    });

    [Fact]
    public void Analytics_events_during_a_server_outage_arrive_afterwards() => FreshProgram.Run(() =>
    {
        var heard = new Heard();
        using var play = Play.Start(new PlayOptions { Pictures = false, Veteran = true });
        play.Server.Tracked += heard.Enqueue;
        play.Wait("MainMenu");
        AnalyticsZlTracker.TutorialEnded("before");
        play.Until(() => heard.Any(sent => sent.event_id == 7005), "the last event before the outage");

        play.StopServer().Wait(BattlePlay.LostConnection);
        // A failed flush shows that the client's analytics has noticed the outage, so the events
        // created next have to be kept until the server is back.
        play.Until(() => !VorhaleAnalytics.Instance.Flush(), "the line to be missed");
        // Create more events than the server accepts in one message.
        for (var i = 0; i < 3000; i++)
            AnalyticsZlTracker.TutorialHintShown(new string('x', 100));
        // The handler is attached again after the restart, and the same queue goes on collecting.
        play.Step(12).StartServer().Server.Tracked += heard.Enqueue;
        NavigationZL.Instance.Logout(false, false);
        play.Until(() => heard.Count(sent => sent.event_id == 430) == 2, "the second login's events");
        Assert.Equal(3000, heard.Count(sent => sent.event_id == 7006));
        // The order numbers must rise in the order of arrival. Unlike in the first test, gaps
        // between them are not noticed here.
        Assert.Equal(heard.Select(sent => sent.order).Order(), heard.Select(sent => sent.order));

        play.Wait("MainMenu").Sleep(0.01).Until(() => heard.Any(sent => sent.event_id == 408), "the waking");
        // The short sleep must give exactly one event for falling asleep and then one for waking.
        Assert.Equal([407, 408], heard.Select(sent => sent.event_id).Where(id => id is 407 or 408));
    });

    /// <summary>
    /// Keeps the pairs in the order in which they were sent, on which the pattern in the first test
    /// relies.
    /// </summary>
    private static string Pairs(Event sent) => string.Join(' ', sent.pairs.Select(pair => $"{pair.key}={pair.value}"));
}
