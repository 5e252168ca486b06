using System.Linq;
using Gloamcraft.Protocol;

namespace Gloamcraft.Framework;

/// <summary>
/// Requests in the order of their transaction ids. Those that need an answer stay until it has come, and are sent again after
/// a lost connection.
/// </summary>
internal sealed class OutgoingQueue
{
    private readonly object gate = new();
    private readonly LinkedList<Message> queuedMessages = new();

    /// <summary>What to send next; none when everything has been sent since the last rewind.</summary>
    private LinkedListNode<Message>? nextQueuedMessage;

    /// <summary>A message whose transaction id is there already is dropped.</summary>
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
            // From the oldest on: whatever still waits for an answer goes out again ahead of the new one.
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
