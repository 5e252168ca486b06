using System.Linq;

namespace Gloamcraft.Server;

/// <summary>One thing that a client asks of one of the servers.</summary>
public readonly record struct ServerStep(string Server, int Code);

/// <summary>
/// What goes wrong on purpose. It also notes every step that clients take, so that a test may let one of them after the other
/// go wrong.
/// </summary>
public sealed class FaultInjector
{
    /// <summary>In place of a code: the moment in which a client connects.</summary>
    public const int Connecting = int.MinValue;

    private readonly List<ServerStep> steps = [];
    private readonly List<(ServerStep Step, Fault Fault)> planned = [];

    /// <summary>Decides on the steps for which nothing is planned. It is asked by one thread at a time.</summary>
    public Func<ServerStep, Fault?>? Unplanned { get; set; }

    /// <summary>Every step since the last <see cref="Clear"/>, in order.</summary>
    public List<ServerStep> Steps
    {
        get
        {
            lock (planned)
                return steps.ToList();
        }
    }

    /// <summary>Lets the next such steps go wrong.</summary>
    public void Plan(ServerStep step, Fault mishap, int times = 1)
    {
        lock (planned)
            planned.AddRange(Enumerable.Repeat((step, mishap), times));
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
            var mishap = planned[index].Fault;
            planned.RemoveAt(index);
            return mishap;
        }
    }
}
