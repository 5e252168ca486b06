using System.Linq;

namespace Gloamcraft.Server;

/// <summary>A request to one of the servers.</summary>
public readonly record struct ServerStep(string Server, int Code);

/// <summary>
/// Causes faults on purpose. It also records every request, so that a test can repeat a scenario and let each of its requests
/// fail in turn.
/// </summary>
public sealed class FaultInjector
{
    /// <summary>Stands for a new connection, in place of a message code.</summary>
    public const int Connecting = int.MinValue;

    private readonly List<ServerStep> steps = [];
    private readonly List<(ServerStep Step, Fault Fault)> planned = [];

    /// <summary>Chooses faults for requests that have no planned one. Only one thread calls it at a time.</summary>
    public Func<ServerStep, Fault?>? Unplanned { get; set; }

    /// <summary>All requests since the last <see cref="Clear"/>, in order.</summary>
    public List<ServerStep> Steps
    {
        get
        {
            lock (planned)
                return steps.ToList();
        }
    }

    /// <summary>Plans the fault for the next requests of this kind.</summary>
    public void Plan(ServerStep step, Fault fault, int times = 1)
    {
        lock (planned)
            planned.AddRange(Enumerable.Repeat((step, fault), times));
    }

    public void Plan(string server, int code, FaultKind kind, int times = 1) =>
        Plan(new ServerStep(server, code), new Fault(kind), times);

    public void Clear()
    {
        lock (planned)
        {
            steps.Clear();
            planned.Clear();
        }
    }

    internal Fault? Next(string server, int code)
    {
        var step = new ServerStep(server, code);
        lock (planned)
        {
            steps.Add(step);
            var index = planned.FindIndex(plan => plan.Step == step);
            if (index < 0)
                return Unplanned?.Invoke(step);
            var fault = planned[index].Fault;
            planned.RemoveAt(index);
            return fault;
        }
    }
}
