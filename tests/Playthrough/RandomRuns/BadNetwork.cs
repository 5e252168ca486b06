using System.Linq;
using Gloamcraft.Protocol;
using Gloamcraft.Server;

namespace Gloamcraft.Playthrough;

/// <summary>Causes faults in a percentage of all requests, connections, downloads and datagrams.</summary>
internal sealed class BadNetwork(int seed, int percent, TimeProvider time)
{
    /// <summary>Delays in milliseconds of the game's time. The longest ones cause timeouts.</summary>
    private const int ShortDelay = 300, LongDelay = 16_000;

    /// <summary>Mostly faults that don't need a new login, which would hide their effects on the models.</summary>
    private static readonly FaultKind[] Kinds =
    [
        FaultKind.Delay, FaultKind.Delay, FaultKind.Delay, FaultKind.Repeat, FaultKind.Repeat, FaultKind.Repeat,
        FaultKind.Repeat, FaultKind.Repeat, FaultKind.Lose, FaultKind.LoseAnswer, FaultKind.Cut, FaultKind.CutAfter,
        FaultKind.Refuse, FaultKind.Refuse, FaultKind.Refuse, FaultKind.Refuse,
    ];

    /// <summary>
    /// Requests that are not refused: after a refusal, the client logs an error, a mark returns only with the next login, or the
    /// answer could also mean an empty list.
    /// </summary>
    private static readonly int[] NeverRefused =
    [
        HandlerCode.GAMEWORLD_LOGIN_OR_REGISTER, HandlerCode.LINK_REQUEST, HandlerCode.UNLINK_REQUEST,
        MessageCodeZL.FIND_BATTLE, Handlers.FindLiveEventBattle.Code, Handlers.ClearGuildJoinRequest.Code,
        MessageCodeZL.CARD_SEEN, Handlers.QuestSeen.Code, MessageCodeZL.FINISH_TUTORIAL_STEP,
        MessageCodeZL.FORWARD_USER_ACTION_POSTMAN, Handlers.GetBookmarkedGuilds.Code,
    ];

    private readonly Random random = new(seed);
    private readonly System.Collections.Concurrent.ConcurrentQueue<(DateTimeOffset At, ServerStep Step, Fault Fault)> past = [];

    /// <summary>While this is true, no faults occur.</summary>
    public bool IsPaused { get; set; }

    public int Count => past.Count;

    /// <summary>
    /// Whether a request was lost since the last login. Many requests have no answer, so the client cannot notice that.
    /// </summary>
    public bool HasLostRequest { get; private set; }

    public Fault? ChooseFault(ServerStep step)
    {
        if (step == new ServerStep("world", HandlerCode.GAMEWORLD_LOGIN_OR_REGISTER))
            HasLostRequest = false;
        if (IsPaused || random.Next(100) >= percent)
            return null;
        var kind = Kinds[random.Next(Kinds.Length)];
        if (kind == FaultKind.Refuse && (step.Server != "world" || NeverRefused.Contains(step.Code)))
            return null;
        HasLostRequest |= step.Server == "world" && kind == FaultKind.Lose;
        var delay = random.Next(random.Next(2) == 0 ? ShortDelay : LongDelay);
        var fault = kind == FaultKind.Delay ? new Fault(kind) { Time = TimeSpan.FromMilliseconds(delay) } : new Fault(kind);
        past.Enqueue((time.GetUtcNow(), step, fault));
        return fault;
    }

    public string DescribeLatest() => string.Join('\n', past.TakeLast(6).Select(one =>
        $"  {(time.GetUtcNow() - one.At).TotalSeconds:0.0} s ago: {one.Fault.Kind} of {one.Step.Server} {one.Step.Code}"
        + (one.Fault.Kind == FaultKind.Delay ? $" by {one.Fault.Time.TotalSeconds:0.0} s" : "")));
}
