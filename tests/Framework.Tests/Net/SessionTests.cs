/*
 * Checks Session against a ScriptedPeer that plays the server over real sockets. Most tests
 * connect, send requests or pushes, and compare the list of events and answers gathered in trace
 * with the exact expected order. Stage.Until runs until a condition holds, LetPass gives unwanted
 * events a chance to appear, and Step moves the time forward to trigger timeouts. The tests in the
 * second half turn on the session layer, where a handshake with a session id lets a session
 * outlive its connections.
 */
using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Framework.Tests;

public class SessionTests : IDisposable
{
    private readonly Stage stage = new();
    private readonly ScriptedPeer peer = new();
    private readonly Session session = new();
    /// <summary>
    /// Session events, answers and subscription callbacks all write here, so one comparison checks
    /// both their content and their relative order.
    /// </summary>
    private readonly List<string> trace = [];

    public SessionTests()
    {
        // Subscribed before any Connect, so that the Connected event cannot be missed.
        session.SubscribeForSessionEvents((code, _) => trace.Add(code.ToString()));
    }

    public void Dispose()
    {
        session.Disconnect();
        peer.Dispose();
        stage.Dispose();
    }

    private ScriptedPeer.Connection Connect(SessionSettings? settings = null, string host = "localhost")
    {
        session.Connect(host, peer.Port, settings ?? new SessionSettings(), new SerializationStrategyZL(), true);
        var connection = stage.Until(peer.TakeConnection, "a connection");
        // With the session layer, the caller still has to answer the handshake, so waiting for
        // Connected is left to the tests that use Handshake.
        if (!session.UseSessionLayerLogic)
            stage.Until(() => trace.Contains("Connected"));
        return connection;
    }

    private static Wallet WalletOf(int gold)
    {
        var wallet = new Wallet();
        wallet.softCurrency = gold;
        return wallet;
    }

    /// <summary>
    /// Adds an entry such as "deck:Success" when the callback runs. A request whose callback is not
    /// called leaves no entry.
    /// </summary>
    private void Send(int code, string name) =>
        session.Send(code, new SimpleRequest(), (_, answer) => trace.Add($"{name}:{(answer as SimpleResponse)?.status}"));

    [Fact]
    public void Answer_received_before_its_request_was_fully_sent_causes_no_timeout()
    {
        var connection = Connect();
        session.Send(MessageCodeZL.CARD_SEEN);
        // This first message serves to learn the current transaction id. Ids go up by one, so the
        // answer to the next request can be built before that request has been read.
        var nextId = stage.Until(connection.TakeMessage).TransactionId + 1;
        // 16 << 20 is 16,777,216 characters, too much to be sent at once, so the answer below
        // overtakes the end of its own request.
        session.Send(MessageCodeZL.SAVE_DECK, new StringMessage { message = new string('x', 16 << 20) }, (_, _) => { });
        connection.SendRaw(ScriptedPeer.Connection.Frame(MessageType.Response, nextId, MessageCodeZL.SAVE_DECK));
        stage.Until(connection.TakeMessage);
        stage.LetPass();
        // If the early answer had not been matched, the request would still count as open and this
        // minute would end the session.
        stage.Step(60);
        stage.LetPass();
        Assert.Equal(["Connected"], trace);
    }

    [Fact]
    public void Answers_and_pushes_arrive_in_order_however_the_bytes_are_split()
    {
        // The name has several addresses, and only one of them accepts connections.
        var connection = Connect();
        trace.Clear();
        session.SubscribeAll((code, _) => trace.Add($"all {code}"));
        session.Subscribe(MessageCodeZL.SAVE_DECK, (_, _) => trace.Add("code 3"));
        session.Subscribe(MessageCodeZL.WALLET_BROADCAST, (_, wallet) => trace.Add($"wallet {((Wallet)wallet!).softCurrency}"));
        Send(MessageCodeZL.SAVE_DECK, "answer");
        // Its id is the one reused by the wallet push below, so an entry for "unanswered" would
        // mean that the push was taken for an answer.
        Send(MessageCodeZL.CARD_SEEN, "unanswered");
        var request = stage.Until(connection.TakeMessage);
        byte[] bytes =
        [
            // A refusal is empty, and a push with the id of a request is not its answer.
            .. ScriptedPeer.Connection.Frame(MessageType.Response, request.TransactionId, MessageCodeZL.SAVE_DECK),
            .. ScriptedPeer.Connection.Frame(
                MessageType.Broadcast, request.TransactionId + 1, MessageCodeZL.WALLET_BROADCAST, WalletOf(7)),
            .. ScriptedPeer.Connection.Frame(MessageType.Broadcast, 9, 32000, new byte[] { 1, 2, 3 }),
            .. ScriptedPeer.Connection.Frame(MessageType.Broadcast, 10, MessageCodeZL.WALLET_BROADCAST, WalletOf(8)),
        ];
        foreach (var one in bytes)
        {
            connection.SendRaw([one]);
            // The pauses after some of the bytes vary how many arrive together, so that headers
            // and payloads are cut at different places.
            if (one % 4 == 0)
                Thread.Sleep(1);
        }
        stage.Until(() => trace.Contains("wallet 8"));
        // An answer goes first to its own callback, then to the general subscriber and then to the
        // one for its code. The push with code 32000 leaves an error but no entry, and reading
        // goes on with the next frame.
        Assert.Equal(["answer:Failed", "all 3", "code 3", "all 2", "wallet 7", "all 2", "wallet 8"], trace);
        Assert.Contains("Error processing message HC=32000", Assert.Single(stage.Errors));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Request_times_out_although_a_later_one_is_answered(bool isAnsweredLate)
    {
        var connection = Connect();
        Send(MessageCodeZL.SAVE_DECK, "first");
        Send(MessageCodeZL.SAVE_DECK, "second");
        var first = stage.Until(connection.TakeMessage);
        var second = stage.Until(connection.TakeMessage);
        // The second request is answered first in both cases; the first one is answered afterwards
        // or not at all.
        foreach (var request in isAnsweredLate ? [second, first] : new[] { second })
        {
            // Cleared for each answer, so that the wait below cannot be satisfied by an earlier
            // one.
            trace.Clear();
            connection.SendRaw(ScriptedPeer.Connection.Frame(MessageType.Response, request.TransactionId, request.HandlerCode));
            stage.Until(() => trace.Count > 0);
        }
        stage.Step(60);
        stage.LetPass();
        // Answering the second request must not hide that the first is still open: if that one
        // never gets its answer, the minute ends the session.
        Assert.Equal(isAnsweredLate, session.IsConnected);
        Assert.Equal(!isAnsweredLate, trace.Contains("Disconnected"));
    }

    [Fact]
    public void Lost_connection_ends_a_session_without_session_layer_once()
    {
        var connection = Connect();
        trace.Clear();
        // Several open requests must still lead to a single Disconnected event, and their
        // callbacks are not called.
        for (var i = 0; i < 3; i++)
            Send(MessageCodeZL.SAVE_DECK, "never");
        stage.Until(connection.TakeMessage);
        connection.HangUp();
        stage.Until(() => trace.Count > 0);
        stage.LetPass();
        Assert.Equal(["Disconnected"], trace);
        Assert.False(session.IsConnected);
        // A request after the end is dropped: no new connection is made, so the peer still counts
        // one, and no error is logged.
        Send(MessageCodeZL.SAVE_DECK, "dropped");
        stage.LetPass();
        Assert.Equal(1, peer.AcceptedCount);
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void Silent_server_and_closed_port_cause_a_disconnect()
    {
        Connect();
        trace.Clear();
        Send(MessageCodeZL.SAVE_DECK, "never");
        stage.LetPass();
        // Nothing may happen before the time is moved forward; the 16 seconds then exceed the wait
        // for an answer.
        Assert.Empty(trace);
        stage.Step(16);
        stage.LetPass();
        Assert.Equal(["Disconnected"], trace);

        trace.Clear();
        // Closes the port, so the connect below must fail. The tear-down disposes the peer again,
        // which it has to tolerate.
        peer.Dispose();
        session.Connect("127.0.0.1", peer.Port, new SessionSettings(), new SerializationStrategyZL(), true);
        stage.Until(() => trace.Count > 0);
        // The failed connect has already reported its end; passing the time limit for connecting
        // must not report it a second time.
        stage.Step(11);
        stage.LetPass();
        Assert.Equal(["Disconnected"], trace);
    }

    [Fact]
    public void Late_result_of_a_connect_that_timed_out_does_not_affect_the_next_one()
    {
        using var next = new ScriptedPeer();
        session.Connect("127.0.0.1", peer.Port, new SessionSettings(), new SerializationStrategyZL(), true);
        // Time jumps right after the connect begins, so the attempt is given up although the port
        // accepts connections.
        stage.Step(11);
        stage.Until(() => trace.Count > 0);
        session.Connect("127.0.0.1", next.Port, new SessionSettings(), new SerializationStrategyZL(), true);
        stage.Until(() => trace.Contains("Connected"));
        // Leaves time for the outcome of the abandoned first attempt to come in. It must neither
        // add an event nor replace the new connection.
        stage.LetPass();
        Assert.Equal(["Disconnected", "Connected"], trace);
        Assert.Equal(next.Port, session.CurrentPort);
        Assert.True(session.IsConnected);
    }

    [Fact]
    public void Pushes_wait_while_they_are_postponed()
    {
        var connection = Connect();
        session.Subscribe(MessageCodeZL.WALLET_BROADCAST, (_, wallet) => trace.Add($"wallet {((Wallet)wallet!).softCurrency}"));
        trace.Clear();
        session.PostponeBroadcasts = true;
        Send(MessageCodeZL.SAVE_DECK, "answer");
        var request = stage.Until(connection.TakeMessage);
        connection.Send(MessageType.Broadcast, 1, MessageCodeZL.WALLET_BROADCAST, WalletOf(1));
        connection.Send(MessageType.Broadcast, 2, MessageCodeZL.WALLET_BROADCAST, WalletOf(2));
        // Sent after both pushes, so once this answer is seen the pushes have arrived as well and
        // are being held back, not merely late.
        connection.Send(
            MessageType.Response, request.TransactionId, request.HandlerCode,
            new SimpleResponse { status = SimpleStatus.Success });
        stage.Until(() => trace.Count > 0);
        stage.LetPass();
        Assert.Equal(["answer:Success"], trace);
        session.PostponeBroadcasts = false;
        // Clearing the flag is enough to release the held pushes, in the order in which they were
        // received.
        stage.LetPass();
        Assert.Equal(["answer:Success", "wallet 1", "wallet 2"], trace);
    }

    [Fact]
    public void Subscriptions_are_kept_for_each_code()
    {
        // A named function lets Unsubscribe refer to the same handler that was subscribed.
        void Note(int code, object? message) => trace.Add(code.ToString());
        // Note is subscribed twice for code 2 but must be called once per message.
        foreach (var code in new[] { 1, 2, 2 })
            session.Subscribe(code, Note);
        // Stands between two working handlers: its exception is logged, and the handler after it
        // must still be called.
        session.Subscribe(2, (_, _) => throw new InvalidOperationException("broken"));
        session.Subscribe(2, (_, _) => trace.Add("last"));
        session.SimulateResponse(1, MessageType.Broadcast, null);
        session.SimulateResponse(2, MessageType.Broadcast, null);
        stage.Step(frames: 2);
        Assert.Equal(["1", "2", "last"], trace);
        Assert.Contains("OnReceive", Assert.Single(stage.Errors));
        trace.Clear();
        session.Unsubscribe(1, Note);
        session.Unsubscribe(2, Note);
        // Code 1 has no handler left, and for code 2 the handlers other than Note remain, so
        // "last" is the single entry.
        session.SimulateResponse(1, MessageType.Broadcast, null);
        session.SimulateResponse(2, MessageType.Broadcast, null);
        stage.Step(frames: 2);
        Assert.Equal(["last"], trace);
    }

    /// <summary>
    /// An interval of 0 makes the client reconnect without waiting, so the tests can take the next
    /// connection without moving the time.
    /// </summary>
    private static readonly SessionSettings Layer =
        new() { UseSessionLayerLogic = true, ReconnectInterval = 0, RequestTimeout = 5000 };

    /// <summary>
    /// Plays the server's side of the handshake. The client sends no id on its first connection and
    /// the known id on later ones, which expected checks; id is what the server answers with. The
    /// answer must carry the transaction id of the handshake.
    /// </summary>
    private ScriptedPeer.Connection Handshake(ScriptedPeer.Connection connection, byte[] id, byte[] expected)
    {
        var handshake = stage.Until(connection.TakeMessage, "a handshake");
        Assert.Equal((byte)MessageType.Handshake, handshake.MessageType);
        Assert.Equal(expected, handshake.Payload);
        connection.Send(MessageType.Handshake, handshake.TransactionId, 0, id);
        return connection;
    }

    [Fact]
    public void Session_survives_lost_connections()
    {
        byte[] id = [1, 2, 3];
        var connection = Handshake(Connect(Layer), id, []);
        stage.Until(() => session.HandshakeDone);
        // The client pings right after the handshake. Taking that message here keeps it out of the
        // requests examined below.
        Assert.Equal((byte)MessageType.PING, stage.Until(connection.TakeMessage).MessageType);
        Send(MessageCodeZL.SAVE_DECK, "deck");
        Send(MessageCodeZL.CARD_SEEN, "seen");
        session.Send(HandlerCode.MAIL_MARK_AS_READ, new StringMessage());
        // With a new request, the client sends the unanswered ones again. The server recognises them by their ids.
        stage.Until(() => connection.Log.Any(line => line.StartsWith("Request " + HandlerCode.MAIL_MARK_AS_READ)));
        connection.HangUp();

        // Nothing is lost if a connection breaks before the handshake, or if requests are made in the meantime.
        connection = stage.Until(peer.TakeConnection);
        // The handshake is taken but deliberately left unanswered.
        stage.Until(connection.TakeMessage);
        Send(MessageCodeZL.SAVE_DECK, "meanwhile");
        stage.LetPass();
        // Requests made before the handshake is complete must wait, including those still open
        // from the lost connection.
        Assert.Empty(connection.Log);
        connection.SendRaw([0, 0, 0, 1, 0, 0, 0, 0, 0, 0, 0, 0]);
        // The client has given up the connection without a handshake and offers the same id again,
        // so the session is still the same one.
        connection = Handshake(stage.Until(peer.TakeConnection), id, id);
        // Waiting for three lines first guarantees that TakeMessage finds the requests below. The
        // mail request, sent without a callback, is not among those repeated.
        stage.Until(() => connection.Log.Count() == 3);
        Assert.All(connection.Log, line => Assert.StartsWith("Request", line));
        var requests = Enumerable.Range(0, 3).Select(_ => connection.TakeMessage()!).ToList();
        Assert.Equal(
            [MessageCodeZL.SAVE_DECK, MessageCodeZL.CARD_SEEN, MessageCodeZL.SAVE_DECK], requests.Select(r => r.HandlerCode));
        // Ascending ids show that repeated requests keep their order and come before the one made
        // in between.
        Assert.Equal(requests.Select(r => r.TransactionId).Order(), requests.Select(r => r.TransactionId));

        // Each answer is sent twice. The callback must run once, and the log below shows one Ack
        // per request, not two.
        foreach (var request in requests.Concat(requests))
        {
            connection.Send(
                MessageType.Response, request.TransactionId, request.HandlerCode,
                new SimpleResponse { status = SimpleStatus.Success });
        }

        // The client replies to this ping, and messages keep their order, so its reply shows that
        // it has received the answers sent before.
        connection.Send(MessageType.PING, 0, 0);
        stage.Until(() => connection.Log.Count() == 4);
        // The connection's thread has received all answers. The next frames deliver them.
        stage.Step(frames: 2);
        // Taken messages leave the log, so it now holds just the three Acks and the ping reply.
        Assert.Equal([.. requests.Select(r => $"Ack {r.HandlerCode} #{r.TransactionId}")], connection.Log.Take(3));
        Assert.StartsWith("PING 1", connection.Log.Last());
        // ServerDisconnected appears twice, once for the connection that was hung up and once for
        // the one that broke before its handshake. Connected is not repeated, since the session
        // itself never ended.
        Assert.Equal(
            [
                "Connected", "ServerConnected", "ServerDisconnected", "ServerDisconnected", "ServerConnected", "deck:Success",
                "seen:Success", "meanwhile:Success",
            ],
            trace);

        trace.Clear();
        session.Disconnect();
        stage.Until(() => trace.Count > 0);
        // The server may see the kill message or just the closed connection; either one shows that
        // the client has left.
        stage.Until(() => connection.Log.Any(line => line.StartsWith("SessionKill")) || connection.IsClosed);
        Assert.Equal(["Disconnected"], trace);
    }

    [Fact]
    public void Open_requests_are_repeated_after_a_reconnect_and_repeated_pushes_count_once()
    {
        var connection = Handshake(Connect(Layer), [1], []);
        stage.Until(() => session.HandshakeDone);
        session.Subscribe(MessageCodeZL.WALLET_BROADCAST, (_, wallet) => trace.Add($"wallet {((Wallet)wallet!).softCurrency}"));
        Send(MessageCodeZL.SAVE_DECK, "deck");
        connection.Send(MessageType.Broadcast, 6, MessageCodeZL.WALLET_BROADCAST, WalletOf(6));
        connection.Send(MessageType.Broadcast, 7, MessageCodeZL.WALLET_BROADCAST, WalletOf(7));
        // Both sides must have received everything before the connection is cut; otherwise a push
        // or the request could be missing for another reason.
        stage.Until(() => trace.Contains("wallet 7") && connection.Log.Any(line => line.StartsWith("Request")));
        trace.Clear();
        connection.HangUp();

        // The server does not know whether its last push has arrived, and the client does not know whether its request was
        // executed.
        connection = Handshake(stage.Until(peer.TakeConnection), [1], [1]);
        // Push 7 was already delivered before the break, so its repetition is dropped, while push
        // 8 is new and gets through.
        connection.Send(MessageType.Broadcast, 7, MessageCodeZL.WALLET_BROADCAST, WalletOf(7));
        connection.Send(MessageType.Broadcast, 8, MessageCodeZL.WALLET_BROADCAST, WalletOf(8));
        // The client repeats the request on its own, without a new Send.
        var request = stage.Until(connection.TakeMessage, "the open request");
        Assert.Equal(MessageCodeZL.SAVE_DECK, request.HandlerCode);
        connection.Send(
            MessageType.Response, request.TransactionId, request.HandlerCode,
            new SimpleResponse { status = SimpleStatus.Success });
        stage.Until(() => trace.Contains("deck:Success"));
        Assert.Equal(["ServerDisconnected", "ServerConnected", "wallet 8", "deck:Success"], trace);
    }

    [Fact]
    public void Session_that_the_server_no_longer_knows_ends()
    {
        var connection = Handshake(Connect(Layer), [1], []);
        stage.Until(() => session.HandshakeDone);
        Send(MessageCodeZL.SAVE_DECK, "never");
        stage.LetPass();
        trace.Clear();
        connection.HangUp();
        // The client offers id 1 but the server answers with 2, so the old session is gone. The
        // client then ends it without reporting ServerConnected, and the open request gets no
        // callback.
        Handshake(stage.Until(peer.TakeConnection), [2], [1]);
        stage.Until(() => trace.Contains("Disconnected"));
        stage.LetPass();
        Assert.Equal(["ServerDisconnected", "SessionExpired", "Disconnected"], trace);
    }

    [Fact]
    public void Silent_server_is_pinged_and_then_reconnected()
    {
        var connection = Handshake(Connect(Layer), [1], []);
        // The ping that follows the handshake is taken and answered with code 1, so that it does
        // not count as unanswered when the time moves on.
        stage.Until(connection.TakeMessage);
        connection.Send(MessageType.PING, 0, 1);
        stage.LetPass();
        // After 16 seconds of silence the client sends a ping of its own, with code 0 to ask for a
        // reply.
        stage.Step(16);
        var ping = stage.Until(connection.TakeMessage);
        Assert.Equal(((byte)MessageType.PING, 0), (ping.MessageType, ping.HandlerCode));
        stage.LetPass();
        // That ping stays unanswered, so after six more seconds the client drops the connection
        // and returns with the same session id.
        stage.Step(6);
        Handshake(stage.Until(peer.TakeConnection), [1], [1]);
        stage.Until(() => trace.Count == 4);
        Assert.Equal(["Connected", "ServerConnected", "ServerDisconnected", "ServerConnected"], trace);
    }
}
