using System.Threading.Tasks;
using Gloamcraft.Protocol;

namespace Gloamcraft.Server;

public enum FaultKind
{
    /// <summary>The request never arrives; the line stays open.</summary>
    Lose,
    /// <summary>It is executed, and its answer never arrives.</summary>
    LoseAnswer,
    /// <summary>The line breaks before it is executed.</summary>
    Cut,
    /// <summary>The line breaks after it was executed, before the answer.</summary>
    CutAfter,
    Delay,
    /// <summary>The answer arrives twice.</summary>
    Repeat,
    /// <summary>It is not executed; the answer is another one.</summary>
    Refuse,
}

/// <summary>Something that goes wrong with one request.</summary>
public sealed class Fault(FaultKind kind)
{
    public FaultKind Kind => kind;

    /// <summary>How long a delayed answer takes, by the clock of battles.</summary>
    public TimeSpan Time { get; init; } = TimeSpan.FromMilliseconds(300);

    /// <summary>The refusal; without one an answer without bytes.</summary>
    public object? Answer { get; init; }

    /// <summary>
    /// Nothing gets lost on a line that holds, and sessions that outlive their lines rely on that: theirs is lost as well.
    /// </summary>
    internal Fault WithTheLine() => kind switch
    {
        FaultKind.Lose => new Fault(FaultKind.Cut),
        FaultKind.LoseAnswer => new Fault(FaultKind.CutAfter),
        _ => this,
    };

    internal byte[]? Refusal(MessageCodec codec) => Answer == null ? [] : codec.Serialize(Answer);

    internal bool LetsIn(Action cut)
    {
        if (kind == FaultKind.Cut)
            cut();
        return kind is not (FaultKind.Cut or FaultKind.Lose);
    }

    internal async Task<bool> LetsOut(Action cut, TimeProvider clock)
    {
        // A stepped clock has no timers.
        for (var end = clock.GetUtcNow() + Time; kind == FaultKind.Delay && clock.GetUtcNow() < end;)
            await Task.Delay(1).ConfigureAwait(false);
        if (kind == FaultKind.CutAfter)
            cut();
        return kind is not (FaultKind.CutAfter or FaultKind.LoseAnswer);
    }
}
