using Gloamcraft.Server;

namespace Gloamcraft.Playthrough;

/// <summary>Interrupts the connection to the server. The player should not notice that.</summary>
public sealed partial class Play
{
    private InterruptibleProxy? line;
    private ConnectionBreaks? breaks;
    private SecondPlayer? rival;

    private InterruptibleProxy Line => line ?? throw new PlayException("This needs the option HasWeakLine.");

    [Step("down SECONDS", "interrupts the connection to the server for that long")]
    public Play BeWithoutLine(double seconds) => TakeLineDown().Step(seconds).BringLineBack();

    /// <param name="isNoticed">Whether both ends notice the break at once. Otherwise, they only receive nothing from each
    /// other.</param>
    public Play TakeLineDown(bool isNoticed = true)
    {
        Line.Cut(isNoticed);
        return this;
    }

    public Play BringLineBack()
    {
        Line.Mend();
        return this;
    }

    /// <summary>Delays the answer to the next request with this code.</summary>
    public Play DelayAnswer(int code, double seconds = 10)
    {
        FaultInjector.Plan(new("world", code), new Fault(FaultKind.Delay) { Time = TimeSpan.FromSeconds(seconds) });
        return this;
    }

    [Step("weak-line SEED", "from now on the connection breaks fifty times an hour, for 2 to 20 s, which must go unnoticed")]
    public Play WeakenLine(int seed)
    {
        breaks = new ConnectionBreaks(Line, seed);
        rival = new SecondPlayer(this, breaks, seed);
        Framed += () =>
        {
            breaks.Follow();
            rival.Follow();
            if (PopupManager.Instance.TopPopupAddon is SessionEndedPopup)
                throw new PlayException($"The player has lost the session in break {breaks.Count} of the connection.");
        };
        return ExpectCutDownloads();
    }
}
