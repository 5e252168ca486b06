using System.Threading;

namespace Gloamcraft.Framework;

/// <summary>A kind of calculation that both the client and the server do.</summary>
public sealed class CheckType
{
    private static int counter = -1;

    public int Id { get; } = Interlocked.Increment(ref counter);
}

/// <summary>The result of the client or the server.</summary>
public class DoublecheckContent(CheckType checkType, IComparable payload)
{
    public CheckType CheckType => checkType;
    public IComparable Payload => payload;

    public virtual bool Validate(DoublecheckContent other) => Payload.CompareTo(other.Payload) == 0;
}

/// <summary>
/// Compares results of the client with those that the server reports later. The oldest results are compared first.
/// </summary>
public class Doublecheck : GenericSingleton<Doublecheck>
{
    private readonly List<DoublecheckContent> queue = [];

    protected Doublecheck()
    {
    }

    /// <summary>Returns null, because no calculation is checked at present.</summary>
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
