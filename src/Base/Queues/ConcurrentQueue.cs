using System.Linq;

namespace Gloamcraft.Base;

public enum QueueType
{
    FirstInLastOut = 0,
    FirstInFirstOut = 1,
}

/// <summary>A thread-safe queue that uses a lock.</summary>
public class ConcurrentQueue<T>(QueueType queueType = QueueType.FirstInFirstOut)
{
    private readonly LinkedList<T> queue = new();

    public int Count
    {
        get
        {
            lock (queue)
                return queue.Count;
        }
    }

    public void Add(T value)
    {
        lock (queue)
            queue.AddLast(value);
    }

    /// <summary>
    /// Removes and returns an item. The queue type says from which end. Returns the default value when the queue is empty.
    /// </summary>
    public T? Remove()
    {
        lock (queue)
        {
            var node = queueType == QueueType.FirstInFirstOut ? queue.First : queue.Last;
            if (node == null)
                return default;
            queue.Remove(node);
            return node.Value;
        }
    }

    public void Clear()
    {
        lock (queue)
            queue.Clear();
    }

    /// <summary>Returns all items, beginning with the oldest.</summary>
    public T[] ToArray()
    {
        lock (queue)
            return ToArrayUnsafe();
    }

    public T[] ToArrayAndClear()
    {
        lock (queue)
        {
            var items = ToArrayUnsafe();
            queue.Clear();
            return items;
        }
    }

    public T[] ToArrayUnsafe() => Enumerable.ToArray(queue);
}
