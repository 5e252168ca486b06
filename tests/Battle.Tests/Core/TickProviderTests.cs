using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Battle.Tests;

/// <summary>Tests how received ticks reach the simulation.</summary>
public class TickProviderTests
{
    private sealed class Provider(List<RemoteTick>? past = null) : TickProvider(Data(past))
    {
        public readonly List<long> Acknowledged = new();

        public override float DesiredBufferSizeInSeconds => 0.4f;
        public override float MaximumBufferSizeInSeconds => 0.9f;

        public override void Stop()
        {
        }

        public override void AckTick(long tickTime) => Acknowledged.Add(tickTime);
    }

    private static BattleInitializationData Data(List<RemoteTick>? past = null) =>
        new("abc", BattleType.Multiplayer, null, null, new BattleMechanicsSettings(), past, 0, false);

    private static List<RemoteTick> Ticks(params long[] times) =>
        [.. times.Select(time => new RemoteTick { time = time, tickSize = 200 })];

    [Fact]
    public void Only_ticks_without_a_gap_are_accepted()
    {
        var provider = new Provider(Ticks(0));
        var taken = new List<int>();
        foreach (var times in new long[][] { [200, 600, 800], [], [200], [400, 600, 800], [1400] })
        {
            provider.QueueUpTicks(Ticks(times));
            taken.Add(provider.TotalTicksReceived);
        }
        Assert.Equal([2, 2, 2, 5, 5], taken);
        Assert.Equal([0, 200, 200, 800, 800], provider.Acknowledged);
        Assert.Equal(
            Enumerable.Range(0, 20).Select(i => i * 50L), Enumerable.Range(0, 20).Select(_ => provider.ProvideTick().Time));
        Assert.Equal(0, new ReplayTickProvider(Data(Ticks(200, 400))).QueuedTicks);
    }

    [Fact]
    public void The_clock_waits_for_ticks_and_jumps_when_it_is_far_behind()
    {
        var provider = new Provider();
        var timeline = new Timeline(provider);
        var lags = 0;
        timeline.Lagged.Subscribe(() => lags++);
        timeline.ApplyTime(5, null);
        Assert.Equal(0, timeline.CurrentTime);
        provider.QueueUpTicks(Ticks(0));
        timeline.ApplyTime(0.1f, null);
        Tick? last = null;
        while (timeline.HasTicksToProvide)
            last = timeline.ProvideTick();
        Assert.Equal(100, last!.Time);
        timeline.ApplyTime(0, last);
        Assert.Equal(0, lags);
        provider.ProvideTick();
        for (var i = 0; i < 3; i++)
            timeline.ApplyTime(1, last);
        Assert.Equal((0.1f, 1), (timeline.CurrentTime, lags));
        provider.QueueUpTicks(Ticks(200, 400, 600, 800, 1000));
        timeline.ApplyTime(0.1f, last);
        Assert.Equal(1 - 0.4f, timeline.CurrentTime);
        while (provider.HasQueuedTicks)
            provider.ProvideTick();
        timeline.ApplyTime(0.1f, last);
        Assert.Equal(2, lags);
    }

    [Fact]
    public void Actions_are_kept_until_the_server_has_confirmed_them()
    {
        var provider = new Provider();
        var timeline = new Timeline(provider);
        foreach (var id in new[] { 5, 6, 7, 8 })
        {
            timeline.ScheduleAction(new() { owner = CreepOwner.LeftPlayer, actionId = id });
            timeline.ScheduleInteraction(new() { owner = CreepOwner.RightPlayer, id = id });
        }
        provider.OnTickReceived(
            3005, new TickFinishedBroadcast { leftPlayerLastActionId = 7, rightPlayerLastInteractionId = 5, ticks = { new() } });
        Assert.Equal([8], timeline.SpellScheduler.LeftPlayerActions.Select(action => action.actionId));
        Assert.Equal([6, 7, 8], timeline.InteractionScheduler.RightPlayerInteractions.Select(interaction => interaction.id));
        Assert.Equal((4, 0), (provider.QueuedTicks, provider.Acknowledged[^1]));
    }

    [Fact]
    public void Offline_ticks_are_created_from_the_frame_time()
    {
        var provider = new OfflineTickProvider(Data());
        var timeline = new OfflineTimeline(provider);
        timeline.ApplyTime(0.25f, null);
        timeline.ScheduleAction(new() { notBeforeTick = 200, actionId = 1 });
        timeline.ScheduleAction(new() { notBeforeTick = 350, actionId = 2 });
        timeline.ApplyTime(0.4f, null);
        Assert.Equal(12, provider.QueuedTicks);
        Assert.Equal("0: 200:1 400:2", string.Join(' ', Enumerable.Range(0, 12).Select(_ => provider.ProvideTick())
            .Where(tick => tick.Actions != null).Select(tick =>
                tick.Time + ":" + string.Join(',', tick.Actions!.Select(action => action.actionId)))));
        timeline.OnBattleEnded(CreepOwner.LeftPlayer);
        timeline.ApplyTime(5, null);
        Assert.False(provider.HasQueuedTicks);
    }
}
