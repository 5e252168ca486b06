using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Framework;

/// <summary>
/// Stores requests in the order of their transaction ids. Those that need a response stay in the queue until it has come, and are
/// sent again after a lost connection.
/// </summary>
internal sealed class OutgoingQueue
{
    private readonly object gate = new();
    private readonly LinkedList<Message> queuedMessages = new();

    /// <summary>The next message to send, or null when everything was sent since the last call of <see cref="Rewind"/>.</summary>
    private LinkedListNode<Message>? nextQueuedMessage;

    /// <summary>Adds a message, unless one with the same transaction id is already there.</summary>
    public void Enqueue(Message message)
    {
        lock (gate)
        {
            for (var node = queuedMessages.First; node != null; node = node.Next)
            {
                if (node.Value.TransactionId == message.TransactionId)
                    return;
                if (node.Value.TransactionId < message.TransactionId)
                    continue;
                queuedMessages.AddBefore(node, message);
                return;
            }
            queuedMessages.AddLast(message);
            // Sending restarts with the oldest message, so that all messages without a response are sent again before the new
            // one.
            nextQueuedMessage ??= queuedMessages.First;
        }
    }

    public Message? Next()
    {
        lock (gate)
        {
            var next = nextQueuedMessage;
            nextQueuedMessage = next?.Next;
            return next?.Value;
        }
    }

    public void Remove(int transactionId)
    {
        lock (gate)
        {
            var node = queuedMessages.First;
            while (node != null && node.Value.TransactionId != transactionId)
                node = node.Next;
            if (node == null)
                return;
            if (node == nextQueuedMessage)
                nextQueuedMessage = node.Next;
            queuedMessages.Remove(node);
        }
    }

    public bool Contains(int transactionId)
    {
        lock (gate)
            return queuedMessages.Any(message => message.TransactionId == transactionId);
    }

    public void Rewind()
    {
        lock (gate)
            nextQueuedMessage = queuedMessages.First;
    }

    public void Clear()
    {
        lock (gate)
        {
            queuedMessages.Clear();
            nextQueuedMessage = null;
        }
    }
}
