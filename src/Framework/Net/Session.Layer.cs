using Gloamcraft.Protocol;

namespace Gloamcraft.Framework;

// The session layer, which keeps a session when its connection is lost.
public sealed partial class Session
{
    private const int PingRequest = 0;
    private const int PingReply = 1;

    /// <summary>The id that the server has assigned to this session, or null before the first handshake.</summary>
    private byte[]? sessionId;

    /// <summary>True until the server has confirmed the session on the current connection. Requests must wait for that.</summary>
    private bool handshaking;

    private bool sessionKillSent;
    private int lastReceivedTransactionID = -1;
    private int lastReceivedBroadcastID;

    private void HandshakeHandler(EventCode eventCode, object? context, object? data)
    {
        lock (connectionLock)
        {
            if (!IsCurrent(context))
                return;
            switch (eventCode)
            {
                case EventCode.ConnectFinished:
                    NTimer.TerminateAndClear(ref reconnectTimer);
                    StartSessionHandshake();
                    break;
                case EventCode.ConnectFailed or EventCode.SendFailed or EventCode.ReceiveFailed:
                    ReconnectLater();
                    break;
                case EventCode.ReceiveFinished:
                    ProcessSessionHandshakeResponse((Message)data!);
                    break;
                case EventCode.Disconnected:
                    AbandonSession();
                    break;
                case EventCode.DisconnectedTimeout:
                    RaiseSessionEvent(SessionEventCode.ServerDisconnected, currentHostInfo);
                    Connect(currentHostInfo!);
                    break;
            }
        }
    }

    private void StartSessionHandshake() => communicator.Send(NewMessage(MessageType.Handshake, payload: sessionId));

    private void ProcessSessionHandshakeResponse(Message message)
    {
        if (ProtocolParser.UnpackEncryptionType(message.MessageType) != EncryptionType.NoEncryption)
        {
            var host = currentHostInfo!;
            AbandonSession();
            Connect(host);
            return;
        }
        var answer = message.Payload ?? [];
        if (sessionId != null && !answer.AsSpan().SequenceEqual(sessionId))
        {
            EngineLog.Info($"{currentHostInfo} has ended the session.");
            RaiseSessionEvent(SessionEventCode.SessionExpired, null);
            AbandonSession();
            return;
        }
        if (sessionId == null)
            RaiseSessionEvent(SessionEventCode.Connected, currentHostInfo);
        sessionId = answer;
        handshaking = false;
        RaiseSessionEvent(SessionEventCode.ServerConnected, currentHostInfo);
        communicator.EventDelegates -= HandshakeHandler;
        communicator.EventDelegates += ConnectionHandler;
        // All messages without a response are sent again, because they may have been lost with the old connection.
        queuedMessages.Rewind();
        RemoveLostRequests();
        if (!SendQueued())
            SendPing(PingRequest);
    }

    private void HandleLayerEvent(EventCode eventCode, object? data)
    {
        switch (eventCode)
        {
            case EventCode.ConnectFinished:
                RaiseSessionEvent(SessionEventCode.ServerConnected, data);
                SendQueued();
                break;
            case EventCode.ConnectFailed:
                ReconnectLater();
                break;
            case EventCode.SendFinished when IsSessionKill(data):
                AbandonSession();
                break;
            case EventCode.SendFinished:
                SendQueued();
                break;
            case EventCode.SendFailed when IsSessionKill(data):
                AbandonSession();
                break;
            case EventCode.SendFailed:
                if (data is Message failed && ProtocolParser.UnpackMessageType(failed.MessageType) == MessageType.Request)
                    queuedMessages.Enqueue(failed);
                queuedMessages.Rewind();
                ReconnectLater();
                break;
            case EventCode.ReceiveFailed:
                queuedMessages.Rewind();
                ReconnectLater();
                break;
            case EventCode.Disconnected or EventCode.DisconnectedTimeout when sessionKillSent:
                AbandonSession();
                break;
            case EventCode.Disconnected or EventCode.DisconnectedTimeout:
                RaiseSessionEvent(SessionEventCode.ServerDisconnected, data);
                Connect(currentHostInfo!);
                break;
        }
    }

    /// <summary>
    /// Removes the callbacks of requests that are only sent once. If they were lost with the connection, no response will come.
    /// </summary>
    private void RemoveLostRequests()
    {
        lock (transactionDelegates)
        {
            foreach (var id in transactionDelegates.Keys)
            {
                if (!queuedMessages.Contains(id))
                    transactionDelegates.Remove(id);
            }
        }
    }

    /// <summary>Returns false for pings and for messages that were already received.</summary>
    private bool Accept(Message message)
    {
        RestartPingTimer();
        switch (ProtocolParser.UnpackMessageType(message.MessageType))
        {
            case MessageType.Broadcast:
                if (lastReceivedBroadcastID != 0 && message.TransactionId <= lastReceivedBroadcastID)
                    return false;
                lastReceivedBroadcastID = message.TransactionId;
                break;
            case MessageType.Handshake:
                return false;
            case MessageType.PING:
                if (message.HandlerCode == PingRequest)
                    SendPing(PingReply);
                return false;
            default:
                if (message.TransactionId <= lastReceivedTransactionID)
                    return false;
                lastReceivedTransactionID = message.TransactionId;
                queuedMessages.Remove(message.TransactionId);
                break;
        }
        if (HandlerCode.RequiresAck(message.HandlerCode))
            SendACK(message);
        return true;
    }

    private void ReconnectLater()
    {
        communicator.Disconnect();
        NTimer.TerminateAndClear(ref pingTimer);
        RaiseSessionEvent(SessionEventCode.ServerDisconnected, currentHostInfo);
        NTimer.TerminateAndClear(ref reconnectTimer);
        if (ReconnectInterval < 1)
            Connect(currentHostInfo!);
        else
            reconnectTimer = NTimer.Start(ReconnectInterval / 1000.0, ReconnectCallback);
    }

    private void ReconnectCallback()
    {
        lock (connectionLock)
        {
            reconnectTimer = null;
            if (currentHostInfo != null && !communicator.IsConnected)
                Connect(currentHostInfo);
        }
    }

    /// <summary>Sends the next message. Returns false when there was none.</summary>
    private bool SendQueued()
    {
        if (queuedMessages.Next() is not { } message || !communicator.IsConnected)
            return false;
        if (!HandlerCode.RequiresAck(message.HandlerCode))
            queuedMessages.Remove(message.TransactionId);
        communicator.Send(message);
        return true;
    }

    private void RestartPingTimer()
    {
        NTimer.TerminateAndClear(ref pingTimer);
        pingTimer = NTimer.Start(PingInterval / 1000.0, () => SendPing(PingRequest));
    }

    private void SendPing(int kind) => SendMessage(NewMessage(MessageType.PING, kind, expectsAnswer: kind == PingRequest));

    private void SendACK(Message received) => SendMessage(new Message
    {
        MessageType = (byte)MessageType.Ack,
        TransactionId = received.TransactionId,
        HandlerCode = received.HandlerCode,
        TimeoutEnabled = false,
    });

    private void SendSessionKill()
    {
        sessionKillSent = true;
        // The handler must notice when this message was sent, even if the handshake isn't complete.
        communicator.EventDelegates -= HandshakeHandler;
        communicator.EventDelegates -= ConnectionHandler;
        communicator.EventDelegates += ConnectionHandler;
        communicator.Send(NewMessage(MessageType.SessionKill));
    }

    private static bool IsSessionKill(object? sent) =>
        sent is Message message && ProtocolParser.UnpackMessageType(message.MessageType) == MessageType.SessionKill;

    private Message NewMessage(MessageType type, int handlerCode = 0, byte[]? payload = null, bool expectsAnswer = true) => new()
    {
        MessageType = (byte)type,
        TransactionId = transactionGenerator.NextTransactionId(),
        HandlerCode = handlerCode,
        Payload = payload,
        TimeoutEnabled = expectsAnswer,
    };
}
