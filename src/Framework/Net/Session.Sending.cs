using System.Linq;
using System.Runtime.CompilerServices;
using Gloamcraft.Protocol;

namespace Gloamcraft.Framework;

public sealed partial class Session
{
    private readonly Dictionary<int, GuardedCallback<OnReceive>> transactionDelegates = [];
    private ITimerInfo? answerTimer;
    private int watchedRequest;

    /// <summary>Whether a connection or an answer is still to come.</summary>
    public bool AwaitsServer => transactionDelegates.Count > 0 || currentHostInfo != null && !IsConnected;

    /// <summary>
    /// The handler gets the answer, at most once. Without a connection nothing is sent and nobody is called: listen to the
    /// session's events for that.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    public void Send(int handlerCode, object? proto = null, OnReceive? handler = null)
    {
        if (!IsConnected)
            return;
        var message = new Message
        {
            MessageType = (byte)MessageType.Request,
            TransactionId = transactionGenerator.NextTransactionId(),
            HandlerCode = handlerCode,
            Payload = proto == null ? null : SerializationStrategy?.Serialize(proto),
            TimeoutEnabled = handler != null,
        };
        if (handler != null)
        {
            var guarded = GuardedCallback<OnReceive>.Capture(handler);
            lock (transactionDelegates)
                transactionDelegates[message.TransactionId] = guarded;
        }
        SendMessage(message);
    }

    /// <summary>
    /// Any frame stops the connection's time-out. A request that is still open after it must time out all the same, or its
    /// sender would wait for ever.
    /// </summary>
    private void WatchOpenRequests()
    {
        if (transactionDelegates.Count == 0)
        {
            NTimer.TerminateAndClear(ref answerTimer);
            return;
        }
        // Later frames do not put it off: pushes may never cease.
        var (oldest, connection) = (OldestOpenRequest(), connectionId);
        if (answerTimer != null && oldest == watchedRequest)
            return;
        NTimer.TerminateAndClear(ref answerTimer);
        watchedRequest = oldest;
        answerTimer = NTimer.Start(communicator.RequestTimeoutMillis / 1000.0, () =>
        {
            answerTimer = null;
            if (!communicator.IsTiming)
                ConnectionHandler(EventCode.DisconnectedTimeout, connection, null);
        });
    }

    private int OldestOpenRequest()
    {
        lock (transactionDelegates)
            return transactionDelegates.Keys.Min();
    }

    private void SendMessage(Message message)
    {
        lock (connectionLock)
        {
            if (UseSessionLayerLogic && ProtocolParser.UnpackMessageType(message.MessageType) == MessageType.Request)
            {
                queuedMessages.Enqueue(message);
                // During a reconnect it waits for the next handshake.
                if (HandshakeDone && !handshaking)
                    SendQueued();
            }
            else
            {
                communicator.Send(message);
            }
        }
    }
}
