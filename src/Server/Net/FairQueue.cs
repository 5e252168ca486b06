using System.Linq;
using System.Threading;
using System.Threading.Tasks;

namespace Gloamcraft.Server;

/// <summary>
/// Lets the clients of one address take turns. Each gets the same time, so somebody with many or slow requests delays only
/// himself. This is start-time fair queuing: a request is due when the client's last one would have ended if all clients had been
/// served at the same time.
/// </summary>
internal sealed class FairQueue
{
    private readonly Lock gate = new();
    private readonly List<Waiter> waiting = [];
    private bool isTaken;

    /// <summary>
    /// How many seconds of service each client would have received if all had been served at the same time. New clients start
    /// with it, so it must advance with every turn. Otherwise, they would always be served before the others.
    /// </summary>
    private double now;

    /// <summary>Waits for a turn. Returns false if the client was removed from the queue.</summary>
    public Task<bool> Enter(ClientConnection client)
    {
        lock (gate)
        {
            client.Due = client.Queue == this ? Math.Max(client.Due, now) : now;
            client.Queue = this;
            if (isTaken)
            {
                var waiter = new Waiter(client);
                waiting.Add(waiter);
                return waiter.Task;
            }
            isTaken = true;
            now = client.Due;
            return Task.FromResult(true);
        }
    }

    /// <summary>Ends a turn.</summary>
    public void Leave(ClientConnection client, TimeSpan turn)
    {
        lock (gate)
        {
            if (client.Queue == this)
                client.Due += turn.TotalSeconds;
            now += turn.TotalSeconds / (waiting.Count + 1);
            isTaken = waiting.Count > 0;
            if (!isTaken)
                return;
            var next = waiting.MinBy(waiter => waiter.Client.Due)!;
            now = Math.Max(now, next.Client.Due);
            Dismiss(next, true);
        }
    }

    /// <summary>Removes a client that still waits for its turn.</summary>
    public void Remove(ClientConnection client)
    {
        lock (gate)
        {
            if (waiting.Find(waiter => waiter.Client == client) is { } waiter)
                Dismiss(waiter, false);
        }
    }

    private void Dismiss(Waiter waiter, bool hasTurn)
    {
        waiting.Remove(waiter);
        waiter.SetResult(hasTurn);
    }

    private sealed class Waiter(ClientConnection client)
        : TaskCompletionSource<bool>(TaskCreationOptions.RunContinuationsAsynchronously)
    {
        public ClientConnection Client => client;
    }
}
