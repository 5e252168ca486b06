using System.Threading.Tasks;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

public enum FaultKind
{
    /// <summary>The request never arrives. The connection stays open.</summary>
    Lose,
    /// <summary>The request is executed, but its answer never arrives.</summary>
    LoseAnswer,
    /// <summary>The connection breaks before the request is executed.</summary>
    Cut,
    /// <summary>The connection breaks after the request was executed and before the answer is sent.</summary>
    CutAfter,
    Delay,
    /// <summary>The answer arrives twice.</summary>
    Repeat,
    /// <summary>The request is not executed, and a refusal is sent.</summary>
    Refuse,
}

/// <summary>A fault that affects one request.</summary>
public sealed class Fault(FaultKind kind)
{
    public FaultKind Kind => kind;

    /// <summary>How long the answer is delayed, by the clock of battles.</summary>
    public TimeSpan Time { get; init; } = kind == FaultKind.Delay ? TimeSpan.FromMilliseconds(300) : TimeSpan.Zero;

    /// <summary>The refusal to send. If it is null, an empty answer is sent.</summary>
    public object? Answer { get; init; }

    /// <summary>
    /// Replaces a lost message by a broken connection. Sessions that can be resumed rely on TCP: nothing gets lost on a
    /// connection that stays open.
    /// </summary>
    internal Fault WithoutLostMessages() => kind switch
    {
        FaultKind.Lose => new Fault(FaultKind.Cut),
        FaultKind.LoseAnswer => new Fault(FaultKind.CutAfter),
        _ => this,
    };

    internal byte[]? Refusal(MessageCodec codec) => Answer == null ? [] : codec.Serialize(Answer);

    /// <summary>Returns whether the request is executed. Breaks the connection first, if the fault says so.</summary>
    internal bool AllowsRequest(Action disconnect)
    {
        if (kind == FaultKind.Cut)
            disconnect();
        return kind is not (FaultKind.Cut or FaultKind.Lose);
    }

    /// <summary>Returns whether the answer is sent. Delays it or breaks the connection first, if the fault says so.</summary>
    internal async Task<bool> AllowsAnswer(Action disconnect, TimeProvider clock)
    {
        // <see cref="SteppedTime"/> supports no timers, so poll the clock.
        for (var end = clock.GetUtcNow() + Time; clock.GetUtcNow() < end;)
            await Task.Delay(1).ConfigureAwait(false);
        if (kind == FaultKind.CutAfter)
            disconnect();
        return kind is not (FaultKind.CutAfter or FaultKind.LoseAnswer);
    }
}
