/*
 * Plays the server's side of a connection on the loopback address, under the control of a test.
 * One background thread accepts connections, and each connection has its own thread that turns
 * bytes into messages. Both hand their results over in thread-safe queues, from which the test
 * takes them without blocking. The extension methods step the client on the test's thread
 * meanwhile, since it makes no progress between frames.
 */
using System.Collections.Concurrent;
using System.Linq;
using System.Net;
using System.Net.Sockets;
using Gloamcraft.Protocol;

namespace Gloamcraft.Framework.Tests;

/// <summary>A server on a real socket that a test controls: it can answer, stay silent, repeat messages or disconnect.</summary>
internal sealed class ScriptedPeer : IDisposable
{
    public static readonly TimeSpan Patience = TimeSpan.FromMilliseconds(Hang.Limit);

    /// <summary>
    /// Port 0 lets the system choose a free port, which can be read from Port once the listener has
    /// started.
    /// </summary>
    private readonly TcpListener listener = new(IPAddress.Loopback, 0);
    private readonly BlockingCollection<Connection> accepted = [];

    public ScriptedPeer()
    {
        listener.Start();
        new Thread(Accept) { IsBackground = true }.Start();
    }

    public int Port => ((IPEndPoint)listener.LocalEndpoint).Port;
    /// <summary>
    /// This is a field because Interlocked needs a reference to it. It grows just after the
    /// connection is queued, so a test may take a connection before it is counted.
    /// </summary>
    public int AcceptedCount;

    /// <summary>Returns the next connection, which may have been accepted earlier, or null.</summary>
    public Connection? TakeConnection() => accepted.TryTake(out var connection) ? connection : null;

    /// <summary>
    /// Only the listener stops here. Connections that were already accepted stay open until one
    /// side closes them.
    /// </summary>
    public void Dispose() => listener.Stop();

    /// <summary>
    /// Stopping the listener makes the blocked AcceptSocket throw, which is how this endless loop
    /// ends.
    /// </summary>
    private void Accept()
    {
        try
        {
            while (true)
            {
                accepted.Add(new Connection(listener.AcceptSocket()));
                Interlocked.Increment(ref AcceptedCount);
            }
        }
        catch (Exception error) when (error is SocketException or InvalidOperationException)
        {
            // The test has ended.
        }
    }

    internal sealed class Connection
    {
        private readonly Socket socket;
        private readonly System.Collections.Concurrent.ConcurrentQueue<Message> received = new();

        public Connection(Socket socket)
        {
            this.socket = socket;
            new Thread(Read) { IsBackground = true }.Start();
        }

        /// <summary>
        /// Becomes true when reading has ended, whether the client closed, the connection was reset
        /// or the test hung up. Messages may still be waiting in the queue then.
        /// </summary>
        public bool IsClosed { get; private set; }

        /// <summary>
        /// A message taken here is gone from the queue and no longer appears in Log.
        /// </summary>
        public Message? TakeMessage() => received.TryDequeue(out var message) ? message : null;

        /// <summary>The received messages, for example "Request 3 #7" for handler code 3 and transaction id 7.</summary>
        public IEnumerable<string> Log =>
            received.Select(m => $"{(MessageType)m.MessageType} {m.HandlerCode} #{m.TransactionId}");

        public void Send(MessageType type, int transactionId, int handlerCode, object? proto = null) =>
            SendRaw(Frame(type, transactionId, handlerCode, proto));

        /// <summary>
        /// Packs a message without sending it, so that a test can send the bytes in pieces or twice
        /// through SendRaw. A byte array is used as the body unchanged, null means no body, and any
        /// other object is serialized.
        /// </summary>
        public static byte[] Frame(MessageType type, int transactionId, int handlerCode, object? proto = null) =>
            ProtocolParser.Pack(
                (byte)type, transactionId, handlerCode,
                proto as byte[] ?? (proto == null ? null : new Serializer().Serialize(proto)));

        public void SendRaw(byte[] bytes) => socket.Send(bytes);

        public void HangUp()
        {
            socket.Shutdown(SocketShutdown.Both);
            socket.Close();
        }

        private void Read()
        {
            var parser = new ProtocolParser();
            var buffer = new byte[4096];
            try
            {
                int count;
                while ((count = socket.Receive(buffer)) > 0)
                {
                    // TCP keeps no message borders: one read can hold half a message or several.
                    // The parser keeps incomplete bytes for the next read, and the inner loop
                    // takes out every message that is complete.
                    parser.AppendBytes(buffer.AsSpan(0, count));
                    while (parser.Unpack() is { } message)
                        received.Enqueue(message);
                }
            }
            catch (Exception error) when (error is SocketException or ObjectDisposedException)
            {
                // The client has reset the connection.
            }
            IsClosed = true;
        }
    }
}

internal static class StageExtensions
{
    /// <summary>Runs short frames until the condition is true. The peer works on other threads.</summary>
    public static void Until(this Stage stage, Func<bool> condition, string what = "")
    {
        // The deadline is in real time, because the peer's threads do not follow the stage's
        // clock. Each round gives the client a frame of 1 ms and the other threads 1 ms to work.
        var deadline = Environment.TickCount64 + (long)ScriptedPeer.Patience.TotalMilliseconds;
        while (!condition())
        {
            Assert.True(Environment.TickCount64 < deadline, $"It never happened: {what}");
            stage.Step(0.001);
            Thread.Sleep(1);
        }
    }

    public static T Until<T>(this Stage stage, Func<T?> find, string what = "") where T : class
    {
        T? found = null;
        // The search stops at the first result and is not repeated, so a function that removes
        // what it finds, such as TakeMessage, loses nothing.
        stage.Until(() => (found = find()) != null, what);
        return found!;
    }

    /// <summary>Runs some frames, in which something could happen that should not.</summary>
    public static void LetPass(this Stage stage, int frames = 30)
    {
        // Nothing is checked here; the caller asserts afterwards that the unwanted thing has not
        // happened.
        for (var i = 0; i < frames; i++)
        {
            stage.Step(0.001);
            Thread.Sleep(1);
        }
    }
}
