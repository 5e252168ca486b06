using System.Linq;

namespace Gloamcraft.Base;

public enum QueueType
{
    FirstInLastOut = 0,
    FirstInFirstOut = 1,
}

/// <summary>A queue whose every operation holds its lock.</summary>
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

    /// <summary>Takes one item from the end that the queue type names; none from an empty queue.</summary>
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

    /// <summary>All items, oldest first.</summary>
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
