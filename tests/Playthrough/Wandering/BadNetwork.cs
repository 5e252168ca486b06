using System.Linq;
using Gloamcraft.Protocol;
using Gloamcraft.Server;

namespace Gloamcraft.Playthrough;

/// <summary>Lets a share of all requests, connections, downloads and datagrams go wrong.</summary>
internal sealed class BadNetwork(int seed, int percent, TimeProvider time)
{
    /// <summary>Milliseconds of the game's time. The longest delays become time-outs.</summary>
    private const int ShortDelay = 300, LongDelay = 16_000;

    /// <summary>Mostly those that the login survives, for a new login would hide what they did to the models.</summary>
    private static readonly FaultKind[] Kinds =
    [
        FaultKind.Delay, FaultKind.Delay, FaultKind.Delay, FaultKind.Repeat, FaultKind.Repeat, FaultKind.Repeat,
        FaultKind.Repeat, FaultKind.Repeat, FaultKind.Lose, FaultKind.LoseAnswer, FaultKind.Cut, FaultKind.CutAfter,
    ];

    private readonly Random random = new(seed);
    private readonly System.Collections.Concurrent.ConcurrentQueue<(DateTimeOffset At, ServerStep Step, Fault Fault)> past = [];

    /// <summary>While it is set, nothing goes wrong.</summary>
    public bool IsCalm { get; set; }

    public int Count => past.Count;

    /// <summary>Since the last login. Many requests have no answer, so the client cannot know that one did not arrive.</summary>
    public bool HasSwallowedARequest { get; private set; }

    public Fault? Befall(ServerStep step)
    {
        if (step == new ServerStep("world", HandlerCode.GAMEWORLD_LOGIN_OR_REGISTER))
            HasSwallowedARequest = false;
        if (IsCalm || random.Next(100) >= percent)
            return null;
        var kind = Kinds[random.Next(Kinds.Length)];
        HasSwallowedARequest |= step.Server == "world" && kind == FaultKind.Lose;
        var delay = random.Next(random.Next(2) == 0 ? ShortDelay : LongDelay);
        var mishap = new Fault(kind) { Time = TimeSpan.FromMilliseconds(delay) };
        past.Enqueue((time.GetUtcNow(), step, mishap));
        return mishap;
    }

    public string DescribeLatest() => string.Join('\n', past.TakeLast(6).Select(one =>
        $"  {(time.GetUtcNow() - one.At).TotalSeconds:0.0} s ago: {one.Fault.Kind} of {one.Step.Server} {one.Step.Code}"
        + (one.Fault.Kind == FaultKind.Delay ? $" by {one.Fault.Time.TotalSeconds:0.0} s" : "")));
}
