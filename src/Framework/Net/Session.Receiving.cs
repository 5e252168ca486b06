using Gloamcraft.Protocol;

namespace Gloamcraft.Framework;

public sealed partial class Session
{
    private readonly Queue<Message> postponedBroadcastsQueue = new();
    private bool postponeBroadcasts;

    /// <summary>
    /// While this is true, messages that the server sends by itself are stored. They are delivered when it becomes false.
    /// </summary>
    public bool PostponeBroadcasts
    {
        get => postponeBroadcasts;
        set
        {
            if (postponeBroadcasts == value)
                return;
            postponeBroadcasts = value;
            if (!value)
                ProcessPostponedBroacasts();
        }
    }

    public void ProcessPostponedBroacasts()
    {
        lock (postponedBroadcastsQueue)
        {
            while (postponedBroadcastsQueue.TryDequeue(out var message))
                Process(message, "Exception while processing delayed broadcast");
        }
    }

    /// <summary>Delivers a message as if the server had sent it.</summary>
    public void SimulateResponse(int handlerCode, MessageType type, object? proto) => NotifySubscribers(handlerCode, proto);

    private void HandleReceived(Message message)
    {
        if (UseSessionLayerLogic && !Accept(message))
            return;
        if (PostponeBroadcasts && ProtocolParser.UnpackMessageType(message.MessageType) == MessageType.Broadcast)
        {
            lock (postponedBroadcastsQueue)
                postponedBroadcastsQueue.Enqueue(message);
            return;
        }
        Process(message, $"Error processing message HC={message.HandlerCode}");
    }

    private void Process(Message message, string errorMessage)
    {
        try
        {
            var proto = Decode(message);
            if (ProtocolParser.UnpackMessageType(message.MessageType) != MessageType.Broadcast)
                NotifyRequester(message, proto);
            NotifySubscribers(message.HandlerCode, proto);
        }
        catch (Exception error)
        {
            Logger.FatalError(errorMessage, error);
        }
    }

    /// <summary>
    /// Decodes a message. An empty payload is a message in which all fields have their default values, which is how the server
    /// refuses a request.
    /// </summary>
    private object? Decode(Message message)
    {
        if (message.Payload is { Length: > 0 } payload)
            return SerializationStrategy!.Deserialize(payload, message);
        return HasType(message.HandlerCode) ? SerializationStrategy!.Deserialize([], message) : null;
    }

    private bool HasType(int handlerCode)
    {
        try
        {
            return SerializationStrategy?.FromHandlerCode(handlerCode) != null;
        }
        catch (ArgumentException)
        {
            return false;
        }
    }

    private void NotifyRequester(Message message, object? proto)
    {
        (GuardedCallback<OnReceive> Handler, NComponent? Clicked, DateTime Time) request;
        lock (transactionDelegates)
        {
            if (!transactionDelegates.Remove(message.TransactionId, out request))
                return;
            answeredClicks.Add(request.Clicked);
        }
        MainThreadInvoker.Invoke(() =>
        {
            request.Handler.Invoke(call => call(message.HandlerCode, proto), Logger, ReceiveError);
            lock (transactionDelegates)
                answeredClicks.Remove(request.Clicked);
        });
    }
}
