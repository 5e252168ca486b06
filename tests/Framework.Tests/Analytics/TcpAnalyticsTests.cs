/*
 * Lets a ScriptedPeer play the analytics server for TcpAnalytics, while the stage supplies frames
 * and time. On each connection the client first asks for the server's time; Synchronize answers,
 * and only then do waiting events go out. Take decodes the next message and checks its handler
 * code. Start, Synchronize and Take are therefore called in this order.
 */
using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Framework.Tests;

public sealed class TcpAnalyticsTests : IDisposable
{
    private readonly Stage stage = new();
    private readonly ScriptedPeer peer = new();
    private readonly TcpAnalytics client = new();
    private readonly AnalyticsSerializer codec = new();

    public void Dispose()
    {
        client.Reset();
        peer.Dispose();
        stage.Dispose();
        // This comes last, so that errors logged while closing count too, and a failure here
        // leaves nothing open.
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void Early_events_wait_for_the_servers_clock_and_later_ones_are_sent_at_once()
    {
        var now = TimeUtils.ToEpochTimestamp(NTime.UtcNow);
        // Parameters with a blank value or an empty name are left out, so only a and c arrive.
        client.Track(1, 3, [new EventParam("a", "1"), new("b", " "), new("", "2"), new("c", "3")]);
        Start();
        client.Track(2, 20, new byte[] { 7 });
        Assert.False(client.Flush());

        var line = Synchronize(diff: -1500);
        var early = Take<BatchEventRequest>(line, HandlerCodeAnalytics.TrackBatch).events;
        // The user id is fixed when an event is tracked: -1 before Start and 0 after it. The first
        // event also shows that Reset keeps what is waiting.
        Assert.Equal(
            [(1, -1L, now - 1500), (2, 0L, now - 1500)], early.Select(sent => (sent.event_id, sent.user_id, sent.timestamp)));
        Assert.Equal(["a=1", "c=3"], early[0].pairs.Select(pair => $"{pair.key}={pair.value}"));
        Assert.Equal([7], early[1].customEventProto);

        client.UserId = 77;
        // The clock is read again because the frames since the first reading may have moved it.
        now = TimeUtils.ToEpochTimestamp(NTime.UtcNow);
        Track(3);
        var late = Take<Event>(line, HandlerCodeAnalytics.Track);
        Assert.Equal((77, early[1].order + 1, now - 1500), (late.user_id, late.order, late.timestamp));
    }

    [Fact]
    public void Oldest_events_are_dropped_when_too_many_wait_for_a_connection()
    {
        const int Surplus = 25;
        for (var id = 0; id < AnalyticsBase.MostWaitingEvents + Surplus; id++)
            Track(id);
        Start();

        var line = Synchronize();
        var arrived = new List<int>();
        // The waiting events may come in several batches, so they are collected until the full
        // number is there.
        while (arrived.Count < AnalyticsBase.MostWaitingEvents)
            arrived.AddRange(Take<BatchEventRequest>(line, HandlerCodeAnalytics.TrackBatch).events.Select(sent => sent.event_id));
        // Ids 0 to 24 are the oldest 25 and are gone; the rest arrive in order, starting with 25.
        Assert.Equal(Enumerable.Range(Surplus, AnalyticsBase.MostWaitingEvents), arrived);
    }

    [Fact]
    public void Lost_connection_is_replaced_at_once_and_then_every_five_seconds()
    {
        // One event is far from 20, so event 1 waits for a flush while connections come and go.
        client.BatchingStrategy = new EventCountBatchingStrategy(20);
        Start();
        Synchronize().HangUp();
        stage.Until(() => !client.Initialized);
        Track(1);

        var second = FlushUntilCalled();
        stage.Until(second.TakeMessage, "the question for the time");
        second.HangUp();
        // Forty steps of 0.05 make two seconds on the stage's clock, too few for another attempt.
        // The short sleep gives a wrong connection real time to arrive and be counted.
        for (var i = 0; i < 40; i++)
        {
            Assert.False(client.Flush());
            stage.Step(0.05);
            Thread.Sleep(1);
        }
        Assert.Equal(2, peer.AcceptedCount);

        // Two seconds and three make the five after which the client may call again.
        stage.Step(3);
        var third = Synchronize(line: FlushUntilCalled());
        // The event outlived both lost connections and is sent just once.
        Assert.Equal(1, Assert.Single(Take<BatchEventRequest>(third, HandlerCodeAnalytics.TrackBatch).events).event_id);
    }

    /// <summary>
    /// Twenty events go out at once, and three go out if five seconds have passed when the third is
    /// tracked. After 4.9 seconds nothing is sent until Flush, so the first batch then ends with
    /// the extra event 0.
    /// </summary>
    [Theory]
    [InlineData(20, 0, 20)]
    [InlineData(3, 4.9, 0)]
    [InlineData(3, 5, 3)]
    public void Batch_is_sent_with_its_twentieth_event_or_after_five_seconds(int events, double seconds, int sent)
    {
        Start();
        var line = Synchronize();
        client.BatchingStrategy =
            new CompositeBatchingStrategy(new ScheduledBatchingStrategy(5), new EventCountBatchingStrategy(20));
        for (var id = 1; id < events; id++)
            Track(id);
        stage.Step(seconds);
        Track(events);
        // This holds either way: the batch isn't due yet, or sending it has reset the strategy.
        Assert.False(client.BatchingStrategy.ShouldFlush);

        // Events that were sent automatically are in an earlier batch, which does not contain this one.
        Track(0);
        client.Flush();
        var first = Take<BatchEventRequest>(line, HandlerCodeAnalytics.TrackBatch).events;
        Assert.Equal(sent, first[^1].event_id);
    }

    [Fact]
    public void Batch_size_is_counted_in_encoded_bytes()
    {
        // Two payloads alone make 196 bytes, below the limit of 200. Only the bytes that encoding
        // adds let the second event reach it.
        var tracked = new Event { customEventProto = new byte[98] };
        var strategy = new SerializedSizeBatchingStrategy(200);
        strategy.OnEventBatched(tracked);
        Assert.False(strategy.ShouldFlush);
        strategy.OnEventBatched(tracked);
        Assert.True(strategy.ShouldFlush);
        strategy.OnFlush();
        Assert.False(strategy.ShouldFlush);
    }

    private void Start()
    {
        client.Reset();
        client.StartAnalytics("127.0.0.1", peer.Port);
    }

    private void Track(int id) => client.Track(id, 3, new List<EventParam>());

    /// <summary>
    /// Flush is repeated with each try, and a connection is taken only when Flush has returned
    /// false.
    /// </summary>
    private ScriptedPeer.Connection FlushUntilCalled() =>
        stage.Until(() => client.Flush() ? null : peer.TakeConnection(), "a new line");

    /// <summary>
    /// Answers the client's question for the time, on a new connection unless one is given. The
    /// reply repeats the transaction id and handler code of the question. On return the client is
    /// initialized and the line is ready for Take.
    /// </summary>
    private ScriptedPeer.Connection Synchronize(long diff = 0, ScriptedPeer.Connection? line = null)
    {
        line ??= stage.Until(peer.TakeConnection, "a connection");
        var asked = stage.Until(line.TakeMessage, "the question for the time");
        Assert.Equal(AnalyticsIdsProvider.GetDeviceGuid(), codec.Deserialize<TimestampSyncRequest>(asked.Payload).deviceGuid);
        var answer = codec.Serialize(new TimestampSyncResponse { diff = diff });
        line.Send(MessageType.Response, asked.TransactionId, asked.HandlerCode, answer);
        stage.Until(() => client.Initialized, "the time");
        return line;
    }

    /// <summary>
    /// Takes whatever message comes next; one of another kind fails the test instead of being
    /// skipped.
    /// </summary>
    private T Take<T>(ScriptedPeer.Connection line, int code)
        where T : class
    {
        var message = stage.Until(line.TakeMessage, "events");
        Assert.Equal(code, message.HandlerCode);
        return codec.Deserialize<T>(message.Payload);
    }
}
