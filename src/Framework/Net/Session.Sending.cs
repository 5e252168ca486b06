using System.Linq;
using System.Runtime.CompilerServices;
using Gloamcraft.Protocol;

namespace Gloamcraft.Framework;

public sealed partial class Session
{
    /// <summary>The open requests. Each one knows the component whose click has sent it, if there is one.</summary>
    private readonly Dictionary<int, (GuardedCallback<OnReceive> Handler, NComponent? Clicked, DateTime Time)>
        transactionDelegates = [];

    /// <summary>The clicked components of requests whose handler runs in the next update.</summary>
    private readonly List<NComponent?> answeredClicks = [];
    private ITimerInfo? answerTimer;
    private int watchedRequest;

    /// <summary>Whether the session is waiting for a connection or a response.</summary>
    public bool AwaitsServer => transactionDelegates.Count > 0 || currentHostInfo != null && !IsConnected;

    /// <summary>Whether a click on this component has sent a request that is still unanswered.</summary>
    public static bool IsAnswering(NComponent clicked)
    {
        foreach (var (_, session) in Instance)
        {
            lock (session.transactionDelegates)
            {
                if (session.answeredClicks.Contains(clicked)
                    || session.transactionDelegates.Values.Any(request => ReferenceEquals(request.Clicked, clicked)))
                {
                    return true;
                }
            }
        }
        return false;
    }

    /// <summary>Whether a click has sent a request that is unanswered for longer than this.</summary>
    public bool KeepsPlayerWaiting(TimeSpan time)
    {
        var latest = NTime.UtcNow - time;
        lock (transactionDelegates)
        {
            foreach (var (_, request) in transactionDelegates)
            {
                if (request.Clicked is not null && request.Time < latest)
                    return true;
            }
        }
        return false;
    }

    /// <summary>
    /// Sends a message. The handler is called at most once, with the response. If there is no connection, nothing is sent and the
    /// handler isn't called. The session's events report such problems.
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
                transactionDelegates[message.TransactionId] = (guarded, CameraEventManager.Clicked, NTime.UtcNow);
        }
        SendMessage(message);
    }

    /// <summary>
    /// Starts a timeout for open requests. The connection's own timeout ends with the next received frame, even if that isn't the
    /// response.
    /// </summary>
    private void WatchOpenRequests()
    {
        if (transactionDelegates.Count == 0)
        {
            NTimer.TerminateAndClear(ref answerTimer);
            return;
        }
        // The timer isn't restarted by later frames, because the server may send other messages without end.
        var oldest = OldestOpenRequest();
        var connection = connectionId;
        if (answerTimer != null && oldest == watchedRequest)
            return;
        NTimer.TerminateAndClear(ref answerTimer);
        watchedRequest = oldest;
        answerTimer = NTimer.Start(communicator.RequestTimeoutMillis / 1000.0, () =>
        {
            answerTimer = null;
            if (communicator.IsTiming)
                return;
            EngineLog.Info($"{currentHostInfo} has not answered a request for {communicator.RequestTimeoutMillis} ms.");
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
                // During a reconnect, the message waits for the next handshake.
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
