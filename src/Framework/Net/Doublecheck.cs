using System.Threading;

namespace Gloamcraft.Framework;

/// <summary>One kind of calculation that client and server both make.</summary>
public sealed class CheckType
{
    private static int counter = -1;

    public int Id { get; } = Interlocked.Increment(ref counter);
}

/// <summary>One side's result.</summary>
public class DoublecheckContent(CheckType checkType, IComparable payload)
{
    public CheckType CheckType => checkType;
    public IComparable Payload => payload;

    public virtual bool Validate(DoublecheckContent other) => Payload.CompareTo(other.Payload) == 0;
}

/// <summary>Compares what the client reckoned with what the server reports later, the oldest first.</summary>
public class Doublecheck : GenericSingleton<Doublecheck>
{
    private readonly List<DoublecheckContent> queue = [];

    protected Doublecheck()
    {
    }

    /// <summary>No kind of calculation is checked yet.</summary>
    public static CheckType? CreateCheckType() => null;

    public void ScheduleForValidation(DoublecheckContent clientVersion)
    {
        lock (queue)
            queue.Add(clientVersion);
    }

    public void Validate(DoublecheckContent serverVersion)
    {
        lock (queue)
        {
            if (Take(serverVersion.CheckType) is not { } clientVersion)
                EngineLog.Error("Client version of validation not found!");
            else if (!clientVersion.Validate(serverVersion))
                EngineLog.Error("Server and client calculations does not match: " + clientVersion.CheckType);
        }
    }

    public void CancelValidation(CheckType messageType)
    {
        lock (queue)
        {
            if (Take(messageType) == null)
                EngineLog.Error("Client validation part not found!");
        }
    }

    public void Clear()
    {
        lock (queue)
            queue.Clear();
    }

    private DoublecheckContent? Take(CheckType checkType)
    {
        var index = queue.FindIndex(queued => queued.CheckType == checkType);
        if (index < 0)
            return null;
        var taken = queue[index];
        queue.RemoveAt(index);
        return taken;
    }
}
